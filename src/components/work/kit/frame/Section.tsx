import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { SectionTitle, type SectionTitleProps } from './SectionTitle';

/** The cards, tiles or notices that stand under one title on a page. */
export function Section({ children, ...title }: SectionTitleProps & { children: ReactNode }) {
  return (
    <View role="group" aria-label={title.title}>
      <SectionTitle {...title} />
      <View style={styles.content}>{children}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  content: { gap: 10 },
});
