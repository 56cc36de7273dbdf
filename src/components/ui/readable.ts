import { StyleSheet } from 'react-native';

/** The widest that a column of content gets on a wide window. */
export const READABLE_WIDTH = 720;

/** Limits a box to that width and centres it, for content outside a screen's body or in a full-width one. */
export const { readableColumn } = StyleSheet.create({
  readableColumn: { width: '100%', maxWidth: READABLE_WIDTH, alignSelf: 'center' },
});
