/** A #RRGGBB colour that lets through what is behind it. */
export function withAlpha(color: string, alpha: number): string {
  const channels = [1, 3, 5].map((at) => parseInt(color.slice(at, at + 2), 16));
  return `rgba(${channels.join(',')},${alpha})`;
}
