import { colors } from './tokens';

/** A #RRGGBB colour that lets through what is behind it. */
export function withAlpha(color: string, alpha: number): string {
  const channels = [1, 3, 5].map((at) => parseInt(color.slice(at, at + 2), 16));
  return `rgba(${channels.join(',')},${alpha})`;
}

/** The pale plate behind a glyph of this #RRGGBB colour. */
export const tintBg = (color: string) =>
  /^#[0-9a-f]{6}$/i.test(color) ? withAlpha(color, 0.12) : colors.surfaceAlt;
