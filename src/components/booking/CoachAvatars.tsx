import { StyleSheet, View } from 'react-native';

import { Avatar } from '@/components/ui';

interface Props {
  coaches: readonly { name: string; avatar: string }[];
  size?: number;
}

/** One coach's picture, or the first two overlapping. */
export function CoachAvatars({ coaches: [first, second], size = 42 }: Props) {
  if (!first || !second) return <Avatar uri={first?.avatar} name={first?.name} size={size} />;
  const each = Math.round(size * 0.78);
  const overlap = Math.round(each * 0.45);
  return (
    <View style={[styles.pair, { width: Math.max(size, 2 * each - overlap), height: size }]}>
      <View style={styles.onTop}>
        <Avatar ring uri={first.avatar} name={first.name} size={each} />
      </View>
      <View style={{ marginLeft: -overlap }}>
        <Avatar ring uri={second.avatar} name={second.name} size={each} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  pair: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  onTop: { zIndex: 1 },
});
