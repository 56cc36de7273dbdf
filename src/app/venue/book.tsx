/*
 * Lets a member pick a day and book a court, a lesson or a game at one venue. The address may
 * suggest a day, a tab and wishes for courts; the member's own choices then take over. The venue's
 * detail decides which tabs are offered, and only after that are courts read for the chosen day.
 * The grid and the checkout in the footer work from the same court day, and the checkout can ask
 * for it again when it is outdated.
 */
import { router } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { BookingDayStrip } from '@/components/booking/BookingDayStrip';
import { CourtCheckout } from '@/components/booking/CourtCheckout';
import { CourtGrid } from '@/components/booking/CourtGrid';
import { DayLessons, DayPlays } from '@/components/booking/DayLists';
import {
  AppHeader,
  colors,
  IconButton,
  LoadFace,
  readableColumn,
  Screen,
  spacing,
  TabRow,
} from '@/components/ui';
import { VenuePageButton } from '@/components/venue/VenuePageButton';
import { courtDayReader, type CourtDay } from '@/lib/booking/courtDay';
import { COURT_DAYS, initialDay, nextDays } from '@/lib/booking/days';
import { parseWishes } from '@/lib/booking/presets';
import { ALL_SERVICES, offeredTabs, openingTab } from '@/lib/booking/services';
import { useComingDay } from '@/lib/load/useComingDay';
import { useLoad } from '@/lib/load/useLoad';
import { useOpenedAt, useToday } from '@/lib/load/useNow';
import { usePerKey } from '@/lib/load/usePerKey';
import { takeHandoff } from '@/lib/navigation/handoff';
import type { RouteParams } from '@/lib/navigation/matchPaneRoute';
import { usePaneBack, useScreenParams } from '@/lib/navigation/pane';
import { num } from '@/lib/read/fields';
import { shareBooking } from '@/lib/share/shares';
import { getStadiumDetail } from '@/lib/venue/api';
import { offeredServices, venueFace, type ServiceTab } from '@/lib/venue/rules';

const NO_COURTS = { icon: 'grid-outline', title: '该日暂无可预订场地' } as const;

/**
 * A grid needs both directions: six columns without a single time still have no cell to book.
 */
const hasNoCells = ({ columns, times }: CourtDay) => columns.length === 0 || times.length === 0;

export default function VenueBookScreen() {
  // chosenDay is kept out of the key. Otherwise noting a picked day in the address would remount
  // the page and lose the chosen tab.
  const { chosenDay, ...params } = useScreenParams();
  // A new key for each address, which has its own day, tab and proposal.
  return <Booking key={JSON.stringify(params)} params={params} chosenDay={chosenDay} />;
}

function Booking({ params, chosenDay }: { params: Partial<RouteParams>; chosenDay?: string }) {
  const venueId = num(params.id);
  // Parsed on the first render only, so the same wishes object is used until a new address
  // remounts this.
  const [wishes] = useState(() => parseWishes(params));
  const days = nextDays(COURT_DAYS, useToday());
  // Counted from when the page was opened, unlike the strip's days, so the opening day does not
  // move when midnight passes.
  const firstDays = nextDays(COURT_DAYS, new Date(useOpenedAt()));
  const openingDay = initialDay(firstDays, params.date, params.dateIndex);
  const { inPane } = usePaneBack();
  // A day noted in the address is used only if it is among those first days; an old or unknown one
  // falls back to the opening day.
  const [day, setDay] = useComingDay(firstDays.find(({ date }) => date === chosenDay)?.date ?? openingDay);
  const [chosenTab, setChosenTab] = useState<ServiceTab | null>(null);

  const detail = useLoad(() => getStadiumDetail(venueId), [venueId], { enabled: venueId !== 0 });
  const venue = { id: venueId, name: venueFace(detail.data, takeHandoff(`venue:${venueId}`)).name };
  const offered = detail.data && offeredServices(detail.data);
  // When the detail fails, all services are offered instead of none, so the page stays usable.
  // While it loads, this has no value yet.
  const services = detail.error ? ALL_SERVICES : offered;
  // The member's choice comes first, then the tab suggested by the address and the services, and
  // courts as long as the services are unknown.
  const tab = chosenTab ?? (offered ? openingTab(offered, params.tab) : 'space');
  // Each venue and day gets its own reader, and the changed reader makes the load below run again.
  // The wishes go only with the day they were made for: the address's date, or the opening day if
  // it has none.
  const readCourts = usePerKey([venue.id, day], () =>
    courtDayReader(venue.id, day, day === (params.date || openingDay) ? wishes : null),
  );
  // Stays off until the services are known to include courts, so other tabs cause no court
  // requests.
  const courts = useLoad(readCourts, [readCourts], {
    enabled: tab === 'space' && Boolean(services?.includes('space')),
  });

  // The hours of an earlier order only make sense on its own day.
  const focus = !params.date || params.date === day ? wishes.focus : null;

  /** Notes it in the address, for a reload. */
  function chooseDay(picked: string) {
    setDay(picked);
    // In a pane the address is left alone, so the picked day lives only in the state.
    if (!inPane) router.setParams({ chosenDay: picked });
  }

  function share() {
    // An empty cover also falls through to the first image.
    const coverUrl = detail.data?.coverImage || detail.data?.images[0];
    shareBooking({ stadiumId: venue.id, name: venue.name, tab, coverUrl });
  }

  const header = (
    <View style={styles.header}>
      <AppHeader
        back
        borderless
        title={venue.name || '预订'}
        right={
          venue.id !== 0 && (
            <>
              {wishes.preset && <VenuePageButton venueId={venue.id} day={day} />}
              <IconButton icon="share-social-outline" label="分享" onPress={share} />
            </>
          )
        }
      />
      <View style={styles.choices}>
        <TabRow options={services && offeredTabs(services)} value={tab} onChange={setChosenTab} />
        <BookingDayStrip days={days} value={day} onChange={chooseDay} />
      </View>
    </View>
  );

  // The court load is still off while the detail loads, so the detail's loading is added to it, or
  // the grid would look empty too early. The checkout is hidden on other tabs instead of removed,
  // which keeps it mounted along with any state it holds.
  return (
    <Screen
      fullWidth
      header={header}
      footer={
        <CourtCheckout
          venue={venue}
          courtDay={courts.data}
          hidden={tab !== 'space'}
          onOutdated={courts.reload}
        />
      }
    >
      {tab === 'space' && (
        <LoadFace
          load={{ ...courts, loading: detail.loading || courts.loading }}
          empty={NO_COURTS}
          isEmpty={hasNoCells}
        >
          {(courtDay) => <CourtGrid courtDay={courtDay} focus={focus} />}
        </LoadFace>
      )}
      {tab === 'course' && <DayLessons venue={venue} day={day} />}
      {tab === 'play' && <DayPlays venue={venue} day={day} />}
    </Screen>
  );
}

const styles = StyleSheet.create({
  header: {
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: colors.border,
    backgroundColor: colors.surface,
  },
  choices: { ...readableColumn, gap: spacing.xs },
});
