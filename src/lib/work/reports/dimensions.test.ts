import { defaultDim, reportDims } from './dimensions';

test.each([
  ['card', 'store', 'advisor coach day month', 'advisor'],
  ['card', 'coach', 'stadium advisor coach day month', 'stadium'],
  ['coach', 'coach', 'stadium course', 'stadium'],
  ['advisor', 'sales', 'stadium day', 'stadium'],
  ['edu', 'store', 'course payment paymentStadium day month coach advisor', 'course'],
  ['space', 'store', 'course payment paymentStadium day month advisor', 'day'],
  ['pending', 'hq', 'sellerPayment paymentStadium consumeStadium advisor', 'sellerPayment'],
] as const)('the %s report on the %s portal', (kind, portal, keys, first) => {
  expect(reportDims(kind, portal).map(({ key }) => key)).toEqual(keys.split(' '));
  expect(defaultDim(kind, portal)).toBe(first);
});
