import { Pressable, StyleSheet, Text, View } from 'react-native';

import { colors, Icon, radius, spacing, textStyles } from '@/components/ui';
import { caddieSlotPriceText, caddieSlotStatusText, slotRange } from '@/lib/caddie/labels';
import { isOpen } from '@/lib/caddie/rules';
import type { CaddieSlot } from '@/lib/caddie/types';

interface DateButtonProps {
  weekday: string;
  dateStr: string;
  selected: boolean;
  onPress: () => void;
}

export function DateButton({ weekday, dateStr, selected, onPress }: DateButtonProps) {
  const ink = selected && styles.chosenInk;
  return (
    <Pressable
      role="radio"
      aria-checked={selected}
      onPress={onPress}
      style={[styles.date, selected && styles.chosen]}
    >
      <Text style={[textStyles.captionMuted, ink]}>{weekday}</Text>
      <Text style={[textStyles.labelBold, ink]}>{dateStr}</Text>
    </Pressable>
  );
}

interface SlotRowProps {
  slot: CaddieSlot;
  chosen: boolean;
  onPress: (slot: CaddieSlot) => void;
}

/** An hour to choose, or a link to the member's own booking of it. */
export function SlotRow({ slot, chosen, onPress }: SlotRowProps) {
  const ink = chosen && styles.chosenInk;
  const isOwn = slot.ownOrderId !== undefined;
  const isTaken = !isOpen(slot) && !isOwn;
  const status = caddieSlotStatusText(slot.status);
  return (
    <Pressable
      role={isOwn ? 'link' : 'checkbox'}
      aria-checked={isOwn ? undefined : chosen}
      disabled={isTaken}
      onPress={() => onPress(slot)}
      style={[styles.slot, chosen && styles.chosen, isTaken && styles.taken]}
    >
      <Icon
        name={chosen ? 'checkmark' : 'time-outline'}
        size={20}
        color={chosen ? colors.white : colors.primary}
      />
      <View style={styles.texts}>
        <Text style={[textStyles.title, ink]}>{slotRange(slot.startMin, slot.endMin)}</Text>
        <Text style={[textStyles.captionMuted, ink]}>
          {chosen ? '已选择' : isOwn ? `${status} · 查看订单` : status}
        </Text>
      </View>
      <Text style={[textStyles.title, ink]}>{caddieSlotPriceText(slot)}</Text>
      {isOwn && <Icon name="chevron-forward" size={16} color={colors.inkTertiary} />}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  date: {
    width: 60,
    alignItems: 'center',
    gap: 2,
    paddingVertical: 10,
    borderRadius: radius.md,
    backgroundColor: colors.surfaceAlt,
  },
  slot: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    padding: spacing.md,
    borderRadius: radius.md,
    backgroundColor: colors.bg,
  },
  texts: { flex: 1, gap: 2 },
  chosen: { backgroundColor: colors.primary },
  chosenInk: { color: colors.white },
  taken: { opacity: 0.42 },
});
