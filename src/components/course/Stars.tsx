import { Pressable, StyleSheet, Text, View } from 'react-native';

import { colors, Icon, spacing, textStyles } from '@/components/ui';

const STARS = [1, 2, 3, 4, 5];

interface StarRowProps {
  value: number;
  size?: number;
  label?: string;
  onChange?: (value: number) => void;
}

export function StarRow({ value, size = 15, label = '', onChange }: StarRowProps) {
  const star = (k: number) => (
    <Icon key={k} name="star" size={size} color={k <= value ? colors.star : colors.borderStrong} />
  );
  if (!onChange) {
    return (
      <View accessible role="img" aria-label={`${label} ${value} 星`} style={styles.stars}>
        {STARS.map(star)}
      </View>
    );
  }
  return (
    <View role="radiogroup" aria-label={label} style={styles.stars}>
      {STARS.map((k) => (
        <Pressable
          key={k}
          role="radio"
          aria-label={`${label} ${k} 星`}
          aria-checked={k === value}
          onPress={() => onChange(k)}
          style={styles.target}
        >
          {star(k)}
        </Pressable>
      ))}
    </View>
  );
}

export function Stars(row: StarRowProps & { label: string }) {
  return (
    <View style={styles.line}>
      <Text style={row.onChange ? textStyles.body : textStyles.detailMuted}>{row.label}</Text>
      <StarRow {...row} />
    </View>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  stars: { flexDirection: 'row', gap: 2 },
  target: { padding: spacing.xs },
});
