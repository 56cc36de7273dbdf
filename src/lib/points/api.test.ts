import { fakeServer, gatewayError, platformReply } from '@/testing/fakeServer';

import { getSignInfo, getStorePoints, listIntegralHistory } from './api';

const SHOP = '/v1/platform/other/shop';

test('the sign-in window holds seven days, across the end of a month too', async () => {
  const sent = fakeServer({});
  await getSignInfo(1, new Date(2024, 2, 1, 0, 30));
  expect(sent[0]?.body).toEqual({ stadium_id: 1, date: ['2024-02-24', '2024-03-01'] });
});

test('the type of a change decides its sign, and an entry without an id is dropped', async () => {
  const list = [
    { store_integral_history_id: 1, change_type: 2, integral_change: 5 },
    { store_integral_history_id: 2, change_type: 1, integral_change: -5 },
    { store_integral_history_id: 3, change_type: 0, integral_change: -5 },
    { change_type: 1, integral_change: 9 },
  ];
  fakeServer({ [`${SHOP}/change_history/list`]: () => platformReply({ list }) });
  expect((await listIntegralHistory(1)).map(({ change }) => change)).toEqual([-5, 5, -5]);
});

test('the parts of a store that fail leave the others standing', async () => {
  fakeServer({
    '/v1/platform/member/info': () => platformReply({ integral: '120' }),
    [`${SHOP}/sign/list`]: () => gatewayError(),
    [`${SHOP}/change_history/list`]: () => gatewayError(),
    [`${SHOP}/config/get`]: () => gatewayError(),
  });
  expect(await getStorePoints(1, new Date())).toEqual({
    points: 120,
    signInfo: null,
    history: null,
    signEnabled: true,
  });
});
