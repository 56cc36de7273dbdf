import { NOTE_PICTURE } from '../../core/pictures.ts';
import { sharePageUrl, type SharePreview } from '../share/pages.ts';
import { box, INK, photo, posterSvg, write } from '../share/poster.ts';
import type { Card } from './wire.ts';

const identityOf = ({ gender, age, city, activityAreas }: Card) =>
  [gender === 1 ? '男' : '女', ...(age === null ? [] : [`${age}岁`]), city, ...activityAreas].join(' · ');

const figuresOf = (card: Card): [label: string, value: string][] => [
  ['NTRP 平台评定', card.rating || '待评定'],
  ['累计参赛', String(card.played)],
  ['前三名次数', String(card.podiums)],
];

export const cardPreview = (card: Card): SharePreview => ({
  title: `${card.displayName}的网球档案`,
  description: identityOf(card),
  cover: NOTE_PICTURE.emptyCourtAtDusk.url,
  rows: [
    ...figuresOf(card),
    ...card.records.map(({ date, title, placementLabel }): [string, string] => [
      `${date} ${title}`,
      placementLabel,
    ]),
  ],
});

export function cardPoster(card: Card, origin: string): string {
  const [initial = ''] = card.displayName;
  const figures = figuresOf(card).flatMap(([label, value], n) => [
    write(165 + n * 210, 416, value, { size: 48, bold: true, anchor: 'middle' }),
    write(165 + n * 210, 454, label, { size: 20, fill: INK.faint, anchor: 'middle' }),
  ]);
  const results = card.recent.flatMap(({ title, date, group, placementLabel }, n) => [
    write(60, 576 + n * 72, title, { size: 24, width: 500 }),
    write(60, 604 + n * 72, `${date} · ${group}`, { size: 18, fill: INK.faint, width: 500 }),
    write(690, 588 + n * 72, placementLabel, { size: 24, fill: INK.gold, bold: true, anchor: 'end' }),
  ]);
  const unwritten = write(375, 660, '每一场比赛，都值得被记录。', {
    size: 24,
    fill: INK.faint,
    anchor: 'middle',
  });

  return posterSvg({
    kind: '网球选手名片',
    link: sharePageUrl(origin, 'athlete', card.publicId),
    invitation: '扫码查看完整履历',
    parts: [
      box(56, 126, 168, 168, 84, INK.white),
      write(140, 236, initial, { size: 72, fill: INK.primary, bold: true, anchor: 'middle' }),
      photo(card.avatar, 60, 130, 160, 80),
      write(254, 190, card.displayName, { size: 48, fill: INK.white, bold: true, width: 436 }),
      write(254, 236, identityOf(card), { size: 24, fill: INK.pale, width: 436 }),
      write(254, 274, `选手编号 ${card.publicId.slice(0, 8).toUpperCase()}`, { size: 20, fill: INK.pale }),
      ...figures,
      write(60, 526, '赛事履历 · 最近三场', { size: 26, bold: true }),
      ...(results.length > 0 ? results : [unwritten]),
    ],
  });
}
