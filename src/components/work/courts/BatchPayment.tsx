/*
 * Lets staff choose between creating unpaid orders and charging a member card, and in the second
 * case pick the card. All state lives in the `pay` object from the caller: the chips set `byCard`,
 * the card list calls `pickCard`, and the new values come back as props. The card list is mounted
 * only while paying by card.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { Button, Card, Chip, colors, ErrorLine, Icon, radius, spacing, textStyles } from '@/components/ui';
import { Hint } from '@/components/work/kit';
import { spaceCardText } from '@/lib/work/courts/orderTexts';
import type { BatchPay } from '@/lib/work/courts/useBatchPay';

import { formStyles } from './formStyles';
import { SpaceFormLabel } from './SpaceFormLabel';

/** How a weekly booking is paid: by orders to collect, or off one of the member's cards. */
export function BatchPayment({ pay, disabled }: { pay: BatchPay; disabled: boolean }) {
  return (
    <View style={formStyles.field}>
      <SpaceFormLabel text="收款方式" />
      <Card style={[formStyles.box, styles.box]}>
        <View style={formStyles.chips}>
          <Chip
            size="sm"
            label="先生成待支付订单"
            selected={!pay.byCard}
            disabled={disabled}
            onPress={() => pay.setByCard(false)}
          />
          <Chip
            size="sm"
            label="会员卡扣费"
            selected={pay.byCard}
            disabled={disabled}
            onPress={() => pay.setByCard(true)}
          />
        </View>
        <Hint lines={3}>
          批量定场每天生成一笔订单。选「先生成待支付订单」会进支付详情，可以合并收款一次付清整批。
        </Hint>
        {pay.byCard && <Cards pay={pay} disabled={disabled} />}
      </Card>
    </View>
  );
}

/**
 * The checks run in a fixed order: loading, error, empty, list. An empty list therefore counts as
 * "no usable card" only once loading has ended without an error.
 */
function Cards({ pay, disabled }: { pay: BatchPay; disabled: boolean }) {
  if (pay.cardsLoading) return <Text style={textStyles.detailFaint}>正在加载可用会员卡…</Text>;
  // The error replaces the whole list, so no card can be picked until a reload succeeds.
  if (pay.cardsError) {
    return (
      <>
        <ErrorLine text={pay.cardsError} />
        <Button title="重新加载会员卡" variant="outline" size="sm" onPress={pay.reloadCards} />
      </>
    );
  }
  if (pay.cards.length === 0) {
    return <Text style={textStyles.detailMuted}>该会员没有可用于订场的场地卡 / 通用卡</Text>;
  }
  // Returns a bare array, which the parent `Card` lays out directly, so each entry needs its own
  // key.
  return pay.cards.map((card) => {
    // Compared by id and not by object, so the choice survives a reload that brings new card
    // objects. If `cardId` matches none of the cards, no row is ticked.
    const isChosen = card.id === pay.cardId;
    return (
      <Pressable
        key={card.id}
        role="radio"
        aria-checked={isChosen}
        disabled={disabled}
        onPress={() => pay.pickCard(card.id)}
        style={[styles.card, isChosen && styles.chosen]}
      >
        <View style={styles.texts}>
          <Text style={textStyles.label}>{card.name}</Text>
          <Text style={textStyles.captionMuted}>{spaceCardText(card)}</Text>
        </View>
        {isChosen && <Icon name="checkmark-circle" size={20} color={colors.primary} />}
      </Pressable>
    );
  });
}

/**
 * `chosen` changes only the border colour, not its width, so picking a card does not shift the
 * layout.
 */
const styles = StyleSheet.create({
  box: { gap: spacing.sm },
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: spacing.md,
    paddingVertical: spacing.sm,
    borderWidth: 1,
    borderRadius: radius.sm,
    borderColor: colors.borderStrong,
  },
  chosen: { borderColor: colors.primary },
  texts: { flex: 1, gap: 2 },
});
