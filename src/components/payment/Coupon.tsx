import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { BareInput, Button, Card, colors, Icon, spacing, textStyles } from '@/components/ui';
import { formatCents } from '@/lib/format/money';
import { cleanCouponCode } from '@/lib/payment/rules';
import type { PaymentInfo } from '@/lib/payment/types';

interface CouponState {
  loading: boolean;
  /** Set while a coupon request or a payment is under way. */
  locked: boolean;
}

export function CouponField({ loading, locked, onRedeem }: CouponState & { onRedeem(code: string): void }) {
  const [code, setCode] = useState('');

  return (
    <Card style={styles.row}>
      <Icon name="pricetag-outline" color={colors.inkTertiary} />
      <BareInput
        aria-label="优惠码"
        placeholder="输入商家提供的优惠码"
        value={code}
        meaning={cleanCouponCode}
        onChangeText={setCode}
        autoCapitalize="characters"
        autoCorrect={false}
        editable={!locked}
        returnKeyType="done"
        onSubmitEditing={() => code && onRedeem(code)}
        style={styles.input}
      />
      <Button
        title="使用"
        variant="soft"
        size="sm"
        loading={loading}
        disabled={locked || !code}
        onPress={() => onRedeem(code)}
        style={styles.button}
      />
    </Card>
  );
}

export function AppliedCoupon({
  info,
  loading,
  locked,
  onRemove,
}: CouponState & { info: PaymentInfo; onRemove(): void }) {
  return (
    <Card style={styles.row}>
      <Icon name="pricetag" color={colors.accent} />
      <View style={styles.texts}>
        <Text numberOfLines={1} style={textStyles.subtitle}>
          {info.couponName}
        </Text>
        <Text style={styles.saving}>已减 {formatCents(info.couponWorth)}</Text>
      </View>
      {info.couponCodeEnabled && (
        <Button
          title="不使用"
          variant="ghost"
          size="sm"
          loading={loading}
          disabled={locked}
          onPress={onRemove}
          style={styles.button}
        />
      )}
    </Card>
  );
}

const styles = StyleSheet.create({
  row: {
    minHeight: 64,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    paddingHorizontal: spacing.lg,
  },
  input: { flex: 1, alignSelf: 'stretch' },
  button: { minWidth: 64 },
  texts: { flex: 1, gap: 2 },
  saving: { ...textStyles.caption, color: colors.accent },
});
