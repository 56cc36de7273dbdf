import { StyleSheet, View } from 'react-native';

import { Avatar } from '@/components/ui';

interface Props {
  coaches: readonly { name: string; avatar: string }[];
  size?: number;
}

/** One coach's picture, or the first two overlapping in the same room, so that a list's texts stay in line. */
export function CoachAvatars({ coaches: [first, second], size = 42 }: Props) {
  if (!first || !second) return <Avatar uri={first?.avatar} name={first?.name} size={size} />;
  const each = Math.round(size * 0.7);
  return (
    <View style={{ width: size, height: size }}>
      <View style={styles.behind}>
        <Avatar ring uri={second.avatar} name={second.name} size={each} />
      </View>
      <View style={styles.inFront}>
        <Avatar ring uri={first.avatar} name={first.name} size={each} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  behind: { position: 'absolute', right: -2, bottom: -2 },
  inFront: { position: 'absolute', left: -2, top: -2 },
});
