/*
 * Lays out labelled figures in one row of equally wide cells, each with an optional coloured note
 * beneath.
 */
import { StyleSheet, Text, View } from 'react-native';

import { colors, font, spacing, textStyles } from '@/components/ui';
import { Figure } from '@/components/work/kit';

interface Cell {
  label: string;
  text: string;
  note?: { text: string; color: string };
}

/** A few figures side by side, each under its label. */
export function FigureCells({ cells }: { cells: Cell[] }) {
  // Labels serve as keys, so they must differ within one row. The cells share the width and do not
  // wrap, which suits only a few figures: with three, each gets a third of what the gaps leave.
  return (
    <View style={styles.row}>
      {cells.map(({ label, text, note }) => (
        <View key={label} style={styles.cell}>
          <Text style={textStyles.microMuted}>{label}</Text>
          <Figure selectable text={text} size={font.size.md} weight={font.weight.bold} color={colors.ink} />
          {note && <Text style={[textStyles.tag, { color: note.color }]}>{note.text}</Text>}
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: spacing.sm },
  cell: { flex: 1, gap: 2 },
});
