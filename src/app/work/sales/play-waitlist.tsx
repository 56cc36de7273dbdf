/*
 * Shows the waiting list for plays together with enrollments that are being transferred, as one
 * list of cards. Two cached queries supply the rows, which are merged, narrowed to one play if the
 * route names one, and then filtered by the chosen kinds. Kinds and paging work on rows already
 * loaded, so neither sends a request. The store is part of both queries.
 */
import { useState } from 'react';
import { View } from 'react-native';

import { Button, Placeholder, RetryLine } from '@/components/ui';
import { CampusChips, Hint, WorkScreen } from '@/components/work/kit';
import { PlayWaitCard } from '@/components/work/plays/enrollmentCards';
import { playStyles } from '@/components/work/plays/playStyles';
import { StatusChips } from '@/components/work/plays/StatusChips';
import { formatNumber } from '@/lib/format/number';
import { joined } from '@/lib/format/text';
import { useScreenParams } from '@/lib/navigation/pane';
import { routeId } from '@/lib/read/ids';
import * as playsApi from '@/lib/work/facades/playsApi';
import {
  DEFAULT_PLAY_WAIT_KINDS,
  isChosen,
  mergePlayWaitRows,
  togglePlayWaitKind,
} from '@/lib/work/plays/filters';
import { PLAY_WAIT_FILTERS } from '@/lib/work/plays/labels';
import { useStoreName } from '@/lib/work/plays/usePlay';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useListStore } from '@/lib/workSession/useWorkScope';

/**
 * Both the number of cards drawn at first and the number that each press of the button adds.
 */
const STEP = 10;

export default function PlayWaitlistScreen() {
  const params = useScreenParams();
  const playId = routeId(params.playId);
  const storeName = useStoreName();
  const [stadiumId, setStadiumId] = useListStore(routeId(params.stadiumId) ?? undefined);
  const [view, setView] = useState({ kinds: DEFAULT_PLAY_WAIT_KINDS, shown: STEP });
  const { kinds, shown } = view;
  // The shown count is written last, so every change of filter starts again at the first ten rows,
  // however far the previous list had been opened.
  const filter = (changes: Partial<typeof view>) => setView({ ...view, ...changes, shown: STEP });

  // This query knows just the store; the play is applied later, in the merge. The offers query
  // below takes the playId in its request as well.
  const waits = useWorkQuery(playsApi.playWaitlist, [{ stadiumId }], { cached: true });
  const offers = useWorkQuery(playsApi.playRecords, [{ stadiumId, playId, transferring: 1 as const }], {
    cached: true,
  });
  // Reloads both sources, whichever of them failed, since the cards are made from the two
  // together.
  const refresh = () => Promise.all([waits.refresh(), offers.refresh()]);

  const all = mergePlayWaitRows(waits.data ?? [], offers.data ?? [], [], playId);
  const rows = all.filter(({ kind }) => isChosen(kinds, kind));
  // Failed offers matter only while transfers are among the chosen kinds; otherwise their rows
  // would not be drawn, and the error would put a retry line over a list that lacks nothing.
  const error = waits.error || (isChosen(kinds, 'transfer') ? offers.error : '');
  // Counts all merged rows, yet is right as the number of other rows, because the text is used
  // only when the chosen kinds leave none: with 4 merged rows and 0 matching, all 4 are of other
  // kinds.
  const others =
    all.length > 0 ? `另有 ${formatNumber(all.length)} 条其它状态的记录，点上面的状态查看` : undefined;
  const hint = [
    rows.length > 0 && `共 ${formatNumber(rows.length)} 条`,
    kinds.length === 0 && '未选状态 = 全部状态',
  ];

  // The merged rows are cut to the shown count, and the button names what the next press will add.
  // With 23 rows, 10 are drawn and it offers min(10, 13) = 10; at 20 drawn it offers min(10, 3) =
  // 3; at 30 it is gone. An error appears as a retry line above existing rows, but inside the
  // placeholder when there are none.
  return (
    <WorkScreen
      title="候补列表"
      subtitle={playId && all[0] ? `约球：${all[0].playName}` : '约球候补'}
      onRefresh={refresh}
      refreshing={waits.refreshing || offers.refreshing}
    >
      {(!playId || rows.length > 0) && (
        <View style={playStyles.line}>
          {!playId && <CampusChips compact allowAll value={stadiumId} onChange={setStadiumId} />}
          <Hint style={playStyles.grow}>{joined(hint)}</Hint>
        </View>
      )}
      <View>
        <StatusChips
          options={PLAY_WAIT_FILTERS}
          chosen={kinds}
          onToggle={(kind) => filter({ kinds: togglePlayWaitKind(kinds, kind) })}
        />
      </View>
      {rows.length > 0 && !!error && <RetryLine error={error} onRetry={refresh} />}
      {rows.length === 0 && (
        <Placeholder
          load={{ loading: waits.loading || offers.loading, error, reload: refresh }}
          empty={{ icon: 'hourglass-outline', title: '没有候补', text: others }}
        />
      )}
      {rows.slice(0, shown).map((row) => (
        <PlayWaitCard key={row.key} row={row} storeName={storeName(row.stadiumId)} />
      ))}
      {rows.length > shown && (
        <Button
          variant="outline"
          title={`再看 ${Math.min(STEP, rows.length - shown)} 条`}
          onPress={() => setView({ ...view, shown: shown + STEP })}
        />
      )}
    </WorkScreen>
  );
}
