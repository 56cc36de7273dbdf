import { boardLine } from './levels';
import { surveyProgress } from './survey';

const NOBODY = { memberId: 1, rank: 1, name: '', isMe: false, level: '', points: 0, played: 0, winRate: 0 };
const ROW = { ...NOBODY, gain: 0, matches: 0, wins: 0, lessons: 0, hours: 0 };

test.each([
  ['overall', { points: 1200, played: 1200 }, '未定级 · 积分 1200 · 1,200 场 · 胜率 0%'],
  ['improve', { level: '3.0', gain: 0.5 }, '3.0 · 本月 +0.5'],
  ['improve', { level: '3.0', gain: -0.5 }, '3.0 · 本月 -0.5'],
  ['improve', {}, '未定级 · 本月 0'],
] as const)('the %s board writes %j as "%s"', (kind, figures, line) => {
  expect(boardLine(kind, { ...ROW, ...figures })).toBe(line);
});

test.each([
  [[], false, '已答 0/0 · 当前 0 分'],
  [[2, -1, 0], false, '已答 2/3 · 当前 2 分'],
  [[0, 1, 2], true, '已答 3/3 · 当前 3 分'],
])('the answers %j are complete: %s', (answers, complete, line) => {
  expect(surveyProgress(answers)).toEqual({ complete, line });
});
