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
    [['后天晚上七点，我自己组个羽毛球局'], 'create_group_play', { sport: '羽毛球', date: '后天', time_start: '19:00' }],
    [['在上海找个网球女教练，600以内'], 'recommend_coaches', { sport, city: '上海', gender: '女', price_max: 600 }],
    [['帮我查一下江屿教练有什么课'], 'recommend_courses', { keyword: '江屿' }],
    [['有没有发球的视频'], 'find_videos', { keyword: '发球', video_only: true }],
    [['帮我订个场', '网球', '那明天呢'], 'recommend_venues', { sport, date: '明天' }],
    [['明晚八点到十点望京附近的网球场', '那上海呢', '七点呢'], 'recommend_venues', { sport, city: '上海', date: '明晚', time_start: '19:00' }],
    [['今晚二十点想在国贸打乒乓'], 'recommend_venues', { sport: '乒乓球', near: '国贸', date: '今晚', time_start: '20:00' }],
    [[`${Number(today(3).slice(8))}号订晨光中关村店`], 'recommend_venues', { keyword: '中关村店', date: today(3) }],
    [['孩子想学网球'], 'recommend_courses', { sport }],
    [['我是新手', '网球'], 'recommend_courses', { sport, keyword: '入门' }],
    [['明天下午3点羽毛球场，工人体育场附近'], 'recommend_venues', { sport: '羽毛球', near: '工人体育场', date: '明天', time_start: '15:00' }],
    [['哪里可以打乒乓球'], 'recommend_venues', { sport: '乒乓球' }],
    [['有人一起打网球吗'], 'find_group_plays', { sport }],
    [['三缺一，找个人打网球'], 'find_group_plays', { sport }],
    [['今晚七点到九点网球'], 'recommend_venues', { sport, date: '今晚', time_start: '19:00', time_end: '21:00' }],
    [['我在望京，明天下午能打网球吗'], 'recommend_venues', { sport, near: '望京', date: '明天', time_start: '下午', time_end: '18:00' }],
    [['周末约球', '网球'], 'recommend_venues', { sport, date: '周末' }],
    [['明天八点的网球场', '晚上的'], 'recommend_venues', { sport, date: '明天', time_start: '20:00' }],
    [['帮我订明晚的网球场', '朝阳公园店有吗'], 'recommend_venues', { sport, date: '明晚', time_start: '晚上', keyword: '朝阳公园店' }],
    [['网球比赛怎么报名']],
    [['明天的网球场', '再试一次'], 'recommend_venues', { sport, date: '明天' }],
    [['我想找人一起打网球', '周六下午的有吗'], 'find_group_plays', { sport, date: '周六', time_start: '下午', time_end: '18:00' }],
    [['后天下午三点订羽毛球场，望京那边'], 'recommend_venues', { sport: '羽毛球', near: '望京', date: '后天', time_start: '15:00' }],
    [['订网球场', '我要取消订单']],
    [['能不能帮我把明天的网球场退了']],
    [['小孩打网球几岁开始好']],
    [['订网球场', '今天有什么新闻吗']],
    [['帮我订个场']],
    [['明天晚上7点到9点羽毛球', '再晚一个小时'], 'recommend_venues', { sport: '羽毛球', date: '明天', time_start: '20:00', time_end: '22:00' }],
    [['明晚八点网球', '到十点'], 'recommend_venues', { sport, date: '明晚', time_start: '20:00', time_end: '22:00' }],
    [['后天上午十点 望京 羽毛球 两小时'], 'recommend_venues', { sport: '羽毛球', near: '望京', date: '后天', time_start: '10:00', time_end: '12:00' }],
    [['我在杭州出差，明晚想打羽毛球'], 'recommend_venues', { sport: '羽毛球', city: '杭州', date: '明晚', time_start: '晚上' }],
    [['帮我订明天晚上八点朝阳公园店的2号场'], 'recommend_venues', { keyword: '朝阳公园店', date: '明天', time_start: '20:00' }],
    [['我想预约明天9点到11点', '不是网球，是羽毛球'], 'recommend_venues', { sport: '羽毛球', date: '明天', time_start: '9:00', time_end: '11:00' }],
    [['给我订个场', '随便'], 'recommend_venues', { sport }],
    [['国贸的网球场', '远一点也行'], 'recommend_venues', { sport }],
    [['朝阳有羽毛球馆吗', '海淀呢'], 'recommend_venues', { sport: '羽毛球', near: '海淀' }],
    [['江屿明天下午有空吗'], 'recommend_coaches', { keyword: '江屿' }],
    [['帮我约江屿明天下午三点的课'], 'recommend_courses', { keyword: '江屿', date: '明天', time_start: '15:00' }],
    [['我想约周子航打球']],
    [['帮我约个网球教练', '正手教得好的'], 'recommend_coaches', { sport, style_tags: ['正手'] }],
    [['我女朋友零基础，想找个网球女教练'], 'recommend_coaches', { sport, gender: '女' }],
    [['我要带两个小孩学游泳'], 'recommend_courses', { sport: '游泳' }],
    [['明天下午', '打网球'], 'recommend_venues', { sport, date: '明天', time_start: '下午', time_end: '18:00' }],
    [['这周末', '网球双打局有吗'], 'find_group_plays', { sport, date: '周末' }],
    [['后天羽毛球 8-10点'], 'recommend_venues', { sport: '羽毛球', date: '后天', time_start: '8:00', time_end: '10:00' }],
    [['上海徐汇明天的网球场', '那浦东呢'], 'recommend_venues', { sport, city: '上海', near: '浦东', date: '明天' }],
    [['多大的孩子可以学网球']],
    [['昨天的网球场']],
    [['2月30号网球场']],
    [['帮我找个网球教练', '写一首诗']],
  ];
  for (const [said, name, args] of cases) {
    assert.deepEqual(callAfter(...said), name && { name, args }, said.join());
  }

  setHour(23);
  assert.equal(callAfter('帮我订今晚的网球场')?.args.date, '明天');
});

test('the answer is drawn from what the function found', () => {
  // prettier-ignore
  const cases: [asked: string, result: string, answer: RegExp][] = [
    ['有网球局吗', '找到 2 个可加入的球局，前几个：早场(缺0人)、夜场(缺2人)', /先看看「夜场」/],
    ['有网球局吗', '找到 1 个可加入的球局，前几个：早场(缺0人)', /满员/],
    ['孩子想学网球', '找到 2 节课，前几节：成人班(¥220.00)、少儿班(¥180.00)', /先看看「少儿班」/],
    ['我想学网球', '找到 2 节课，前几节：少儿班(¥180.00)、成人班(¥220.00)', /先看看「成人班」/],
    ['哪家网球馆最便宜', '找到 2 个场地，前几个：一号馆(¥160.00起)、二号馆(¥60.00起)', /「二号馆」最实惠，¥60起/],
    ['零基础想学游泳', '没有找到和「入门」相关的课程', /看看其他的课/],
    ['江屿教练有什么课', '没有找到和「江屿」相关的课程', /按小时约/],
    ['江屿教练怎么样', '没有找到和「江屿」相关的教练', /班课/],
    ['某某馆还有场吗', '没有找到和「某某馆」相关的场地', /没查到/],
    ['周日的网球场', '找到 2 个场地，前几个：一号馆。⚠️ 这个日期还没开放预订，最多能提前 7 天', /7 天内/],
  ];
  for (const [asked, result, answer] of cases) {
    const messages = [
      { role: 'user', content: asked },
      { role: 'tool', content: result },
    ];
    assert.match(answerTo(messages).text, answer);
  }

  const found = [
    { role: 'user', content: '帮我订明晚的网球场' },
    {
      role: 'tool',
      content: '找到 2 个场地，前几个：一号馆(¥160起)、二号馆(¥60起)（点卡片可直接选好时段下单）',
    },
  ];
  // prettier-ignore
  const followUps: [string, RegExp][] = [['就订第二家吧', /「二号馆」/], ['多少钱一小时', /「二号馆」最实惠，¥60/], ['太晚了，早一点', /几点/], ['不要了', /随时找我/]];
  for (const [content, answer] of followUps) {
    assert.match(answerTo([...found, { role: 'user', content }]).text, answer);
  }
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
