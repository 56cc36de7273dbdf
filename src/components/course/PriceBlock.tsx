import { StyleSheet, Text, View } from 'react-native';

import { colors, textStyles } from '@/components/ui';

/** The left end of a bottom bar. */
export function PriceBlock({ above, price, below }: { above?: string; price: string; below?: string }) {
  return (
    <View style={styles.block}>
      {!!above && <Text style={textStyles.captionMuted}>{above}</Text>}
      <Text style={styles.price}>{price}</Text>
      {!!below && <Text style={textStyles.captionFaint}>{below}</Text>}
    </View>
  );
}

const styles = StyleSheet.create({
  block: { flexGrow: 1 },
  price: { ...textStyles.figure, color: colors.accent },
});
