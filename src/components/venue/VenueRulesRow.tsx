/*
 * A settings row that opens a sheet with the venue's booking rules. The state of the sheet also
 * controls the load: the first press both shows the sheet and enables the request.
 */
import { useState } from 'react';

import { BookingNoticeSheet } from '@/components/booking/BookingNoticeSheet';
import { SettingGroup, SettingRow } from '@/components/ui';
import { getSpaceResources } from '@/lib/booking/api';
import { localDay } from '@/lib/format/time';
import { serverDate } from '@/lib/http/serverClock';
import { useLoad } from '@/lib/load/useLoad';

const TITLE = '场馆须知与预约规则';

/** The rules come with a day's whole court grid, so they are asked for only when first opened. */
export function VenueRulesRow({ stadiumId }: { stadiumId: number }) {
  // Closed is kept apart from unopened so that the load stays enabled after the first opening. A
  // plain boolean would switch it off with each closing.
  const [sheet, setSheet] = useState<'unopened' | 'open' | 'closed'>('unopened');
  // A stadiumId of 0 is never asked for, even with the sheet open.
  const rules = useLoad(() => getSpaceResources(stadiumId, localDay(serverDate())), [stadiumId], {
    enabled: sheet !== 'unopened' && stadiumId !== 0,
  });

  return (
    <>
      <SettingGroup>
        <SettingRow icon="document-text-outline" label={TITLE} onPress={() => setSheet('open')} />
      </SettingGroup>
      <BookingNoticeSheet
        visible={sheet === 'open'}
        title={TITLE}
        data={rules.data}
        onClose={() => setSheet('closed')}
      />
    </>
  );
}
