/*
 * Swaps the slots of an existing booking for the same number of others, on any one date of the
 * same stadium. Taps and the loaded availability go through changePlan at each render, and its
 * result decides which candidates are listed, which count as chosen, what price text is shown and
 * whether saving is allowed. Saving sends the chosen keys with an optional remark, then leaves the
 * follow-up to onSaved.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Button, Chip, Sheet, spacing, TextField, textStyles } from '@/components/ui';
import { Hint } from '@/components/work/kit';
import { minToHHMM } from '@/lib/format/time';
import { toggleValue } from '@/lib/format/toggleValue';
import { useAction } from '@/lib/load/useAction';
import type { SlotKey } from '@/lib/work/courts/api';
import { changePlan } from '@/lib/work/courts/orderActions';
import { REMARK_MAX } from '@/lib/work/courts/orderTexts';
import { slotKey } from '@/lib/work/courts/selection';
import type { SpaceResourceDetail, SpaceSlot } from '@/lib/work/courts/types';
import * as businessApi from '@/lib/work/facades/businessApi';
import { isYmd } from '@/lib/work/kit/dates';
import { formatCents } from '@/lib/work/kit/money';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

import { formStyles } from './formStyles';
import { SpaceDatePicker } from './SpaceDatePicker';

interface SpaceChangeSheetProps {
  detail: SpaceResourceDetail;
  onClose: () => void;
  onSaved: () => Promise<unknown>;
}

/** Moves a booking to as many other slots, at the same price. */
export function SpaceChangeSheet({ detail, onClose, onSaved }: SpaceChangeSheetProps) {
  // The slots being given up. Their number is also the number of targets that can be chosen.
  const { order, resource, relatedResources: own } = detail;
  const { stadiumId } = resource;
  const [date, setDate] = useState(resource.date);
  // The raw taps. What counts as chosen is read from the plan below, not from here.
  const [tapped, setTapped] = useState<SlotKey[]>([]);
  const [remark, setRemark] = useState('');
  const { busy: saving, run } = useAction();

  const spaces = useWorkQuery(businessApi.spaces, [stadiumId], { cached: true });
  // No request is made until the date is well formed. A new date or stadium is a new query.
  const slots = useWorkQuery(businessApi.spaceAvailability, [stadiumId, date], {
    enabled: isYmd(date),
    cached: true,
  });
  // Either failure blocks saving and shows one retry button, which reloads both queries.
  const failed = !!(slots.error || spaces.error);
  // While the slots load, the plan is made from an empty list; the confirm button also checks
  // slots.data, so that state cannot be saved.
  const plan = changePlan(detail, slots.data ?? [], tapped);
  const { chosen } = plan;

  // The taps belong to the old day's slots, so they are dropped with it.
  function changeDate(next: string) {
    setDate(next);
    setTapped([]);
  }

  // With two slots to move and two chosen, a third tap does nothing, but tapping a chosen one
  // frees its place. The toggle starts from the plan's list, so a tapped key that the plan left
  // out is forgotten at the next tap. Nothing changes during a save.
  function tap(key: SlotKey) {
    if (!saving && (chosen.includes(key) || chosen.length < own.length)) setTapped(toggleValue(chosen, key));
  }

  // Does nothing when the detail has no order. A remark of spaces alone is sent as undefined.
  function save() {
    if (order) {
      void run({
        request: () =>
          businessApi.changeSpaceOrder(order.id, {
            resourceIds: chosen,
            remark: remark.trim() || undefined,
          }),
        onDone: onSaved,
        onError: '换场失败',
        reload: slots.reload,
      });
    }
  }

  // Falls back to a general word while the courts load or when the id is not among them.
  const courtName = (spaceId: number) => spaces.data?.find(({ id }) => id === spaceId)?.name ?? '场地';

  // Also used in the accessibility label, so a screen reader hears the same time, price and note,
  // with the court's name in front.
  function slotText(slot: SpaceSlot) {
    const time = `${minToHHMM(slot.startMin)}–${minToHHMM(slot.endMin)}`;
    return `${time} ${formatCents(slot.price)}${plan.slotNote(slot)}`;
  }

  return (
    <Sheet
      visible
      placement="center"
      title="更换场地时段"
      maxHeightRatio={0.9}
      sending={saving}
      onClose={onClose}
      footer={
        // What holds back the button is shown beside it, because a day's slots fill many screens.
        <View style={styles.body}>
          {!!plan.priceText && (
            <Text style={plan.isPriceBlocked ? textStyles.error : textStyles.detailMuted}>
              {plan.priceText}
            </Text>
          )}
          {failed && (
            <Button
              title="读取失败，点击重试"
              variant="outline"
              size="sm"
              onPress={() => Promise.all([slots.reload(), spaces.reload()])}
            />
          )}
          <Button
            title={`确认换场（${plan.countText}）`}
            fullWidth
            loading={saving}
            disabled={!plan.canSave || !slots.data || failed}
            onPress={save}
          />
        </View>
      }
    >
      <View style={styles.body}>
        <Text style={textStyles.detail}>
          {`原时段：${own.map((slot) => `${slot.spaceName} ${slot.date} ${slot.timeText}`).join('、')}`}
        </Text>
        <Hint lines={0}>{`请选择 ${own.length} 个目标时段。仅支持价格与扣卡标准相同的时段直接换场。`}</Hint>
        <View style={formStyles.row}>
          <Text style={textStyles.detailMuted}>目标日期</Text>
          <SpaceDatePicker compact value={date} onChange={changeDate} disabled={saving} style={styles.date} />
        </View>
        <TextField
          label="换场备注"
          aria-label="换场备注"
          maxLength={REMARK_MAX}
          editable={!saving}
          value={remark}
          onChangeText={setRemark}
        />
        {slots.loading && <Text style={textStyles.detailFaint}>正在读取时段…</Text>}
        {plan.courts.map(({ spaceId, candidates }) => (
          <View key={spaceId} style={formStyles.field}>
            <Text style={textStyles.label}>{courtName(spaceId)}</Text>
            <View style={formStyles.chips}>
              {candidates.map((slot) => (
                <Chip
                  key={slotKey(slot)}
                  size="sm"
                  label={slotText(slot)}
                  accessibilityLabel={`${courtName(spaceId)} ${slotText(slot)}`}
                  selected={chosen.includes(slotKey(slot))}
                  onPress={() => tap(slotKey(slot))}
                />
              ))}
            </View>
          </View>
        ))}
        {slots.data && !slots.error && plan.courts.length === 0 && (
          <Text style={textStyles.detailFaint}>暂无可换入时段</Text>
        )}
      </View>
    </Sheet>
  );
}

const styles = StyleSheet.create({
  body: { gap: spacing.sm },
  date: { flexShrink: 1 },
});
