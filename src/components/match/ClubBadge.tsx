/*
 * Shows a club's logo, or a fallback, beside its name on one line.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Picture, radius } from '@/components/ui';

import { cardStyles } from './cardStyles';

/** `fallback` is shown if the club has no logo. */
export function ClubBadge({ name, logo, fallback }: { name: string; logo: string; fallback?: ReactNode }) {
  // Without a name nothing is drawn, not even the logo or the fallback.
  if (!name) return null;
  return (
    <View style={cardStyles.line}>
      {logo ? <Picture uri={logo} style={styles.logo} /> : fallback}
      <Text numberOfLines={1} style={cardStyles.note}>
        {name}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  logo: { width: 18, height: 18, borderRadius: radius.pill },
});
