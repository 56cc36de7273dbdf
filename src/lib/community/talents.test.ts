import { fakeServer, platformReply } from '@/testing/fakeServer';

import { listTalents } from './talentApi';
import { findTalents } from './talents';

async function talentsFrom(items: object[]) {
  fakeServer({ '/v1/platform/community/talents': () => platformReply({ items }) });
  return listTalents();
}

test('a talent is read by either name of its fields, and borrows no id', async () => {
  const talents = await talentsFrom([
    { talent_id: '4', role_type: 'star', intro: '前职业球员' },
    { id: '0' },
    { id: 5, identity_type: 'influencer', role_type: 'star', identity_label: '' },
    { nickname: '阿岚' },
  ]);
  expect(talents).toMatchObject([
    { id: 4, identityLabel: '认证明星', detailedIntro: '前职业球员' },
    { id: 5, identityType: 'talent', identityLabel: '' },
    { id: 0, name: '阿岚' },
  ]);
});

test('talents are found by city and word, the most popular first and equals in their order', async () => {
  const talents = await talentsFrom([
    { id: 1, city_code: '310000', follower_count: 5, detailed_intro: '网球' },
    { id: 2, city_code: '310100', like_count: 5, sports: ['网球'] },
    { id: 3, city_code: '110100', follower_count: 3, like_count: 3 },
  ]);
  const ids = (city: string, keyword: string) => findTalents(talents, city, keyword).map(({ id }) => id);
  expect([ids('all', ''), ids('310100', ''), ids('all', ' 网球 ')]).toEqual([[3, 1, 2], [2], [2]]);
});
