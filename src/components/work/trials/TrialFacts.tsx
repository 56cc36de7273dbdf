import { StyleSheet, Text, View } from 'react-native';

import { Card, colors, spacing, textStyles, useTextWidth } from '@/components/ui';
import { DetailRow, Divider, FilterRow, KV, Pill, useToday } from '@/components/work/kit';
import { joined } from '@/lib/format/text';
import { formatCents } from '@/lib/work/kit/money';
import { SIGN_STATUS } from '@/lib/work/plans/labels';
import { halfText, lifecyclePill } from '@/lib/work/trials/labels';
import { trialDateTime, trialLogLines, trialPaymentPending, trialWhen } from '@/lib/work/trials/rules';
import type { TrialRecord } from '@/lib/work/trials/types';

import { PhoneRow } from './PhoneRow';
import { TrialAttachments } from './TrialAttachments';

/** `loaded` is false for a list's row, which has no log. */
export function TrialFacts({ trial, loaded }: { trial: TrialRecord; loaded: boolean }) {
  const { experiencePrice, voucherCode, externalPlatform, attachments } = trial;
  const today = useToday();
  const state = lifecyclePill(trial.lifecycle);
  const half = halfText(trial.trialSegment);
  const pending = trialPaymentPending(trial);
  const { date, time } = trialDateTime(trial);
  const sign = SIGN_STATUS[trial.signStatus ?? 0];
  const log = trialLogLines(loaded ? trial.logs : null, trial);

  return (
    <Card padded role="group" aria-label="体验信息">
      <View style={styles.head}>
        <Text role="heading" numberOfLines={2} style={textStyles.heading}>
          {trial.scheduleName || trial.courseName || '未绑定教学计划'}
        </Text>
        <Text style={textStyles.detailMuted}>{trialWhen(trial, today) || '未安排时间'}</Text>
        <FilterRow>
          <Pill text={`体验状态：${state.text}`} tint={state.tint} />
          {pending && <Pill text="体验费待支付" tint={colors.amber} />}
          {trial.isSecond && <Pill text="二次体验" tint={colors.amber} />}
          {!!half && <Pill text={half} />}
        </FilterRow>
      </View>
      <Divider />
      <KV k="学员姓名" v={trial.trialNickname} />
      <PhoneRow label="学员电话" phone={trial.trialPhone} />
      <KV k="门店" v={joined([trial.stadiumName, trial.spaceName])} />
      <Pair facts={{ 体验日期: date, 体验时间: time }} />
      <Pair facts={{ 销售顾问: trial.advisorName, 教练: trial.coachName }} />
      {sign ? (
        <DetailRow label="签到状态">
          <View>
            <Pill {...sign} />
          </View>
        </DetailRow>
      ) : (
        <KV k="签到状态" />
      )}
      <KV k="体验备注" v={trial.remark} />
      {experiencePrice !== 0 && (
        <KV k="体验价格" v={formatCents(experiencePrice) + (pending ? '（待支付）' : '')} />
      )}
      {!!voucherCode && !pending && <KV strong k="体验券码" v={voucherCode} />}
      {!!externalPlatform && <KV k="平台券" v={joined([externalPlatform, trial.externalCode])} />}
      {log.length > 0 ? (
        <DetailRow label="日志">
          <View style={styles.log}>
            {log.map(({ key, head, body }) => (
              <View key={key}>
                <Text style={styles.logHead}>{head}</Text>
                {!!body && <Text style={styles.logBody}>{body}</Text>}
              </View>
            ))}
          </View>
        </DetailRow>
      ) : (
        <KV k="日志" v={loaded ? '无' : '—'} />
      )}
      {attachments.length > 0 ? (
        <DetailRow label="附件">
          <TrialAttachments urls={attachments} />
        </DetailRow>
      ) : (
        <KV k="附件" v="无" />
      )}
    </Card>
  );
}

function Pair({ facts }: { facts: Record<string, string> }) {
  const flexBasis = useTextWidth(140);
  return (
    <View style={styles.pair}>
      {Object.entries(facts).map(([label, value]) => (
        <View key={label} style={[styles.half, { flexBasis }]}>
          <KV k={label} v={value} />
        </View>
      ))}
    </View>
  );
}

export function TrialFeedbacks({ trial: { coachFeedback, internalFeedback } }: { trial: TrialRecord }) {
  const written = Object.entries({
    教练课后反馈: coachFeedback,
    '内部体验反馈（学员看不到）': internalFeedback,
  }).filter(([, content]) => content);
  if (written.length === 0) return null;
  return (
    <Card padded style={styles.feedbacks}>
      {written.map(([label, content]) => (
        <View key={label} style={styles.feedback}>
          <Text style={textStyles.labelBold}>{label}</Text>
          <Text selectable style={styles.content}>
            {content}
          </Text>
        </View>
      ))}
    </Card>
  );
}

const styles = StyleSheet.create({
  head: { gap: 6, marginBottom: spacing.sm },
  pair: { flexDirection: 'row', flexWrap: 'wrap', columnGap: spacing.xl },
  half: { flexGrow: 1 },
  log: { alignSelf: 'stretch', gap: 6 },
  logHead: { ...textStyles.caption, lineHeight: 20, textAlign: 'right' },
  logBody: { ...textStyles.captionFaint, lineHeight: 17, textAlign: 'right' },
  feedbacks: { gap: spacing.md },
  feedback: { gap: spacing.xs },
  content: { ...textStyles.detailMuted, lineHeight: 20 },
});
