import { StyleSheet } from 'react-native';

import { colors, font } from './tokens';

const { size, weight } = font;

/**
 * The app's type, from the largest down. Use one as it is, `style={textStyles.title}`, or spread it into a
 * style of your own: `{ ...textStyles.title, flex: 1 }`. Running text comes in three inks: plain, muted, faint.
 */
export const textStyles = StyleSheet.create({
  /** The one number that a page is about. */
  display: { fontSize: size.display, fontWeight: weight.heavy, color: colors.ink },
  /** A sum or a count on a card. */
  figure: { fontSize: size.xl, fontWeight: weight.heavy, color: colors.ink },
  /** The name of what a page shows. */
  headline: { fontSize: size.xl, fontWeight: weight.bold, color: colors.ink },
  /** Over a page, a sheet or a section. */
  heading: { fontSize: size.lg, fontWeight: weight.bold, color: colors.ink },
  /** The first line of a card. */
  title: { fontSize: size.base, fontWeight: weight.bold, color: colors.ink },
  /** The first line of a row. */
  subtitle: { fontSize: size.base, fontWeight: weight.semibold, color: colors.ink },

  body: { fontSize: size.base, color: colors.ink },
  bodyMuted: { fontSize: size.base, color: colors.inkSecondary },
  bodyFaint: { fontSize: size.base, color: colors.inkTertiary },

  label: { fontSize: size.md, fontWeight: weight.semibold, color: colors.ink },
  labelBold: { fontSize: size.md, fontWeight: weight.bold, color: colors.ink },
  link: { fontSize: size.md, fontWeight: weight.semibold, color: colors.primary },
  error: { fontSize: size.md, color: colors.accent },

  detail: { fontSize: size.md, color: colors.ink },
  detailMuted: { fontSize: size.md, color: colors.inkSecondary },
  detailFaint: { fontSize: size.md, color: colors.inkTertiary },

  caption: { fontSize: size.sm, color: colors.ink },
  captionMuted: { fontSize: size.sm, color: colors.inkSecondary },
  captionFaint: { fontSize: size.sm, color: colors.inkTertiary },

  /** Inside a pill or a badge, which gives it its colour. */
  tag: { fontSize: size.xs, fontWeight: weight.semibold, color: colors.ink },
  micro: { fontSize: size.xs, color: colors.ink },
  microMuted: { fontSize: size.xs, color: colors.inkSecondary },
  microFaint: { fontSize: size.xs, color: colors.inkTertiary },
});
