/*
 * Shows who the card is being sold to, or a prompt to pick someone, and opens the same picker from
 * both states. The buyer object holds the member, the loaded view and the picking flag; this row
 * only sets that flag and renders the rest. The view may lag behind the member, so name, phone and
 * status come from the member, and just the avatar and the standing line use the view.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { Avatar, colors, Icon, radius, spacing, textStyles } from '@/components/ui';
import { PickRow, Pill } from '@/components/work/kit';
import { memberTypeLine } from '@/lib/work/checkout/sale/facts';
import type { Buyer } from '@/lib/work/checkout/sale/useBuyer';
import { memberStatusPill } from '@/lib/work/members/labels';
import { memberLabel } from '@/lib/work/members/memberSearch';

interface BuyerRowProps {
  buyer: Buyer;
  /** The phone number in the screen's address. */
  phone?: string;
  /** The category of the card being sold. The row shows the member's status in it. */
  category: number | null;
  disabled: boolean;
}

export function BuyerRow({ buyer, phone, category, disabled }: BuyerRowProps) {
  const { member, view } = buyer;
  // Sets the flag and nothing more; the picker itself is rendered elsewhere.
  const open = () => buyer.setPicking(true);

  if (!member) {
    // A known phone number is put into the prompt, so it can be seen before a member is matched to
    // it.
    const placeholder = phone ? `选择会员（${phone}）` : '选择会员 / 客资 / 新建';
    return (
      <PickRow card label="会员" placeholder={placeholder} accessibilityLabel="选择会员" onPress={open} />
    );
  }
  const name = memberLabel(member);
  // The test is for null exactly, so a category numbered 0 would still get its line. An empty
  // result hides the second line of text below.
  const standing = category === null ? '' : memberTypeLine(view, category);
  return (
    <Pressable
      role="button"
      aria-label={`更换会员，当前${name}`}
      disabled={disabled}
      onPress={open}
      style={styles.row}
    >
      <Avatar uri={view?.avatar} name={name} size={28} />
      <View style={styles.texts}>
        <Text numberOfLines={1} style={textStyles.subtitle}>
          {name}
          <Text style={styles.phone}>{`  ${member.phone}`}</Text>
        </Text>
        {!!standing && <Text style={textStyles.captionFaint}>{standing}</Text>}
      </View>
      <Pill {...memberStatusPill(member.status)} />
      {!disabled && <Icon name="chevron-forward" size={16} color={colors.inkTertiary} />}
    </Pressable>
  );
}

/**
 * `minHeight` keeps the row at 52 or more when the standing line is absent.
 */
const styles = StyleSheet.create({
  row: {
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    paddingVertical: spacing.sm,
    paddingHorizontal: spacing.md,
    borderRadius: radius.md,
    backgroundColor: colors.surface,
  },
  texts: { flex: 1, gap: 2 },
  phone: { ...textStyles.detailMuted, fontWeight: 'normal' },
});
