import { NetworkError } from '@/lib/http/send';
import { DEFAULT_LOCATION } from '@/lib/location/rules';
import { useLocationStore } from '@/lib/location/store';

import { buildSystemPrompt } from './prompt';
import { normTime, resolveCity, resolveDate, resolveSport } from './resolvers';
import { cleanText, failureText, isPassing, trimTurns } from './rules';
import type { AgentMessage } from './types';

const SATURDAY = new Date(2026, 11, 26, 23, 30);

test.each([
  ['今晚', '2026-12-26'],
  ['明早', '2026-12-27'],
  ['后天', '2026-12-28'],
  ['大后天', '2026-12-29'],
  ['周末', '2026-12-26'],
  ['周六', '2027-01-02'],
  ['星期天', '2026-12-27'],
  ['下周一', '2026-12-28'],
  ['这周', undefined],
  ['2026-02-30', '2026-02-30'],
])('on a Saturday, %s is %s', (words, day) => expect(resolveDate(words, SATURDAY)).toBe(day));

test.each([
  ['9:30', '09:30'],
  ['晚上8:00', '20:00'],
  ['下午3:30', '15:30'],
  ['晚上19:00', '19:00'],
  ['晚上8点', '18:00'],
  ['傍晚', '17:00'],
  ['早上', '08:00'],
  ['8点', undefined],
])('%s is at %s', (words, clock) => expect(normTime(words)).toBe(clock));

test('a sport is the first that fits, and another city comes without the position', () => {
  expect(['球', '羽毛', '打篮球', '', '冰壶'].map(resolveSport)).toEqual([1, 2, 3, undefined, undefined]);
  useLocationStore.setState({ ...DEFAULT_LOCATION, district: '朝阳区', lat: 39.9, lon: 116.4 });
  const here = { cityCode: '110000', lat: 39.9, lon: 116.4 };
  expect(['上海', '北京', '火星'].map(resolveCity)).toEqual([
    { cityCode: '310000', lat: 0, lon: 0 },
    here,
    here,
  ]);
  expect(buildSystemPrompt(SATURDAY)).toMatch(/2026-12-26（周六）.*北京市。\n.*北京市 朝阳区。/);
});

test.each([
  ['## 计划\n**热身** 十分钟  \n\n---\n\n完', '计划\n热身 十分钟\n\n完'],
  ['他夺冠了 [[1]](https://a.cn)，见[官网](https://b.cn)', '他夺冠了，见官网'],
  ['2*3，[备注](内部)', '2*3，[备注](内部)'],
])('%j is shown as %j', (written, shown) => expect(cleanText(written)).toBe(shown));

test.each([
  [[4, 4, 22], 22],
  [[4, 4, 20], 24],
  [[2, 30], 30],
])('turns of %j messages are trimmed to %i', (lengths, kept) => {
  const history = lengths.flatMap((length) =>
    Array.from({ length }, (_, n): AgentMessage => ({ role: n ? 'tool' : 'user', content: '' })),
  );
  expect(trimTurns(history)).toEqual(history.slice(-kept));
});

test.each([
  [new NetworkError(), true, '网络好像断了'],
  [new Error('Request Timeout'), true, '超时了'],
  [new Error('AI 服务错误 (503)'), true, '没答上来'],
  [new Error('AI 服务错误 (429)'), false, '没答上来'],
])('%s is passing: %s, and reads "%s"', (error, passing, words) => {
  expect([isPassing(error), failureText(error)]).toEqual([passing, expect.stringContaining(words)]);
});
