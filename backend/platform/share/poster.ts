// Posters are SVG, 750 wide. One that is shown as a picture can fetch nothing, so it carries its own pictures.

import { existsSync, readFileSync } from 'node:fs';

import qrcode from 'qrcode-generator';

import facts from '../../../assets/legal/facts.json' with { type: 'json' };
import { pictureFile } from '../../core/pictures.ts';
import { escapeHtml } from '../../http/replies.ts';
import { storedPictureData } from '../../services/upload/files.ts';

export const INK = {
  dark: '#0B1220',
  muted: '#5A6472',
  faint: '#99A1AD',
  primary: '#2563FF',
  gold: '#B7791F',
  track: '#ECEEF2',
  white: '#FFFFFF',
  pale: '#D6E2FF',
};

interface Lettering {
  size: number;
  fill?: string;
  bold?: boolean;
  anchor?: 'start' | 'middle' | 'end';
  /** A text wider than this is cut. */
  width?: number;
}

function cutTo(words: string, ems: number): string {
  let used = 0;
  const signs = Array.from(words);
  const end = signs.findIndex((sign) => (used += sign > '\u00ff' ? 1 : 0.6) > ems);
  return end < 0 ? words : `${signs.slice(0, end - 1).join('')}…`;
}

export function write(x: number, y: number, words: string | number, lettering: Lettering): string {
  const { size, fill = INK.dark, bold, anchor = 'start', width = 630 } = lettering;
  return `<text x="${x}" y="${y}" font-size="${size}" fill="${fill}" font-weight="${bold ? 700 : 400}" text-anchor="${anchor}">${escapeHtml(cutTo(String(words), width / size))}</text>`;
}

export const box = (x: number, y: number, width: number, height: number, radius: number, fill: string) =>
  `<rect x="${x}" y="${y}" width="${width}" height="${height}" rx="${radius}" fill="${fill}"/>`;

function pictureData(address: string): string {
  const path = URL.parse(address, 'http://stand-in')?.pathname ?? '';
  if (path.startsWith('/files/')) return storedPictureData(path.slice('/files/'.length));
  if (!/^\/pictures\/[\w/-]+\.webp$/.test(path) || !existsSync(pictureFile(path))) return '';
  return `data:image/webp;base64,${readFileSync(pictureFile(path)).toString('base64')}`;
}

/** A square picture of this world with round corners. Nothing for one that lies elsewhere. */
export function photo(address: string, x: number, y: number, side: number, radius: number): string {
  const data = pictureData(address);
  const clip = `photo-${x}-${y}`;
  return (
    data &&
    `<clipPath id="${clip}">${box(x, y, side, side, radius, INK.white)}</clipPath>
    <image href="${data}" x="${x}" y="${y}" width="${side}" height="${side}" preserveAspectRatio="xMidYMid slice" clip-path="url(#${clip})"/>`
  );
}

function qrCode(link: string, x: number, y: number, side: number): string {
  const symbol = qrcode(0, 'L');
  symbol.addData(link);
  symbol.make();
  const count = symbol.getModuleCount();
  const modules = Array.from({ length: count * count }, (_, n) => [n % count, Math.floor(n / count)] as const)
    .filter(([column, row]) => symbol.isDark(row, column))
    .map(([column, row]) => `M${column} ${row}h1v1h-1z`);
  // A whole number of pixels for each module keeps the code sharp.
  const scale = Math.floor(side / count);
  const margin = Math.floor((side - scale * count) / 2);
  return `<path transform="translate(${x + margin} ${y + margin}) scale(${scale})" fill="${INK.dark}" d="${modules.join('')}"/>`;
}

interface Poster {
  /** What kind of poster it is, in the top corner. */
  kind: string;
  /** Markup: on blue from y 110 to 310, on white from 350 to 770. */
  parts: string[];
  /** Where its QR code leads, and the words beside it. */
  link: string;
  invitation: string;
  /** What is above 1000 is more white for the parts. */
  height?: number;
}

export const posterSvg = ({ kind, parts, link, invitation, height = 1000 }: Poster) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="750" height="${height}" viewBox="0 0 750 ${height}" font-family="-apple-system,'PingFang SC','Noto Sans CJK SC',sans-serif">
    <linearGradient id="sky" x2="1" y2="1"><stop stop-color="${INK.primary}"/><stop offset="1" stop-color="#12307F"/></linearGradient>
    ${box(0, 0, 750, height, 0, 'url(#sky)')}
    <g fill="none" stroke="${INK.white}" stroke-opacity=".1" stroke-width="3"><circle cx="700" cy="60" r="190"/><circle cx="700" cy="60" r="270"/></g>
    ${write(60, 76, facts.APP_NAME, { size: 32, fill: INK.white, bold: true })}
    ${write(690, 74, kind, { size: 22, fill: INK.pale, anchor: 'end' })}
    ${box(30, 330, 690, height - 360, 32, INK.white)}
    ${parts.join('\n')}
    ${box(60, height - 220, 630, 2, 0, INK.track)}
    ${write(60, height - 134, invitation, { size: 28, bold: true, width: 440 })}
    ${write(60, height - 94, `${facts.APP_NAME} · 运动，让生活更精彩`, { size: 20, fill: INK.faint })}
    ${qrCode(link, 540, height - 200, 152)}
  </svg>`;

export const svgReply = (svg: string) =>
  new Response(svg, {
    headers: {
      'content-type': 'image/svg+xml; charset=utf-8',
      'content-security-policy': "default-src 'none'; img-src data:; style-src 'unsafe-inline'",
      'cache-control': 'no-cache',
    },
  });
