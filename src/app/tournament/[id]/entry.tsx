/*
 * Lets a user fill in the entry for one event of a tournament. The screen loads the whole
 * tournament, finds the event named in the route, and mounts the form once both are there. The
 * form's draft lives in useEntryForm, and the cards read that draft and report partial changes
 * through the same change function.
 */
import { StyleSheet } from 'react-native';

import { EntrantInputs } from '@/components/tournament/EntrantInputs';
import {
  CautionsCard,
  EntrantPicker,
  IdentityCard,
  PartnerCard,
  PaymentCard,
  Requirements,
} from '@/components/tournament/entryCards';
import { AppHeader, Block, BottomBar, Button, Empty, LoadFace, Screen } from '@/components/ui';
import { useLoad } from '@/lib/load/useLoad';
import { useScreenParams } from '@/lib/navigation/pane';
import { num } from '@/lib/read/fields';
import { getTournament } from '@/lib/tournament/api';
import { isAgeLimited, offersPaymentChoice } from '@/lib/tournament/entryForm';
import type { TournamentDetail, TournamentEvent } from '@/lib/tournament/types';
import { useEntryForm } from '@/lib/tournament/useEntryForm';

const TITLE = '填写报名信息';

export default function TournamentEntryFormScreen() {
  const params = useScreenParams();
  const id = num(params.id);
  const load = useLoad(() => getTournament(id), [id]);
  // Undefined both while loading and when the tournament has no such event. The return below tells
  // the two apart.
  const event = load.data?.events.find(({ eventId }) => eventId === num(params.event_id));

  // Keyed by event so that moving to another event mounts a fresh form, instead of keeping state
  // typed for the previous one.
  if (load.data && event) return <EntryForm key={event.eventId} tournament={load.data} event={event} />;
  // LoadFace covers loading and failure here. Its child is reached when the tournament did load
  // but the event was not found.
  return (
    <Screen header={<AppHeader back title={TITLE} />}>
      <LoadFace load={load} loadingText="加载中" errorTitle="项目不可用">
        {() => <Empty icon="reader-outline" title="项目不可用" text="该比赛项目不存在或已下架" />}
      </LoadFace>
    </Screen>
  );
}

function EntryForm({ tournament, event }: { tournament: TournamentDetail; event: TournamentEvent }) {
  const form = useEntryForm(tournament, event);
  const { draft, change, submitting } = form;

  // Submitting is blocked while a submission runs and also while the profile is awaited.
  const bar = (
    <BottomBar row>
      <Button title="保存" variant="outline" onPress={form.saveOnly} style={styles.save} />
      <Button
        title={submitting ? '提交中…' : '提交报名'}
        disabled={submitting || form.profileAwaited}
        onPress={form.submit}
        style={styles.submit}
      />
    </BottomBar>
  );
  // Picking a saved entrant clears isSelf in the same change, which also unlocks the inputs, since
  // they are locked by that flag.
  const picker = (
    <EntrantPicker entrants={form.savedEntrants} onPick={(entrant) => change({ isSelf: false, entrant })} />
  );

  // The inputs report just the edited fields, so they are spread over the current entrant before
  // being handed on. Passing them alone would replace the whole entrant and lose the other fields.
  // The partner and payment cards depend on the event, not on the draft.
  return (
    <Screen scroll header={<AppHeader back title={TITLE} subtitle={event.name} />} footer={bar}>
      <IdentityCard
        isSelf={draft.isSelf}
        hasProfile={form.hasProfile}
        awaited={form.profileAwaited}
        error={form.profileError}
        onChoose={form.chooseIdentity}
      />
      <Requirements event={event} />
      <Block title="参赛者信息" aside={picker}>
        <EntrantInputs
          value={draft.entrant}
          locked={draft.isSelf}
          birthDateLabel={isAgeLimited(event) ? '出生日期' : '出生日期（选填）'}
          onChange={(fields) => change({ entrant: { ...draft.entrant, ...fields } })}
        />
      </Block>
      {event.pairSignup && <PartnerCard draft={draft} onChange={change} />}
      <CautionsCard draft={draft} onChange={change} />
      {offersPaymentChoice(event) && <PaymentCard draft={draft} onChange={change} />}
    </Screen>
  );
}

const styles = StyleSheet.create({
  save: { width: 96 },
  submit: { flex: 1 },
});
