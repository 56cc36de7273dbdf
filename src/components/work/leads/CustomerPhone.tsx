import { useEffect, useState } from 'react';
import { StyleSheet, Text, View, type StyleProp, type TextStyle } from 'react-native';

import { colors, IconButton, showAlert, textStyles } from '@/components/ui';
import { copyText } from '@/lib/device/clipboard';
import { dial } from '@/lib/device/dial';
import { maskPhone, PHONE_REVEAL_MS } from '@/lib/work/leads/phone';

interface CallButtonProps {
  phone: string;
  /** The number as the screen shows it. */
  title: string;
  /** How to get at the number when the clipboard refuses it. */
  copyFailed: string;
}

/** Offers to dial the number or to copy it. */
export function CallButton({ phone, title, copyFailed }: CallButtonProps) {
  const copy = async () => showAlert((await copyText(phone)) ? '手机号已复制' : copyFailed);
  const offer = () =>
    showAlert(title, '', [
      { text: '直接拨号', onPress: () => void dial(phone) },
      { text: '复制', onPress: () => void copy() },
      { text: '取消', style: 'cancel' },
    ]);
  return (
    <IconButton
      icon="call-outline"
      label="拨打电话或复制号码"
      size={16}
      color={colors.primary}
      onPress={offer}
      style={styles.button}
    />
  );
}

/** A customer's number, masked, with buttons to call it and to reveal it for a moment. */
export function CustomerPhone({
  phone,
  textStyle,
}: {
  phone?: string | null;
  textStyle?: StyleProp<TextStyle>;
}) {
  // The number and not a flag: a list reuses this row for another customer.
  const [revealedPhone, setRevealedPhone] = useState('');

  useEffect(() => {
    if (!revealedPhone) return;
    const timer = setTimeout(() => setRevealedPhone(''), PHONE_REVEAL_MS);
    return () => clearTimeout(timer);
  }, [revealedPhone]);

  if (!phone) return null;
  const revealed = revealedPhone === phone;
  return (
    <View style={styles.row}>
      <Text selectable={revealed} style={[styles.number, textStyle]}>
        {revealed ? phone : maskPhone(phone)}
      </Text>
      <CallButton phone={phone} title={maskPhone(phone)} copyFailed="复制失败，请点眼睛后长按号码手动复制" />
      <IconButton
        icon={revealed ? 'eye-off-outline' : 'eye-outline'}
        label={revealed ? '隐藏完整号码' : '查看完整号码'}
        size={16}
        color={colors.inkSecondary}
        onPress={() => setRevealedPhone(revealed ? '' : phone)}
        style={styles.button}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  // The last button is wider than its icon. The margin lines the icon up with what is above.
  row: { flexDirection: 'row', alignItems: 'center', marginRight: -8 },
  number: { ...textStyles.detail, fontVariant: ['tabular-nums'] },
  // The button is larger than its line. The margin keeps the line as high as the others.
  button: { width: 32, height: 32, marginVertical: -6 },
});
