/*
 * Presents the AI analysis of a phone call. `callAiView` first turns the raw result, or null, into
 * a view with a state; that state selects a hint for a missing analysis, a failure notice, or the
 * full findings. The findings are built from small parts that drop themselves when they have
 * nothing to show, so a sparse analysis leaves no bare headings or blank lines.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View, type StyleProp, type TextStyle } from 'react-native';

import { colors, Icon, radius, spacing, textStyles } from '@/components/ui';
import { Hint, Pill, STATUS_TINT } from '@/components/work/kit';
import { joined } from '@/lib/format/text';
import { callAiView, type CallAiView, type CallTurn } from '@/lib/work/calls/analysis';
import type { CallAiResult } from '@/lib/work/calls/types';

interface CallAiAnalysisProps {
  /**
   * Null is handed on to `callAiView` like any other result.
   */
  ai: CallAiResult | null;
  /** Whether the page has an analysis button, which the hints may then mention. */
  canAnalyze: boolean;
}

/**
 * `canAnalyze` changes only the wording of the hints, which must not point to a button that the
 * page lacks. The button itself is not drawn here.
 */
export function CallAiAnalysis({ ai, canAnalyze }: CallAiAnalysisProps) {
  const view = callAiView(ai);
  if (view.state === 'none') {
    return (
      <Hint lines={0}>
        还没有 AI 分析。接通且有录音的通话会自动转写并分析
        {canAnalyze ? '；也可以点下面的「录音转写 + AI 分析」马上生成。' : '。'}
      </Hint>
    );
  }
  // In this state the view's summary holds the reason for the failure, so it is put into the
  // sentence and not shown as a finding.
  if (view.state === 'failed') {
    return (
      <View style={styles.block}>
        <View style={styles.row}>
          <Pill text="分析失败" tint={STATUS_TINT.failed} />
        </View>
        <Text style={styles.secondary}>
          上次分析没有成功：{view.summary}
          {canAnalyze ? '。可以点下面的「重新分析」再试一次。' : '。'}
        </Text>
      </View>
    );
  }
  // Every remaining state ends up here, including `invalid`, which still shows whatever findings
  // the view has, with a pill to mark it.
  return <Findings view={view} />;
}

function Findings({ view }: { view: CallAiView }) {
  // Entries with an empty text are filtered out, so a valid call with an intention but no business
  // type gets a single pill. The tint doubles as the React key below, so the three tints have to
  // differ from one another.
  const pills = [
    { text: view.state === 'invalid' ? '无效通话' : '', tint: STATUS_TINT.neutral },
    { text: view.intention, tint: STATUS_TINT.active },
    { text: view.businessType, tint: STATUS_TINT.ready },
  ].filter(({ text }) => text);

  return (
    <View style={styles.block}>
      {pills.length > 0 && (
        <View style={styles.row}>
          {pills.map((pill) => (
            <Pill key={pill.tint} {...pill} />
          ))}
        </View>
      )}
      <Words text={view.title} style={textStyles.title} />
      <Words text={view.summary} />
      <Words
        text={view.keywords.map((keyword) => `#${keyword}`).join('  ')}
        style={textStyles.captionFaint}
      />
      {view.followUp && <FollowUp {...view.followUp} />}
      <Section title="客户问答">
        {view.qa.map(({ question, answer }, index) => (
          <View key={index}>
            <Words text={`问：${question}`} />
            <Words text={`答：${answer}`} style={styles.secondary} />
          </View>
        ))}
      </Section>
      <Section title="服务质检">
        {view.inspections.map(({ dimension, pass, remarks }, index) => (
          <View key={index} style={styles.row}>
            <Icon
              name={pass ? 'checkmark-circle' : 'close-circle'}
              size={18}
              color={pass ? STATUS_TINT.done : STATUS_TINT.failed}
            />
            <View style={styles.fill}>
              <Words text={joined([dimension, pass ? '优秀' : '待提高'])} />
              <Words text={remarks} style={styles.secondary} />
            </View>
          </View>
        ))}
      </Section>
      <Section title="通话内容">
        {view.turns.map((turn, index) => (
          <Bubble key={index} {...turn} />
        ))}
      </Section>
    </View>
  );
}

/**
 * Selectable text that vanishes when empty, so callers can pass optional values without checking
 * them. A given `style` replaces the default one and is not merged with it, so it has to bring its
 * own font settings.
 */
function Words({ text, style = styles.words }: { text: string; style?: StyleProp<TextStyle> }) {
  if (!text) return null;
  return (
    <Text selectable style={style}>
      {text}
    </Text>
  );
}

/**
 * `reason &&` passes an empty reason on as it is, and `Words` then drops the line; with the prefix
 * added first, a bare `依据：` would remain. Each piece of evidence gets its own quoted line.
 */
function FollowUp({ action, reason, evidence }: NonNullable<CallAiView['followUp']>) {
  return (
    <View style={styles.followUp}>
      <Text style={textStyles.link}>建议跟进</Text>
      <Words text={action} />
      <Words text={reason && `依据：${reason}`} style={styles.secondary} />
      {evidence.map((quote, index) => (
        <Words key={index} text={`“${quote}”`} style={styles.secondary} />
      ))}
    </View>
  );
}

/**
 * Expects the result of a single `map` as its only child, since JSX then passes that very array as
 * `children`. A second child beside it would make the length at least 2, and the check for an
 * empty section would no longer work.
 */
function Section({ title, children }: { title: string; children: ReactNode[] }) {
  if (children.length === 0) return null;
  return (
    <View style={[styles.block, styles.section]}>
      <Text role="heading" style={textStyles.labelBold}>
        {title}
      </Text>
      {children}
    </View>
  );
}

/**
 * One turn of the conversation, in the manner of a chat. Only the role `agent` is put on the right
 * and labelled as service staff; any other role appears on the left as the customer.
 */
function Bubble({ role, time, text }: CallTurn) {
  return (
    <View style={[styles.bubble, role === 'agent' && styles.agent]}>
      <Text style={textStyles.microMuted}>{joined([role === 'agent' ? '客服' : '客户', time])}</Text>
      <Words text={text} />
    </View>
  );
}

/**
 * `secondary` keeps the line height of `words`, so that questions and answers, or a check and its
 * remarks, keep an even rhythm.
 */
const styles = StyleSheet.create({
  block: { gap: spacing.sm },
  row: { flexDirection: 'row', gap: spacing.sm },
  fill: { flex: 1 },
  words: { ...textStyles.detail, lineHeight: 20 },
  secondary: { ...textStyles.detailMuted, lineHeight: 20 },
  followUp: {
    gap: spacing.xs,
    padding: spacing.md,
    borderRadius: radius.md,
    backgroundColor: colors.primarySoft,
  },
  section: {
    marginTop: spacing.xs,
    paddingTop: spacing.md,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: colors.borderStrong,
  },
  bubble: {
    alignSelf: 'flex-start',
    maxWidth: '88%',
    gap: 2,
    paddingVertical: spacing.sm,
    paddingHorizontal: spacing.md,
    borderRadius: radius.md,
    backgroundColor: colors.surfaceAlt,
  },
  agent: { alignSelf: 'flex-end', backgroundColor: colors.primarySoft },
});
