/*
 * Feeds raw reports through row reading, sorting, totalling and formatting in one go, so each
 * expected string pins labels, order, units and the total line together. Further cases check the
 * text of a single lesson, weekdays and ranking values.
 */
import { coachLessonLine, lessonStatList, lessonStatRows, weekdayText } from './lessonStats';
import { rankingValueText } from './ranking';
import { parseTaughtLesson } from './workbench';

/**
 * The empty entry becomes the row 未分配 with zero figures, and the first one is named through
 * `coachName`.
 */
const byCoach = [
  { coachName: '甲', sessions: 1, attendanceRate: 50, durationMin: 100, revenue: 4000, attendees: 1 },
  {},
  { name: '乙', sessions: 2, attendanceRate: 80, durationMin: 90, revenue: 6000, attendees: 2 },
];

function linesOf(report: object, tab: string) {
  const { rows, total } = lessonStatRows(report, 'coach');
  return lessonStatList(rows, tab, total)
    .map(({ label, value }) => `${label} ${value}`)
    .join(', ');
}

// The zero row has no sessions, so the rate total is (50 + 80) / 2 = 65. The price total is 10,000
// cents over 3 attendees, 33.33.
test.each([
  ['guest_rate', '乙 80%, 甲 50%, 未分配 0%, 总计 65%'],
  ['duration', '甲 1.67小时, 乙 1.5小时, 未分配 0小时, 总计 3.17小时'],
  ['amount', '甲 40.00元, 未分配 0.00元, 乙 60.00元, 总计 100.00元'],
  ['price', '甲 0.00元, 未分配 0.00元, 乙 0.00元, 总计 33.33元'],
])('the tab %s lists %s', (tab, lines) => expect(linesOf({ byCoach }, tab)).toBe(lines));

// An empty older list still wins over `byCoach` and shows nothing. The last case has no older
// `byCoach`, so the newer one is read.
test.each([
  [{ byCoach: [] }, ''],
  [{ byCoach: [{ name: '丙', sessions: 4 }] }, '丙 4, 总计 4'],
  [{ byCoach: [{ name: '丙', sessions: 4 }], totals: { byCoach: { sessions: 9 } } }, '丙 4, 总计 9'],
  [{ byCourse: [] }, '乙 2, 甲 1, 未分配 0, 总计 3'],
])('with the older form %j the list is "%s"', (legacy, lines) =>
  expect(linesOf({ byCoach, legacy }, 'count')).toBe(lines),
);

test('a lesson is told by its day and one line', () => {
  const lesson = {
    date: '2024-03-15',
    startMin: 540,
    endMin: 630,
    courseName: '入门班',
    hours: 1.5,
    revenue: 12_000,
  };
  expect(coachLessonLine(parseTaughtLesson(lesson))).toEqual({
    day: '03-15 周五',
    meta: '09:00-10:30 · 入门班 · 1.5 小时 · 课消 ¥120.00',
  });
  expect(['2024-02-29 23:00', '2024-13-01', '29/02/2024'].map(weekdayText)).toEqual(['周四', '', '']);
});

test.each([
  ['fullRate', 92.5, '92.5%'],
  ['rating', 4.8, '4.8 星'],
  ['netSales', 123_456, '¥1,234.56'],
  ['sessions', 0, '0'],
  ['revenue', null, '—'],
])('the appraisal shows %s of %s as %s', (key, value, text) =>
  expect(rankingValueText({ key, value })).toBe(text),
);
