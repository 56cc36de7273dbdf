import { NetworkError } from '@/lib/http/refusal';
import { TimeLimitError } from '@/lib/http/timeLimit';
import { DEFAULT_LOCATION } from '@/lib/location/rules';
import { useLocationStore } from '@/lib/location/store';
import { fakeServer, jsonReply } from '@/testing/fakeServer';

import { buildSystemPrompt } from './prompt';
import { normTime, resolveCity, resolveDate, resolveSport } from './resolvers';
import { isAlike } from './names';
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
  ['2027/1/2', '2027-01-02'],
  ['12月30日 周三', '2026-12-30'],
  ['12-25', '2026-12-25'],
  ['2号', '2027-01-02'],
  ['2月30日', undefined],
])('on a Saturday, %s is %s', (words, day) => expect(resolveDate(words, SATURDAY)).toBe(day));

test.each([
  ['9:30', '09:30'],
  ['晚上8:00', '20:00'],
  ['下午3:30', '15:30'],
  ['晚上19:00', '19:00'],
  ['20：00', '20:00'],
  ['晚上8点', '20:00'],
  ['20点半', '20:30'],
  ['19', '19:00'],
  ['中午1:30', '13:30'],
  ['中午11点', '11:00'],
  ['晚上12点', '24:00'],
  ['7:00 PM', '19:00'],
  ['傍晚', '17:00'],
  ['早上', '08:00'],
  ['晚上八点', undefined],
])('%s is at %s', (words, clock) => expect(normTime(words)).toBe(clock));

test.each([
  ['橡树庄园', '后沙峪橡树网球庄园', true],
  ['沈依诺', '沈一诺', true],
  ['晨光望京', '晨光羽毛球馆（望京店）', true],
  ['望京晨光', '晨光羽毛球馆（望京店）', false],
  ['马小', '马骁', false],
])('%s may stand for %s: %s', (words, name, may) => expect(isAlike(words, name)).toBe(may));

test('a sport is the first that fits', () =>
  expect(['球', '羽毛', '打篮球', '', '冰壶'].map(resolveSport)).toEqual([1, 2, 3, undefined, undefined]));

test('a city is known by its name or its pinyin, and another one comes without the position', async () => {
  const city = (id: string, fullname: string, ...pinyin: string[]) => ({ id, fullname, pinyin });
  fakeServer({
    '/ws/district/v1/list': () =>
      jsonReply({
        status: 0,
        result: [
          [{ id: '540000', name: '西藏', cidx: [0, 1] }],
          [city('540100', '拉萨市', 'la', 'sa'), city('310000', '上海市', 'shang', 'hai')],
        ],
      }),
  });
  useLocationStore.setState({ ...DEFAULT_LOCATION, district: '朝阳区', lat: 39.9, lon: 116.4 });
  const here = { cityName: '北京市', cityCode: '110000', lat: 39.9, lon: 116.4 };
  const shanghai = { cityName: '上海市', cityCode: '310000', lat: 0, lon: 0 };
  expect(await Promise.all(['', '北京', '上海', 'Shanghai', '西藏拉萨', '火星'].map(resolveCity))).toEqual([
    here,
    here,
    shanghai,
    shanghai,
    { cityName: '拉萨市', cityCode: '540100', lat: 0, lon: 0 },
    undefined,
  ]);
});

test('the prompt tells the time, the place and the dates of two weeks', () => {
  useLocationStore.setState({ ...DEFAULT_LOCATION, district: '朝阳区' });
  expect(buildSystemPrompt(SATURDAY)).toMatch(
    /2026-12-26（周六），现在 23:30，.*北京市。\n.*北京市 朝阳区（没有定位，查不出远近）。.*\n本周 周六 2026-12-26 周日 2026-12-27\n下周 周一 2026-12-28 .*周日 2027-01-03\n再下周 .*周五 2027-01-08\n\n/,
  );
});

test.each([
  ['## 计划\n**热身** 十分钟  \n\n---\n\n完', '计划\n热身 十分钟\n\n完'],
  ['他夺冠了 [[1]](https://a.cn)，见[官网](https://b.cn)', '他夺冠了，见官网'],
  ['2*3，[备注](内部)', '2*3，[备注](内部)'],
  ['先**', '先'],
  ['先**热身*', '先热身'],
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
  [new TimeLimitError(), false, '超时了'],
  [new Error('AI 服务错误 (503)'), true, '没答上来'],
  [new Error('AI 服务错误 (429)'), false, '没答上来'],
])('%s is passing: %s, and reads "%s"', (error, passing, words) => {
  expect([isPassing(error), failureText(error)]).toEqual([passing, expect.stringContaining(words)]);
});
