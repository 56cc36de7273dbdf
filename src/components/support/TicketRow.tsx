/*
 * Shows a support ticket as a pressable card, with its source, title and unread mark above a line
 * of facts and the time of its last update. The row picks which facts fit the viewer's face and
 * passes them to TicketMeta, which puts the status before them and the handler after them.
 * TicketMeta is exported because the ticket's thread uses the same line with other facts.
 */
import { StyleSheet, Text, View } from 'react-native';

import { useSplitSelectStyle } from '@/components/shell/SplitSelectable';
import { Card, colors, radius, spacing, textStyles, tintBg } from '@/components/ui';
import { joined } from '@/lib/format/text';
import { ticketStatusTint } from '@/lib/support/labels';
import { updatedText } from '@/lib/support/rules';
import type { ListedTicket, SupportFace } from '@/lib/support/types';

export function TicketRow({
  ticket,
  face,
  today,
  onPress,
}: {
  ticket: ListedTicket;
  face: SupportFace;
  today: Date;
  onPress: () => void;
}) {
  // Takes the route pattern and this ticket's id, and comes last in the card's style list so that
  // it wins over the card's own style. A different route string here would no longer refer to the
  // ticket's page.
  const outline = useSplitSelectStyle('/support/[id]', ticket.id);
  return (
    <Card padded role="button" onPress={onPress} style={[styles.card, outline]}>
      <View style={styles.line}>
        <Text style={[styles.source, ticket.source === 'member' && styles.fromMember]}>
          {ticket.sourceLabel}
        </Text>
        <Text numberOfLines={1} style={styles.title}>
          {ticket.title}
        </Text>
        {ticket.unread && <View role="img" aria-label="未读" style={styles.dot} />}
      </View>
      <TicketMeta
        ticket={ticket}
        facts={[
          ticket.categoryLabel,
          face === 'staff' && ticket.reporterName,
          ticket.attachmentCount > 0 && `图 ${ticket.attachmentCount}`,
        ]}
      />
      <Text style={textStyles.captionFaint}>{updatedText(ticket, today)}</Text>
    </Card>
  );
}

/** The status, these facts, and who handles the ticket. */
export function TicketMeta({ ticket, facts }: { ticket: ListedTicket; facts: (string | false)[] }) {
  // A fact whose condition fails arrives as false and is left to joined, so callers can write
  // conditions inline. A member's ticket list without pictures passes [category, false, false];
  // staff looking at three pictures pass [category, reporter, "图 3"].
  return (
    <View style={styles.line}>
      <Text style={[styles.status, { color: ticketStatusTint(ticket.status) }]}>{ticket.statusLabel}</Text>
      <Text style={styles.facts}>
        {joined([...facts, ticket.handlerName && `处理人 ${ticket.handlerName}`])}
      </Text>
    </View>
  );
}

/**
 * The title and the facts flex to take the width left over, while the status may not shrink, so a
 * long text gives way before the status does.
 */
const styles = StyleSheet.create({
  card: { gap: spacing.sm },
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  source: {
    ...textStyles.tag,
    paddingHorizontal: spacing.sm,
    paddingVertical: 2,
    color: colors.primary,
    borderRadius: radius.pill,
    backgroundColor: colors.primarySoft,
  },
  fromMember: { color: colors.ink, backgroundColor: tintBg(colors.amber) },
  title: { ...textStyles.subtitle, flex: 1 },
  dot: { width: 8, height: 8, borderRadius: 4, backgroundColor: colors.accent },
  status: { ...textStyles.label, flexShrink: 0 },
  facts: { ...textStyles.captionMuted, flex: 1 },
});
