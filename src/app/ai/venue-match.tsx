/*
 * Gathers what a user wants from a venue and turns it into a paged search. Three pieces of state
 * feed it: the picked place, the day and hours from useMatchTime, and the remaining choices from
 * useChoices. They are merged into one query on each render, and AIMatchFlow receives that query
 * twice, as the fetcher that loads pages and as the key that identifies the conditions. The budget
 * is the exception: it is not part of the query and is applied to the venues after a page arrives.
 */
import { useState } from 'react';

import { AIFilterHeader } from '@/components/match/AIFilterHeader';
import { AIMatchFlow } from '@/components/match/AIMatchFlow';
import { AITimeRange } from '@/components/match/AITimeRange';
import {
  AIChoiceChips,
  AIDateStrip,
  AIFormHead,
  AIHintPill,
  AIMatchPanel,
  AIMultiChoiceChips,
} from '@/components/match/formFields';
import { PlaceField } from '@/components/match/PlaceField';
import { VenueCard } from '@/components/match/VenueCard';
import { AppHeader } from '@/components/ui';
import { lastBookingDay } from '@/lib/booking/days';
import { localDay, monthDayText } from '@/lib/format/time';
import { useToday } from '@/lib/load/useNow';
import { hasPosition } from '@/lib/location/rules';
import { useArea } from '@/lib/location/store';
import type { PostLocation } from '@/lib/location/types';
import { labelOf, METER_DISTANCE_OPTIONS } from '@/lib/match/options';
import { searchAreaOf } from '@/lib/match/place';
import { useChoices } from '@/lib/match/useChoices';
import { useMatchTime } from '@/lib/match/useMatchTime';
import {
  AMENITY_OPTIONS,
  courtTypeOptions,
  fitsBudget,
  FLOOR_MATERIAL_OPTIONS,
  LIVE_EQUIPMENT_OPTIONS,
  NEW_VENUE_FORM,
  showFloorMaterial,
  shownWishes,
  smartDeviceOptions,
  VENUE_BUDGET_OPTIONS,
  VENUE_SORT_OPTIONS,
} from '@/lib/match/venueForm';
import { useScreenParams } from '@/lib/navigation/pane';
import { num } from '@/lib/read/fields';
import { sportName } from '@/lib/sports/catalogue';
import { searchAvailableSpaces } from '@/lib/venue/api';

export default function VenueMatchScreen() {
  const own = useArea();
  const [place, setPlace] = useState<PostLocation | null>(null);
  const today = useToday();
  const asked = useScreenParams();
  // The date handed over in the route goes in beside the starting hours. The result serves three
  // uses below: days and hours drive the two pickers, query goes into the search, and text goes
  // into the summary.
  const time = useMatchTime([18, 21], asked.date);
  // The sport must come after the spread, or the form's default would overwrite the one from the
  // route. A missing or zero sport parameter falls back to that default through the || operator.
  const { form, one, many } = useChoices({
    ...NEW_VENUE_FORM,
    sport: num(asked.sport) || NEW_VENUE_FORM.sport,
  });
  const { sport, sortBy, budget } = form;
  // The devices on offer depend on the sport, so the list is worked out again when the sport
  // changes. An empty list hides its row in the form.
  const devices = smartDeviceOptions(sport);
  // Needed for the empty result: if the chosen date lies after this day, the text names the last
  // day that can be booked instead of suggesting another date or time.
  const lastDay = lastBookingDay(today);

  const area = searchAreaOf(place, own);
  // Without a position there is nothing to measure the distance from.
  const distance = hasPosition(area) ? form.distance : 0;
  // The values of this object also make up conditionKey, so a field added here becomes part of the
  // key by itself. The later names win over equal names coming from the area or the time.
  const query = { ...area, ...time.query, sportTypeId: sport, distance, sortBy };

  // The budget filter can shorten a page, so hasMore is passed on as the search gave it. If 20
  // venues arrive and 3 fit the budget, the list gets 3 items and may still ask for the next page.
  // Working out the end from the number of items left would stop too early.
  async function fetchPage(page: number) {
    const { items, hasMore } = await searchAvailableSpaces({ ...query, ...shownWishes(form), page });
    return { items: items.filter(({ minPrice }) => fitsBudget(minPrice, budget)), hasMore };
  }

  // The summary shows the distance really used, which is 0 without a position, and not the one
  // still selected in the form. The budget is appended to conditionKey by hand because the query
  // lacks it.
  return (
    <AIMatchFlow
      header={<AppHeader title="AI 智能订场" subtitle="按条件匹配可订场地" back />}
      form={
        <>
          <AIFormHead>
            <AIFilterHeader note="定位优先推荐附近可订场地" sport={sport} onSport={one('sport').onChange} />
          </AIFormHead>
          <PlaceField
            place={place}
            placeholder="找场位置：默认当前定位，可指定地址/地标"
            onChange={setPlace}
          />
          <AIMatchPanel>
            <AIDateStrip label="日期" {...time.days} />
            <AITimeRange label="时段" {...time.hours} />
            <AIChoiceChips label="范围" options={METER_DISTANCE_OPTIONS} {...one('distance')} />
            <AIChoiceChips label="预算" options={VENUE_BUDGET_OPTIONS} {...one('budget')} />
            <AIChoiceChips label="排序" options={VENUE_SORT_OPTIONS} {...one('sortBy')} />
            <AIChoiceChips label="场地类型" options={courtTypeOptions(sport)} {...one('courtType')} />
            {showFloorMaterial(sport) && (
              <AIChoiceChips label="地面材质" options={FLOOR_MATERIAL_OPTIONS} {...one('floorMaterial')} />
            )}
            <AIMultiChoiceChips label="优先设施" options={AMENITY_OPTIONS} {...many('amenities')} />
            {devices.length > 0 && (
              <AIMultiChoiceChips label="智能设备" options={devices} {...many('smartDevices')} />
            )}
            <AIMultiChoiceChips
              label="直播设备"
              options={LIVE_EQUIPMENT_OPTIONS}
              {...many('liveEquipment')}
            />
          </AIMatchPanel>
        </>
      }
      matchingLabel="AI 正在为你找场地"
      summary={
        <AIHintPill
          text={`${sportName(sport) || '全部'} · ${time.text} · ${labelOf(METER_DISTANCE_OPTIONS, distance)}`}
        />
      }
      conditionKey={[...Object.values(query), budget].join('-')}
      fetcher={fetchPage}
      keyExtractor={(venue) => String(venue.stadiumId)}
      renderItem={(venue) => <VenueCard v={venue} today={today} />}
      emptyTitle="暂无匹配场地"
      emptyText={
        time.query.date > localDay(lastDay)
          ? `这一天还没开放预订，最晚能订到${monthDayText(lastDay)}`
          : '换个日期或时段再试试'
      }
    />
  );
}
