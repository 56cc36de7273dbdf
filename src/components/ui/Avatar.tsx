import { StyleSheet, Text, View } from 'react-native';

import { authorInitial } from '@/lib/format/text';
import { colors, font } from '@/lib/theme/tokens';

import { Picture } from './Picture';

interface AvatarProps {
  uri?: string | null;
  name?: string | null;
  size?: number;
  ring?: boolean;
}

export function Avatar({ uri, name, size = 40, ring }: AvatarProps) {
  const circle = [{ width: size, height: size, borderRadius: size / 2 }, ring && styles.ring];
  if (uri) return <Picture uri={uri} style={circle} />;
  return (
    <View aria-hidden style={[styles.disc, circle]}>
      <Text style={[styles.initial, { fontSize: size * 0.42 }]}>{authorInitial(name)}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  ring: { borderWidth: 1.5, borderColor: colors.white },
  disc: { alignItems: 'center', justifyContent: 'center', backgroundColor: colors.primarySoft },
  initial: { color: colors.primary, fontWeight: font.weight.heavy },
});
