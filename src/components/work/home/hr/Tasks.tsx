/*
 * Draws HR tasks as a wrapping grid of tiles, each a link to the screen where the task is handled.
 * The colours depend only on `urgent`.
 */
import { router } from 'expo-router';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { radius, spacing, textStyles } from '@/components/ui';
import type { HrTask } from '@/lib/work/home/hr/rules';

const NORMAL = { ground: '#F5F7FB', title: '#637089', value: '#172B4D' };
const URGENT = { ground: '#FFF4EB', title: '#B45309', value: '#B45309' };

/**
 * The title is the key, so titles must differ within one list.
 */
export function Tasks({ tasks }: { tasks: readonly HrTask[] }) {
  return (
    <View style={styles.tasks}>
      {tasks.map((task) => (
        <Task key={task.title} {...task} />
      ))}
    </View>
  );
}

/**
 * A task without a value still gets a tile: it shows a prompt in the smaller label style instead
 * of a figure. A value of 0 counts as a value and is shown as a figure.
 */
function Task({ title, value, hint, href, urgent = false }: HrTask) {
  const look = urgent ? URGENT : NORMAL;
  // `hint` is spoken through the label only and is not drawn on the tile.
  return (
    <Pressable
      role="link"
      aria-label={`${title}：${value ?? '查看'}，${hint}`}
      onPress={() => router.push(href)}
      style={[styles.task, { backgroundColor: look.ground }]}
    >
      <Text style={[textStyles.caption, { color: look.title }]}>{title}</Text>
      <View style={styles.line}>
        <Text style={[value == null ? textStyles.label : textStyles.figure, { color: look.value }]}>
          {value ?? '查看待办'}
        </Text>
        <Text style={[textStyles.body, { color: look.title }]}>›</Text>
      </View>
    </Pressable>
  );
}

/**
 * Two tiles of 44% and the gap fit in a row, while three would need 132%. `flexGrow` fills the
 * remainder, so a last tile standing alone takes the full width.
 */
const styles = StyleSheet.create({
  tasks: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
  task: { flexGrow: 1, flexBasis: '44%', gap: spacing.xs, padding: spacing.md, borderRadius: radius.md },
  line: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', minHeight: 28 },
});
