import { colors } from './tokens';

/** The pale plate behind a glyph of this #RRGGBB colour. */
export function tintBg(color: string): string {
  if (!/^#[0-9a-f]{6}$/i.test(color)) return colors.surfaceAlt;
  const channels = [1, 3, 5].map((at) => parseInt(color.slice(at, at + 2), 16));
  return `rgba(${channels.join(',')},0.12)`;
}
