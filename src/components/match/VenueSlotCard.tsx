/*
 * Draws a venue with free slots as a store head, its first slot put forward and the rest in a fold
 * below. A press on any of the three goes through `open`, which reports the click, hands the venue
 * over and pushes the court grid.
 */
import { router } from 'expo-router';

import { Card } from '@/components/ui';
import { distanceText } from '@/lib/format/display';
import { yuan } from '@/lib/format/money';
import { joined } from '@/lib/format/text';
import { haversineKm } from '@/lib/location/coordinates';
import { courtGridHref, slotHours, slotRows } from '@/lib/match/cards';
import { handOverVenue } from '@/lib/venue/handOver';
import { StadiumEvent, trackStadium } from '@/lib/venue/trackApi';
import type { AvailableSlot, AvailableSpaceVenue } from '@/lib/venue/types';

import { Featured } from './Featured';
import { StoreHead } from './StoreHead';
import { Fold } from './Fold';

interface VenueSlotCardProps {
  v: AvailableSpaceVenue;
  today: Date;
  userLat?: number;
  userLon?: number;
}

export function VenueSlotCard({ v, today, userLat = 0, userLon = 0 }: VenueSlotCardProps) {
  // The order of `availableSlots` decides which slot is put forward. With 5 slots, one is featured
  // and 4 go to the fold, while the summary still counts 5.
  const [first, ...others] = v.availableSlots;
  if (!first) return null;

  const { date } = first;
  // Without a slot, as from the head, only the first slot's date goes to the grid. The head has to
  // call this through an arrow function, or the press event would arrive as `slot`.
  function open(slot?: AvailableSlot) {
    const choice = slot && { date: slot.date, pre: slotHours(slot), preSpace: String(slot.spaceId) };
    trackStadium(v.stadiumId, StadiumEvent.Click);
    handOverVenue(v);
    router.push(courtGridHref(v, choice ?? { date }));
  }

  // The fold's index is looked up in `others`, so its rows must keep that order. The key gives the
  // fold fresh state when the card is reused for another stadium.
  return (
    <Card role="article" aria-label={v.name}>
      <StoreHead
        club={v}
        name={v.name}
        sport={v.sportType}
        summary={joined([
          v.availableSpaceCount > 0 && `${v.availableSpaceCount} 片场地可订`,
          `${v.availableSlots.length} 个时段`,
        ])}
        distance={distanceText(haversineKm(userLat, userLon, v.lat, v.lon))}
        more="查看更多"
        onPress={() => open()}
      />
      <Featured
        session={first}
        today={today}
        title={first.spaceName || '可订场地'}
        price={yuan(first.price)}
        onPress={() => open(first)}
      />
      <Fold
        key={v.stadiumId}
        rows={slotRows(others, today)}
        unit="个时段"
        onOpen={(index) => open(others[index])}
      />
    </Card>
  );
}
