/*
 * Renders one message of the assistant conversation. A note becomes a tinted line and nothing
 * more; other messages get a bubble, followed by what their `meta` holds: traces, a link to a page
 * and proposals to decide on. A decision goes from the proposal's card back to the conversation
 * store, whose `deciding` then marks the card that is under way.
 */
import { router } from 'expo-router';
import { StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';

import { colors, HIT_SLOP_SMALL, Pressable, radius, spacing, textStyles, tintBg } from '@/components/ui';
import type { Conversation } from '@/lib/work/assistant/conversation';
import { linkedRoute, shownTraces, traceText } from '@/lib/work/assistant/rules';
import type { WorkAssistantMessage, WorkAssistantTrace } from '@/lib/work/assistant/types';
import { hm } from '@/lib/work/kit/dates';

import { ProposalCard } from './ProposalCard';
import { WorkMarkdown } from './WorkMarkdown';

/**
 * Looked up by the status of an action's result. It is partial because other statuses may occur;
 * those take the neutral tint at the lookup.
 */
const NOTE_TINT: Partial<Record<string, string>> = { done: colors.teal, failed: colors.accent };

interface MessageViewProps {
  message: WorkAssistantMessage;
  conversation: Conversation;
}

export function MessageView({ message, conversation }: MessageViewProps) {
  // Selects one field, so changes elsewhere in the store, such as typing a draft, do not render
  // every message again. It is compared with the proposal's id below, so only the matching card
  // shows progress. As a hook, it has to stay above the early return for notes.
  const deciding = useStore(conversation, (state) => state.deciding);
  const { id, role, content, meta, createdAt } = message;
  // A falsy route hides the link.
  const route = linkedRoute(meta.navigate);

  if (role === 'note') {
    // A note without an action result looks up the empty string, finds no entry and gets the
    // tertiary ink colour.
    const tint = NOTE_TINT[meta.actionResult?.status ?? ''] ?? colors.inkTertiary;
    return <Text style={[styles.note, { backgroundColor: tintBg(tint) }]}>{content}</Text>;
  }

  // These may be fewer than the message's own traces. They are keyed by place, and the row is left
  // out when none remain, so that the message's gap does not leave an empty space.
  const traces = shownTraces(meta.traces);
  return (
    <View style={[styles.message, role === 'user' && styles.ownSide]}>
      <Bubble message={message} />
      {traces.length > 0 && (
        <View style={styles.traces}>
          {traces.map((trace, at) => (
            <TraceChip key={at} trace={trace} />
          ))}
        </View>
      )}
      {route && (
        <Pressable role="link" hitSlop={HIT_SLOP_SMALL} onPress={() => router.push(route)}>
          <Text style={textStyles.link}>打开对应页面 ›</Text>
        </Pressable>
      )}
      {meta.proposals?.map((proposal) => (
        <ProposalCard
          key={proposal.id}
          proposal={proposal}
          deciding={deciding === proposal.id}
          onDecide={(approve) => conversation.getState().decide(id, proposal, approve)}
        />
      ))}
      {!!createdAt && <Text style={textStyles.microFaint}>{hm(createdAt)}</Text>}
    </View>
  );
}

/**
 * Own messages are shown as plain text, so Markdown signs typed by the user stay visible; answers
 * go through `WorkMarkdown`. An answer that is streaming shows the thinking text until its first
 * content arrives, then the content with a cursor below it, and the cursor goes when streaming
 * ends.
 */
function Bubble({ message: { role, content, streaming } }: { message: WorkAssistantMessage }) {
  if (role === 'user') return <Text style={[styles.bubble, styles.own]}>{content}</Text>;
  // An answer may consist of traces or proposals alone; it then gets no empty bubble.
  if (!content && !streaming) return null;
  return (
    <View style={[styles.bubble, styles.answer]}>
      {content ? <WorkMarkdown text={content} /> : <Text style={styles.thinking}>思考中…</Text>}
      {!!content && streaming && <Text style={textStyles.link}>▍</Text>}
    </View>
  );
}

/**
 * Later styles win: a trace that has an error and is also pending keeps the red text of `failed`
 * but takes the amber background of `running`.
 */
function TraceChip({ trace }: { trace: WorkAssistantTrace }) {
  return (
    <Text style={[styles.trace, !!trace.error && styles.failed, trace.pending && styles.running]}>
      {traceText(trace)}
    </Text>
  );
}

const styles = StyleSheet.create({
  message: { alignItems: 'flex-start', gap: 6 },
  ownSide: { alignItems: 'flex-end' },
  bubble: { paddingHorizontal: spacing.md, paddingVertical: 10, borderRadius: radius.lg },
  own: {
    ...textStyles.detail,
    maxWidth: '85%',
    lineHeight: 21,
    borderTopRightRadius: 4,
    color: colors.white,
    backgroundColor: colors.primary,
  },
  answer: { maxWidth: '100%', borderTopLeftRadius: 4, backgroundColor: colors.surface },
  thinking: { ...textStyles.detailFaint, lineHeight: 21 },
  traces: { flexDirection: 'row', flexWrap: 'wrap', gap: 6, maxWidth: '100%' },
  trace: {
    ...textStyles.microMuted,
    paddingHorizontal: spacing.sm,
    paddingVertical: 3,
    borderRadius: radius.md,
    backgroundColor: colors.border,
  },
  failed: { color: colors.accent, backgroundColor: colors.accentSoft },
  running: { backgroundColor: tintBg(colors.amber) },
  note: {
    ...textStyles.captionMuted,
    alignSelf: 'center',
    maxWidth: '90%',
    paddingHorizontal: spacing.md,
    paddingVertical: 5,
    borderRadius: radius.lg,
    textAlign: 'center',
  },
});
