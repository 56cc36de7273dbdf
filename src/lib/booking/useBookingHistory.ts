import { useState } from 'react';

import { NO_DAYS } from '@/lib/format/daySpan';
import { addDays, localDay } from '@/lib/format/time';
import { serverDate } from '@/lib/http/serverClock';
import { useLoad } from '@/lib/load/useLoad';

import { loadMyBookingHistory } from './myBookings';

const DEFAULT_DAYS = 30;

/** The member's orders over a range of days. Asks for nothing before the first `loadHistory`. */
export function useBookingHistory() {
  // Setting a range always loads anew, even one of the same days.
  const [range, setRange] = useState(NO_DAYS);
  const { data, loading, error, reload, refreshing, refresh } = useLoad(
    () => loadMyBookingHistory(range.start, range.end),
    [range],
    { enabled: range !== NO_DAYS },
  );

  function loadHistory() {
    const today = serverDate();
    if (range === NO_DAYS) setRange({ start: localDay(addDays(today, -DEFAULT_DAYS)), end: localDay(today) });
    else if (error) setRange({ ...range });
    else void reload();
  }

  return {
    items: error ? [] : (data ?? []),
    loading,
    error,
    refreshing,
    refresh,
    range,
    setRange,
    loadHistory,
  };
}
