/*
 * Renders Markdown text with native views. `blocksOf` splits the text into blocks, `Block` picks a
 * layout for each kind, and `inline` turns the text of paragraphs, headings, list items and table
 * cells into styled runs. The text colour is handed down through all of these, while code blocks
 * and table headers keep colours of their own. Blocks, lines and runs are keyed by place, which
 * suits a text that grows at its end.
 */
import { StyleSheet, Text, View, type StyleProp, type TextStyle } from 'react-native';

import { colors, font, radius, SideScroller, spacing, withAlpha } from '@/components/ui';
import { clamp, sumOf } from '@/lib/format/number';
import { blocksOf, runsOf, type MarkdownBlock } from '@/lib/work/assistant/markdown';

/**
 * Bounds and side padding of a table column, in layout units. The cell style uses the same
 * padding, so the estimated width and the drawn cell stay in step.
 */
const CELL = { least: 84, most: 160, padding: spacing.sm };

export function WorkMarkdown({ text, color = colors.ink }: { text: string; color?: string }) {
  return (
    <View style={styles.stack}>
      {blocksOf(text).map((block, at) => (
        <Block key={at} block={block} color={color} />
      ))}
    </View>
  );
}

/**
 * Splits one line into nested `Text` runs. A nested run inherits the size and line height of the
 * `Text` around it, so `style` mostly needs to carry the colour. Bold and code come after it and
 * win where they overlap; any other kind of run stays plain.
 */
const inline = (line: string, style: StyleProp<TextStyle>) =>
  runsOf(line).map(({ kind, text }, at) => (
    <Text key={at} style={[style, kind === 'bold' && styles.bold, kind === 'code' && styles.codeRun]}>
      {text}
    </Text>
  ));

/**
 * There is no default case: a new kind of block needs its own branch here, or nothing is drawn for
 * it.
 */
function Block({ block, color }: { block: MarkdownBlock; color: string }) {
  const ink = { color };
  switch (block.kind) {
    case 'paragraph':
      // One outer `Text` holds all the lines, so they flow as a single paragraph. The line break
      // stands before every line but the first, which avoids an empty line at the end.
      return (
        <Text style={styles.text}>
          {block.lines.map((line, at) => (
            <Text key={at}>
              {at > 0 && '\n'}
              {inline(line, ink)}
            </Text>
          ))}
        </Text>
      );
    case 'heading':
      return (
        <Text role="heading" style={styles.heading}>
          {inline(block.text, ink)}
        </Text>
      );
    // Numbers are counted from the item's place, so an ordered list starts at 1 whatever its
    // source text says. The marker may not shrink while the item may, which lets long items wrap
    // beside it.
    case 'list':
      return (
        <View style={styles.list}>
          {block.items.map((item, at) => (
            <View key={at} style={styles.row}>
              <Text style={[styles.text, styles.marker, ink]}>{block.ordered ? `${at + 1}.` : '•'}</Text>
              <Text style={[styles.text, styles.item]}>{inline(item, ink)}</Text>
            </View>
          ))}
        </View>
      );
    case 'code':
      // Shown as it is, without `inline`, so Markdown signs within code are not interpreted.
      return <Text style={styles.codeBlock}>{block.text}</Text>;
    case 'table':
      return <Table header={block.header} rows={block.rows} color={color} />;
  }
}

/**
 * Each row has a layout of its own, so a column's width is estimated from its texts. A Chinese character is as wide as
 * it is high.
 */
function columnWidth(cells: string[]): number {
  // Spreading the string splits it by code points, so a character stored as a surrogate pair
  // counts once. Signs after `~`, the last printable ASCII character, count as a full font size;
  // the rest count as 0.62 of it, an average for Latin letters and digits.
  const signs = cells.map((cell) => sumOf([...cell], (sign) => (sign > '~' ? 1 : 0.62)));
  // The widest cell decides. If the font size were 12 and the padding 8, `VIP-2024` would give 8 ×
  // 0.62 × 12 = 59.52, rounded up to 60, plus 16 and 2, so 78, which the clamp then raises to 84.
  // Twenty Chinese characters would give 258, lowered to 160. The caller always includes the
  // title, so `Math.max` never runs on an empty list.
  const width = Math.ceil(Math.max(...signs) * font.size.sm) + 2 * CELL.padding + 2;
  return clamp(width, CELL.least, CELL.most);
}

function Table({ header, rows, color }: { header: string[]; rows: string[][]; color: string }) {
  // One width for each header column, shared by the header and all rows; this is what lines the
  // cells up. A row that is too short counts as an empty text in the missing columns. Texts beyond
  // the largest width are cut after one line in the header and two in the body.
  const widths = header.map((title, at) => columnWidth([title, ...rows.map((row) => row[at] ?? '')]));
  return (
    <SideScroller showsHorizontalScrollIndicator>
      <View role="table" style={styles.table}>
        <View role="row" style={[styles.row, styles.headerRow]}>
          {header.map((title, at) => (
            <View key={at} role="columnheader" style={[styles.cell, { width: widths[at] }]}>
              <Text numberOfLines={1} style={styles.headerText}>
                {title}
              </Text>
            </View>
          ))}
        </View>
        {rows.map((cells, row) => (
          <View key={row} role="row" style={[styles.row, row % 2 === 1 && styles.stripe]}>
            {cells.map((cell, at) => (
              <View key={at} role="cell" style={[styles.cell, { width: widths[at] }]}>
                <Text numberOfLines={2} style={styles.cellText}>
                  {inline(cell, { color })}
                </Text>
              </View>
            ))}
          </View>
        ))}
      </View>
    </SideScroller>
  );
}

const { hairlineWidth } = StyleSheet;
/**
 * Shared by inline code and code blocks, so both have the same face and size.
 */
const monospace = { fontFamily: 'monospace', fontSize: font.size.sm };

const styles = StyleSheet.create({
  stack: { gap: 6 },
  text: { fontSize: font.size.md, lineHeight: 21 },
  bold: { fontWeight: font.weight.bold },
  codeRun: { ...monospace, backgroundColor: colors.surfaceAlt },
  heading: { marginTop: 2, fontSize: font.size.base, fontWeight: font.weight.bold },
  list: { gap: spacing.xs },
  row: { flexDirection: 'row' },
  marker: { flexShrink: 0, minWidth: 16, paddingRight: 3 },
  item: { flexShrink: 1 },
  codeBlock: {
    ...monospace,
    padding: 10,
    borderRadius: radius.sm,
    color: colors.surfaceAlt,
    backgroundColor: colors.ink,
  },
  table: {
    overflow: 'hidden',
    borderWidth: hairlineWidth,
    borderColor: colors.borderStrong,
    borderRadius: radius.sm,
  },
  headerRow: { backgroundColor: colors.surfaceAlt },
  stripe: { backgroundColor: withAlpha(colors.ink, 0.025) },
  cell: {
    justifyContent: 'center',
    paddingHorizontal: CELL.padding,
    paddingVertical: 6,
    borderRightWidth: hairlineWidth,
    borderBottomWidth: hairlineWidth,
    borderColor: colors.border,
  },
  headerText: { fontSize: font.size.sm, fontWeight: font.weight.semibold, color: colors.inkSecondary },
  cellText: { fontSize: font.size.sm },
});
