import { Pressable, StyleSheet, Text, View } from 'react-native';

import {
  Card,
  CheckMark,
  colors,
  font,
  Icon,
  radius,
  spacing,
  textStyles,
  tintBg,
  type IconName,
} from '@/components/ui';
import { awaitedText } from '@/lib/cards/labels';
import { joined } from '@/lib/format/text';
import { cardAmountText, cardUsable, chargeLines } from '@/lib/payment/rules';
import type { PaymentCard, PaymentInfo, PayMethod, Quotes } from '@/lib/payment/types';
import { wechatPayEnabled } from '@/lib/wechat/availability';

interface Props {
  info: PaymentInfo;
  quotes: Quotes;
  /** Why the price on the chosen card is not known: perhaps it can't pay any more today. */
  quoteError: string;
  /** None for WeChat. */
  chosen?: PaymentCard;
  /** Set while a payment runs, when the mark stays on what is being charged. */
  locked: boolean;
  onChoose(method: PayMethod): void;
}

export function PayMethods({ info, quotes, quoteError, chosen, locked, onChoose }: Props) {
  return (
    <Card role="radiogroup" aria-label="支付方式" style={styles.list}>
      <MethodRow
        icon="logo-wechat"
        tint={colors.wechat}
        name="微信支付"
        note={wechatPayEnabled() ? '推荐' : '需配置后启用'}
        checked={!chosen}
        disabled={locked}
        onPress={() => onChoose('wechat')}
      />
      {info.cards.map((card) => {
        const quote = quotes[card.cardId];
        const usable = cardUsable(card, info.amount, quote);
        const pending = [quoteError || '计算中…'];
        return (
          <View key={card.cardId} style={styles.divided}>
            <MethodRow
              icon="card"
              tint={usable ? colors.primary : colors.inkDisabled}
              name={card.cardName}
              note={joined([
                `余额 ${cardAmountText(card.balance, (quote ?? card).unit)}`,
                !usable && '余额不足',
                awaitedText(card.awaited),
              ])}
              effects={card === chosen ? (quote ? chargeLines(card, quote) : pending) : []}
              checked={card === chosen}
              dimmed={!usable}
              disabled={locked || !usable}
              onPress={() => onChoose(card.cardId)}
            />
          </View>
        );
      })}
      {info.cards.length === 0 && <Text style={[styles.divided, styles.noCards]}>暂无可用会员卡</Text>}
    </Card>
  );
}

interface MethodRowProps {
  icon: IconName;
  tint: string;
  name: string;
  note: string;
  effects?: string[];
  checked: boolean;
  dimmed?: boolean;
  disabled: boolean;
  onPress(): void;
}

function MethodRow({ icon, tint, name, note, effects, checked, dimmed, disabled, onPress }: MethodRowProps) {
  return (
    <Pressable role="radio" aria-checked={checked} disabled={disabled} onPress={onPress} style={styles.row}>
      <View style={[styles.badge, { backgroundColor: tintBg(tint) }]}>
        <Icon name={icon} color={tint} />
      </View>
      <View style={styles.texts}>
        <Text style={[textStyles.subtitle, dimmed && styles.dimmed]}>{name}</Text>
        <Text style={textStyles.captionFaint}>{note}</Text>
        {effects?.map((effect) => (
          <Text key={effect} style={styles.effect}>
            {effect}
          </Text>
        ))}
      </View>
      <CheckMark shape="round" checked={checked} size={22} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  list: { paddingHorizontal: spacing.lg },
  divided: { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: colors.border },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.md, paddingVertical: spacing.md },
  badge: { width: 38, height: 38, alignItems: 'center', justifyContent: 'center', borderRadius: radius.md },
  texts: { flex: 1, gap: 2 },
  dimmed: { color: colors.inkTertiary },
  effect: { ...textStyles.caption, fontWeight: font.weight.medium, color: colors.primary },
  noCards: { ...textStyles.detailFaint, paddingVertical: spacing.lg, textAlign: 'center' },
});
