/*
 * Lays out titled sections of a workspace menu in the order given, each with its own grid, inside
 * one navigation landmark.
 */
import { StyleSheet, View } from 'react-native';

import { QuickGrid, Section, type QuickGridItem } from '@/components/work/kit';

interface MenuGroupsProps {
  /**
   * Each title doubles as the React key of its section, so titles must differ within one list.
   */
  groups: readonly { title: string; items: readonly QuickGridItem[] }[];
}

/** The functions of a workspace, each group under its title. */
export function MenuGroups({ groups }: MenuGroupsProps) {
  return (
    <View role="navigation" aria-label="功能" style={styles.groups}>
      {groups.map(({ title, items }) => (
        <Section key={title} title={title}>
          <QuickGrid items={items} />
        </Section>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  groups: { gap: 10 },
});
