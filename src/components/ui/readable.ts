import { Platform, StyleSheet, type ViewStyle } from 'react-native';

/** The widest that a column of content gets on a wide window. */
export const READABLE_WIDTH = 720;

/** Limits a box to that width and centres it, for content outside a screen's body or in a full-width one. */
export const { readableColumn } = StyleSheet.create({
  readableColumn: { width: '100%', maxWidth: READABLE_WIDTH, alignSelf: 'center' },
});

const IN_BROWSER = Platform.OS === 'web';

// In a browser a column's scroll views reach to both edges of its page, or the wheel would do nothing beside them.

/** For the box that holds the column. */
export const columnFrame = IN_BROWSER ? ({ containerType: 'inline-size' } as ViewStyle) : undefined;

/** A readable column that does not scroll itself. */
export const listColumn: ViewStyle = {
  ...readableColumn,
  ...(IN_BROWSER && { '--beside-column': 'max(0px, (100cqw - 100%) / 2)' }),
};

/** For a scroll view: widens it by as much as its content moves in. */
export const reachesEdges = IN_BROWSER
  ? ({
      marginHorizontal: 'calc(-1 * var(--beside-column, 0px))',
      paddingHorizontal: 'var(--beside-column, 0px)',
    } as ViewStyle)
  : undefined;
