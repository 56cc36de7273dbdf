import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { colors, IconButton, spacing, textStyles } from '@/components/ui';
import { dial } from '@/lib/device/dial';
import { maskPhone } from '@/lib/work/leads/phone';

/** A member's number: masked until it is asked for, with a button to call it. */
export function SpacePhone({ phone }: { phone?: string | null }) {
  // The number itself, so that a recycled row does not show the next member's.
  const [revealed, setRevealed] = useState('');
  if (!phone) return <Text style={textStyles.detailFaint}>未登记手机号</Text>;
  if (phone.includes('*')) return <Text style={styles.number}>{phone}</Text>;

  const isShown = revealed === phone;
  const button = { size: 16, hitSlop: 8, style: styles.button };
  return (
    <View style={styles.row}>
      <Text selectable={isShown} style={styles.number}>
        {isShown ? phone : maskPhone(phone)}
      </Text>
      <IconButton
        icon="call-outline"
        label="拨打电话"
        color={colors.primary}
        onPress={() => dial(phone)}
        {...button}
      />
      <IconButton
        icon={isShown ? 'eye-off-outline' : 'eye-outline'}
        label={isShown ? '隐藏完整手机号' : '显示完整手机号'}
        color={colors.inkSecondary}
        onPress={() => setRevealed(isShown ? '' : phone)}
        {...button}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  number: { ...textStyles.detail, fontVariant: ['tabular-nums'] },
  button: { width: 20, height: 20 },
});
