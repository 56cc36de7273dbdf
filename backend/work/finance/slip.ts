/**
 * Draws a paper slip as an SVG with a title band and one line per row, and returns it as a base64
 * data URL. Row values are escaped on the way in.
 */
const escaped = (text: string) => text.replace(/[<>&]/g, (sign) => `&#${sign.charCodeAt(0)};`);

/** A picture of a paper, such as a bank's receipt or an invoice, as a data URL. */
export function slipPicture(title: string, rows: Record<string, string>): string {
  // Rows step down by 64 from 190, so the third sits at 318.
  const lines = Object.entries(rows).map(
    ([label, value], index) =>
      `<g transform="translate(0 ${190 + index * 64})"><text x="48" fill="#777">${label}</text>` +
      `<text x="552" text-anchor="end">${escaped(value)}</text><path d="M48 24H552" stroke="#e4e1da"/></g>`,
  );
  const svg =
    '<svg xmlns="http://www.w3.org/2000/svg" width="600" height="700" font-family="sans-serif" font-size="22">' +
    '<path d="M0 0H600V700H0Z" fill="#fbf9f4"/><path d="M0 0H600V116H0Z" fill="#a8332b"/>' +
    `<text x="300" y="72" text-anchor="middle" font-size="34" fill="#fff">${title}</text>${lines.join('')}</svg>`;
  return `data:image/svg+xml;base64,${Buffer.from(svg).toString('base64')}`;
}
