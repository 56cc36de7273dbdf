import assert from 'node:assert/strict';
import { test } from 'node:test';

import { momentOf, moveClock, now, today } from '../../core/clock.ts';
import { connect } from '../../testing/connect.ts';
import { answerTo } from './answers.ts';

const callAfter = (...said: string[]) => answerTo(said.map((content) => ({ role: 'user', content }))).call;
const setHour = (hour: number) => moveClock(momentOf(today(1), hour * 60) - now());

const sport = '网球';

test('the words choose the function and its arguments, and later words amend them', () => {
  setHour(15);
  // prettier-ignore
  const cases: [string[], string?, object?][] = [
    [['帮我订今晚的网球场'], 'recommend_venues', { sport, date: '今晚', time_start: '晚上' }],
    [['周六下午三点到5点半，朝阳公园附近的网球场'], 'recommend_venues', { sport, near: '朝阳公园', date: '周六', time_start: '15:00', time_end: '17:30' }],
    [['附近有什么网球局可以加入'], 'find_group_plays', { sport }],
    [['周末想打网球，帮我组个局'], 'create_group_play', { sport, date: '周末' }],
    [['在上海找个网球女教练，600以内'], 'recommend_coaches', { sport, city: '上海', gender: '女', price_max: 600 }],
    [['帮我查一下江屿教练有什么课'], 'recommend_courses', { keyword: '江屿' }],
    [['有没有发球的视频'], 'find_videos', { keyword: '发球', video_only: true }],
    [['帮我订个场', '网球', '那明天呢'], 'recommend_venues', { sport, date: '明天' }],
    [['帮我订个场']],
    [['帮我找个网球教练', '写一首诗']],
  ];
  for (const [said, name, args] of cases)
    assert.deepEqual(callAfter(...said), name && { name, args }, said.join());

  setHour(23);
  assert.equal(callAfter('帮我订今晚的网球场')?.args.date, '明天');
});

test('the map finds a place near a position or in a city, and nowhere else', async () => {
  const ask = connect();
  const nearby = async (boundary: string) =>
    (
      await ask<{ data: { title: string }[] }>(
        `GET /v1/platform/map/search?keyword=鸟巢&boundary=${boundary}`,
      )
    ).data;
  assert.equal((await nearby('nearby(39.9,116.4,30000)'))[0]?.title, '国家体育场（鸟巢）');
  assert.deepEqual(await nearby('nearby(31.2,121.4,30000)'), []);
  assert.deepEqual(await ask('GET /v1/platform/map/geocode?address=上海市静安寺'), {
    result: { location: { lat: 31.224, lng: 121.445 } },
  });
  await assert.rejects(ask('GET /v1/platform/map/geocode?address=北京市静安寺'));
});
