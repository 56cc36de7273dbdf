import { fakeServer, platformReply } from '@/testing/fakeServer';

import { searchCommunityMembers } from './memberApi';
import { memberRole, parseMemberProfile } from './memberParse';

test.each([
  [{ identity_type: 'star' }, 'talent', '认证达人'],
  [{ identity_type: 'talent', is_certified_coach: 1, identity_label: '青训主管' }, 'coach', '青训主管'],
  [{ role_type: 'caddie' }, 'caddie', '认证球童'],
  [{ identity_type: 'creator', identity_label: '博主' }, 'user', ''],
  [{ identity_label: '装备达人' }, 'user', '装备达人'],
])('the role of %j', (member, type, label) => expect(memberRole(member)).toEqual({ type, label }));

test('a profile takes its block and its sports from beside the member', () => {
  const sports = [{ sport_name: '网球', level: '3.5' }, { level: 2 }];
  expect(parseMemberProfile({ member: { nickname: 7 }, blocked: 1, sports }, 42)).toMatchObject({
    memberId: 42,
    nickname: '7',
    blocked: true,
    sports: [{ name: '网球', level: 3.5 }],
  });
});

test('a search needs a word, and a full page promises another even when a row is dropped', async () => {
  const items = Array.from({ length: 20 }, (_, id) => ({ id }));
  const sent = fakeServer({ '/v1/platform/community/members/search': () => platformReply({ items }) });
  expect(await searchCommunityMembers('  ')).toEqual({ members: [], hasMore: false });
  expect(sent).toEqual([]);
  const { members, hasMore } = await searchCommunityMembers('张');
  expect([members.length, hasMore]).toEqual([19, true]);
});
