/*
 * Runs efficiency replies and store selections through their rules and compares the resulting
 * words, bar widths and queries. Raw replies pass through parseEfficiencyReport before
 * efficiencyLines, so the defaults for missing fields are tested together with the wording. Store
 * selections go through three rules with the same stores and ids, which shows that query, label
 * and toggle agree.
 */
import { efficiencyBarWidth, efficiencyLines, efficiencyTone, parseEfficiencyReport } from './efficiency';
import {
  accessibleStadiums,
  defaultStadiumSelection,
  stadiumFilterQuery,
  stadiumSelectionLabel,
  toggleAllStadiums,
} from './stadiumSelection';

// The tone compares the unrounded rate but the bar rounds it, so 69.9 is still normal while its
// bar fills 70 percent.
test.each([
  [70, 'good', 70],
  [69.9, 'normal', 70],
  [40, 'normal', 40],
  [39.9, 'low', 40],
  [130, 'good', 100],
  [-5, 'low', 0],
  [null, 'normal', 0],
])('a rate of %s is %s and fills %i percent', (rate, tone, width) => {
  expect([efficiencyTone(rate), efficiencyBarWidth(rate)]).toEqual([tone, width]);
});

/**
 * Names stores by position: free(5, 9, 9) makes A 5, B 9 and C 9. There are letters for three
 * stores.
 */
const free = (...counts: number[]) => counts.map((vacancy, index) => ({ name: 'ABC'[index], vacancy }));

// prettier-ignore
test.each<[string, Record<string, object>, (string | undefined)[][]]>([
  ['nothing to count', { space: { total: 0, used: 3 }, course: { sessions: 0 } }, []],
  ['courts with one use', { space: { total: 9, used: 3, idle: 6, open: 6, pending: 3 } }, [['已用 3 段 · 闲置 6 段', '还能订 6 段', undefined]]],
  ['courts with two uses', { space: { total: 9, used: 5, idle: 2, expired: 2, booked: 1, pending: 2, course: 2, locked: 2 } },
    [['已用 5 段 · 闲置 2 段', '已过期没人订 2 段', '已用里：订场 3、课程 2', '另有锁场 2 段，不算使用也不算闲置', undefined]]],
  ['lessons in three stores', { course: { sessions: 4, quota: 30, enrolled: 7, vacancy: 23, upcomingSessions: 2, upcomingVacancy: 5, stadiums: free(5, 9, 9) } },
    [['开课 4 节 · 报名 7 / 30 人 · 空余 23', '还没上的 2 节还能招 5 人', '空位最多：B 9 人、C 9 人']]],
  ['no limit, and one store', { tournament: { sessions: 1, enrolled: 6, stadiums: free(3) }, play: { sessions: 1, quota: 4, enrolled: 4, upcomingSessions: 1, fullSessions: 1, stadiums: free(0, 0) } },
    [['开局 1 场 · 报名 4 / 4 人 · 空余 0', '还没开始的 1 场都报满了', '满员 1 场', undefined], ['比赛 1 场 · 报名 6 个签位（不限名额）', undefined]]],
])('the words for %s', (_, reply, words) => {
  const lines = efficiencyLines(parseEfficiencyReport(reply));
  // The store hint comes last in each row, so a trailing undefined in the table means that no hint
  // is expected.
  expect(lines.map(({ headline, notes, stadiumHint }) => [headline, ...notes, stadiumHint])).toEqual(words);
});

const STORES = ['甲', '乙', '丙'].map((name, index) => ({ id: index + 1, name }));

// Id 9 belongs to no store. [2, 9] therefore shrinks to store 2 alone, and [9] to an empty
// selection.
test.each([
  [[3, 2, 1], {}, '全部门店', []],
  [[2, 9], { stadiumId: 2 }, '乙', [1, 2, 3]],
  [[3, 1], { stadiumIds: [1, 3] }, '甲、丙', [1, 2, 3]],
  [[9], {}, '未选门店', [1, 2, 3]],
])('the selection %j', (ids, query, label, afterAll) => {
  const outcome = [stadiumFilterQuery, stadiumSelectionLabel, toggleAllStadiums].map((rule) =>
    rule(STORES, ids),
  );
  expect(outcome).toEqual([query, label, afterAll]);
});

test('an empty list of allowed stores allows none, and an unknown preference means all', () => {
  expect([accessibleStadiums(STORES, []), accessibleStadiums(STORES)]).toEqual([[], STORES]);
  expect(defaultStadiumSelection(STORES, 9)).toEqual([1, 2, 3]);
});
