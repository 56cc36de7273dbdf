/*
 * Lays out a ticket's detail as a report card followed by its messages, in the order the caller
 * gives them. The ticket goes to Report, which shares TicketMeta with the list row, and each
 * message goes to an Entry. Both hand their picture addresses to TicketImages. The result is a
 * fragment, so scrolling and the gaps between the parts are up to the parent.
 */
import { StyleSheet, Text, View } from 'react-native';

import { Card, colors, radius, spacing, textStyles } from '@/components/ui';
import { submittedText, ticketTime } from '@/lib/support/rules';
import type { SupportTicket, SupportTicketDetail, SupportTicketMessage } from '@/lib/support/types';

import { TicketImages } from './TicketAttachments';
import { TicketMeta } from './TicketRow';

/**
 * Stripe colours by authorType. A type without an entry gives undefined and Entry falls back to
 * amber, so a new kind of author needs no change here unless it should stand out.
 */
const STRIPES: Partial<Record<string, string>> = { support: colors.primary, system: colors.border };

/** What was reported, and what has been said about it since. */
export function TicketThread({ ticket, messages }: SupportTicketDetail) {
  return (
    <>
      <Report ticket={ticket} />
      <Text role="heading" style={styles.section}>
        处理记录
      </Text>
      {messages.length === 0 && <Text style={styles.none}>还没有处理记录，我们看到后会第一时间跟进。</Text>}
      {messages.map((message) => (
        <Entry key={message.id} message={message} />
      ))}
    </>
  );
}

function Report({ ticket }: { ticket: SupportTicket }) {
  // The keys are both the headings shown and the React keys, so they must stay distinct.
  // Object.entries keeps the order written here. Blank answers are filtered out together with
  // their heading: a ticket with a description and steps but no expected behaviour shows two
  // blocks.
  const texts = Object.entries({
    问题描述: ticket.description,
    期望行为: ticket.expected,
    复现步骤: ticket.steps,
  });
  return (
    <Card padded style={styles.report}>
      <View style={styles.block}>
        <Text style={textStyles.headline}>{ticket.title}</Text>
        <TicketMeta ticket={ticket} facts={[ticket.categoryLabel, ticket.severityLabel]} />
        <Text style={textStyles.captionFaint}>{submittedText(ticket)}</Text>
      </View>
      {texts
        .filter(([, value]) => value)
        .map(([label, value]) => (
          <View key={label} style={styles.block}>
            <Text style={textStyles.captionFaint}>{label}</Text>
            <Text style={styles.text}>{value}</Text>
          </View>
        ))}
      <TicketImages urls={ticket.attachments} />
    </Card>
  );
}

function Entry({ message }: { message: SupportTicketMessage }) {
  // An author without a name is shown by the label instead, which then appears twice, as the name
  // and in the pill. The || matters here, since ?? would let an empty name through.
  return (
    <View style={[styles.entry, { borderLeftColor: STRIPES[message.authorType] ?? colors.amber }]}>
      <View style={styles.head}>
        <Text style={textStyles.label}>{message.authorName || message.authorLabel}</Text>
        <Text style={styles.pill}>{message.authorLabel}</Text>
        <Text style={styles.time}>{ticketTime(message.createdAt)}</Text>
      </View>
      <Text style={styles.text}>{message.content}</Text>
      <TicketImages urls={message.attachments} />
    </View>
  );
}

/**
 * The automatic left margin on the time takes up the free width of the head row and so pushes the
 * time to the right edge.
 */
const styles = StyleSheet.create({
  report: { gap: spacing.lg },
  block: { gap: 6 },
  text: { ...textStyles.body, lineHeight: 22 },
  section: { ...textStyles.title, marginTop: spacing.sm },
  none: { ...textStyles.detailFaint, paddingVertical: spacing.md, textAlign: 'center' },
  entry: {
    gap: 6,
    padding: spacing.md,
    borderLeftWidth: 3,
    borderRadius: radius.sm,
    backgroundColor: colors.surface,
  },
  head: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  pill: {
    ...textStyles.microMuted,
    paddingHorizontal: 6,
    paddingVertical: 1,
    borderRadius: radius.pill,
    backgroundColor: colors.surfaceAlt,
  },
  time: { ...textStyles.microFaint, marginLeft: 'auto' },
});
