/*
 * Builds one still picture of a Chinese payroll receipt: a red heading, rows of label and value,
 * and an oval stamp over the lower right.
 */
import { PAYROLL_RECEIPT } from '../../backend/core/pictures.ts';
import { rect, tag, type Attributes, type Picture } from './svg.ts';

const RED = '#a8332b';

// It stands for every seeded payout, and so names no person, day or amount.
const ROWS = [
  ['业务类型', '批量代发工资'],
  ['付款账户', '**** **** **** 6208'],
  ['币种', '人民币'],
  ['交易渠道', '企业网上银行'],
  ['收款明细', '见代发清单'],
  ['处理结果', '全部入账成功'],
] as const;

/**
 * `look` is spread last, so it can override the size of 22.
 */
const words = (text: string, x: number, y: number, look: Attributes) =>
  tag('text', { x, y, 'font-family': 'Noto Sans CJK SC, sans-serif', 'font-size': 22, ...look }, text);

const row = ([label, value]: (typeof ROWS)[number], y: number) =>
  words(label, 48, y, { fill: '#777777' }) +
  words(value, 552, y, { 'text-anchor': 'end' }) +
  rect(48, y + 24, 504, 1, '#e4e1da');

/**
 * Rows start at 190 and are 64 apart, so the sixth sits at 510 with its line at 534, clear of the
 * stamp's top at 566.
 */
export const bankReceipt: Picture = {
  file: `backend${PAYROLL_RECEIPT}`,
  width: 600,
  height: 700,
  body: [
    rect(0, 0, 600, 700, '#fbf9f4'),
    rect(0, 0, 600, 116, RED),
    words('代发业务电子回单', 300, 72, { 'text-anchor': 'middle', 'font-size': 34, fill: '#ffffff' }),
    ...ROWS.map((one, index) => row(one, 190 + index * 64)),
    tag('ellipse', { cx: 444, cy: 614, rx: 104, ry: 48, fill: 'none', stroke: RED, 'stroke-width': 3 }),
    words('电子回单专用章', 444, 622, { 'text-anchor': 'middle', fill: RED }),
  ].join(''),
};
