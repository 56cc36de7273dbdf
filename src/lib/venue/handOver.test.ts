import { takeHandoff } from '@/lib/navigation/handoff';

import { handOverVenue } from './handOver';
import { parseAvailableSpaceVenue, parseStadiumDetail, parseVenue } from './parse';
import { venueFace } from './rules';

test.each([
  ['its sport', parseVenue, 10_000],
  ['its free hours', parseAvailableSpaceVenue, 16_000],
])('the page of a venue that was found by %s tells from what price one plays', (_, parse, price) => {
  handOverVenue(parse({ stadium_id: 1, min_price: 10_000 }));
  const detail = parseStadiumDetail({ min_price: 16_000 }, 1);
  expect(venueFace(detail, takeHandoff('venue:1')).minPrice).toBe(price);
});
