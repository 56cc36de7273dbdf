/*
 * Checks the coach's tiles, the choice of feedback lists and the preview of open seats. Workbench
 * replies go through the real parser, so missing parts are tested as the screens would meet them.
 */
import { parseCoachWorkbenchReport } from '@/lib/work/coaching/workbench';

import { agendaDayText, coachFigures, feedbackLists, openSeatPreview } from './rules';

/**
 * Months count from 0, so this is 3 May 2024. Ten minutes before midnight, counting days by
 * elapsed hours would go wrong.
 */
const NOW = new Date(2024, 4, 3, 23, 50);

const read = (workbench: object) => parseCoachWorkbenchReport({ workbench }).workbench;

test('the tiles add the work of earlier days, and know nothing of a part that is missing', () => {
  // Fewer unsigned in total than today (2 against 5) must give a history of 0, not -3.
  const { tasks, today } = read({
    tasks: { unsigned: 2, overdueTrials: 1, growth: 3 },
    today: { unsigned: 5, trials: 2 },
  });
  expect(coachFigures(tasks, today)).toMatchObject({
    rollCall: { value: 2, hint: '今日 5 · 历史 0' },
    trials: { value: 3, hint: '今日 2 · 逾期未完成 1' },
    feedback: { value: 3, hint: '课程 3 · 体验 0（含历史）' },
  });
  expect(Object.values(coachFigures(read({}).tasks, today)).map(({ value }) => value ?? null)).toEqual([
    null,
    null,
    null,
    null,
  ]);
});

test.each([
  [0, 0, ['课程反馈（0）']],
  [0, 2, ['体验反馈（2）']],
  [1, 2, ['课程反馈（1）', '体验反馈（2）']],
])('%d lessons and %d trials to write about lead to %j', (growth, feedback, lists) => {
  expect(feedbackLists(read({ tasks: { growth, feedback } }).tasks).map(({ text }) => text)).toEqual(lists);
});

test('the preview runs from tomorrow for three days', () => {
  // Today, the 3rd, and the 7th fall outside the window, leaving 4 + 6 = 10 seats.
  const openSeatLessons = [3, 4, 6, 7].map((day) => ({ date: `2024-05-0${day}`, open: day }));
  const { lessons, seats } = openSeatPreview(read({ today: { openSeatLessons } }).today, NOW);
  expect([lessons.map(({ date }) => agendaDayText(date, NOW)), seats]).toEqual([
    ['5月4日 周六 · 明天', '5月6日 周一'],
    10,
  ]);
});
