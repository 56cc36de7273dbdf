import { colors } from './tokens';
import { withAlpha } from './withAlpha';

/** The pale plate behind a glyph of this #RRGGBB colour. */
export const tintBg = (color: string) =>
  /^#[0-9a-f]{6}$/i.test(color) ? withAlpha(color, 0.12) : colors.surfaceAlt;
