/*
 * Lays out the facts of one play: name, status, time and places on top, then labelled rows, then
 * whatever buttons the caller passes as children. Most rows are read straight from the plan; the
 * waitlist row needs the enrollments and the cancel remark needs the log. It only displays, so
 * loading and rights are settled by the caller.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Card, colors, textStyles } from '@/components/ui';
import { Divider, FilterRow, Hint, KV, Pill } from '@/components/work/kit';
import { formatNumber } from '@/lib/format/number';
import { playConfirmLabel } from '@/lib/work/plays/form';
import { playStatusOf } from '@/lib/work/plays/labels';
import { playCancelRemark } from '@/lib/work/plays/logs';
import { isPlayCancelled } from '@/lib/work/plays/rules';
import { playAlternateText, playPriceText, playWhen } from '@/lib/work/plays/texts';
import type { PlayEnrollment, PlayLogEntry, PlayPlan } from '@/lib/work/plays/types';

import { playStyles } from './playStyles';

interface PlayFactsProps {
  plan: PlayPlan;
  /** Null until they are loaded. */
  rows: readonly PlayEnrollment[] | null;
  log: readonly PlayLogEntry[];
  storeName: string;
  /**
   * Only shows the hint here; it disables nothing among the children.
   */
  editBlocked: boolean;
  /** Buttons and links, under the facts. */
  children: ReactNode;
}

/**
 * The waitlist row appears only for a plan with `isAlternate`. Until the enrollments arrive it
 * shows an ellipsis, so that null is not mistaken for an empty waitlist. A `minUseCount` of 0
 * gives an empty value instead of a count of zero people.
 */
export function PlayFacts({ plan, rows, log, storeName, editBlocked, children }: PlayFactsProps) {
  // False for a play that is not cancelled, whatever its log says. The row below tests for
  // truthiness, so both false and an empty remark leave it out.
  const cancelRemark = isPlayCancelled(plan) && playCancelRemark(log);
  return (
    <Card padded style={playStyles.card}>
      <View style={playStyles.line}>
        <Text role="heading" style={styles.name}>
          {plan.name}
        </Text>
        <Pill {...playStatusOf(plan.status)} />
      </View>
      <FilterRow>
        <Text style={textStyles.detailMuted}>{playWhen(plan)}</Text>
        <Pill text={`开设情况：${plan.useCount}/${plan.totalCount}`} tint={colors.primary} />
      </FilterRow>
      {editBlocked && <Hint>已有人报名，不能再修改场地和规则。</Hint>}
      <Divider />
      <View>
        <KV k="门店" v={storeName} />
        <KV k="开设地点" v={plan.spaceName} />
        <KV k="价格" v={playPriceText(plan)} />
        <KV k="成团人数" v={plan.minUseCount > 0 ? `${formatNumber(plan.minUseCount)} 人` : ''} />
        <KV k="确认时间" v={playConfirmLabel(plan.confirmTime)} />
        {plan.isAlternate && <KV k="候补状态" v={rows ? playAlternateText(rows) : '…'} />}
        {!!cancelRemark && <KV k="取消备注" v={cancelRemark} />}
      </View>
      {children}
    </Card>
  );
}

const styles = StyleSheet.create({
  name: { ...textStyles.heading, flex: 1 },
});
