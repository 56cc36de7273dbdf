/*
 * One form both creates a tournament and edits an existing one, with the `id` parameter deciding
 * which. An id above zero is loaded first and its data seeds the draft; otherwise the form starts
 * with nothing loaded. The cards edit one shared draft through `change`, and submitting validates
 * it, converts it and sends it. On success the screen moves on to the tournament's page.
 */
import { router } from 'expo-router';
import { useState } from 'react';

import { EventsEditor } from '@/components/tournament/EventsEditor';
import { BasicsCard, ContactCard, DatesCard } from '@/components/tournament/publishCards';
import { PosterUpload } from '@/components/tournament/PosterUpload';
import { alertError, AppHeader, BottomBar, Button, Placeholder, Screen, showAlert } from '@/components/ui';
import { useAction } from '@/lib/load/useAction';
import { useLoad } from '@/lib/load/useLoad';
import { useLocationStore } from '@/lib/location/store';
import { useScreenParams } from '@/lib/navigation/pane';
import { useLeadOn } from '@/lib/navigation/useLeadOn';
import { num } from '@/lib/read/fields';
import { getTournament, organizeTournament } from '@/lib/tournament/api';
import {
  cityFields,
  draftOf,
  organizeInput,
  validateOrganize,
  withEntered,
  type OrganizeDraft,
} from '@/lib/tournament/organizeForm';
import type { TournamentDetail } from '@/lib/tournament/types';

const WORDS = {
  create: { title: '发起赛事', submit: '发布赛事', done: '赛事已发布', failed: '发布失败' },
  edit: { title: '编辑赛事', submit: '保存修改', done: '赛事已更新', failed: '更新失败' },
};

export default function OrganizeEditScreen() {
  const id = num(useScreenParams().id);
  // The load is switched off without a positive id, so creating a tournament sends no request for
  // one.
  const load = useLoad(() => getTournament(id), [id], { enabled: id > 0 });

  // The key remounts the form when the id changes. Without it the draft of the previous tournament
  // would stay, since `useState` reads its initial value once.
  if (id <= 0 || load.data) return <OrganizeForm key={id} loaded={load.data} />;
  // No form without the tournament: saving a blank one would overwrite it.
  return (
    <Screen header={<AppHeader back title={WORDS.edit.title} />}>
      <Placeholder load={load} loadingText="加载中" />
    </Screen>
  );
}

function OrganizeForm({ loaded }: { loaded: TournamentDetail | null }) {
  const words = loaded ? WORDS.edit : WORDS.create;
  const city = useLocationStore((state) => cityFields(loaded, state).cityName);
  const [draft, setDraft] = useState(() => draftOf(loaded));
  const [uploading, setUploading] = useState(false);
  // Merges into the latest draft, not the one from the last render, so two changes in quick
  // succession, such as a finished upload and a keystroke, don't undo each other.
  const change = (fields: Partial<OrganizeDraft>) => setDraft((now) => ({ ...now, ...fields }));

  const { busy, run } = useAction();
  const leadOn = useLeadOn();
  function submit() {
    // A fault is the argument list for the alert, and nothing is sent while there is one.
    const fault = validateOrganize(draft);
    if (fault) return void showAlert(...fault);
    void run({
      request: () => organizeTournament(organizeInput(draft, loaded, useLocationStore.getState())),
      // Waits for the alert to close before moving on. Passing `router.replace` keeps the finished
      // form out of the back history.
      async onMade(id) {
        await showAlert(words.done, '球友现在可以在赛事列表里看到并报名了', [{ text: '查看赛事' }]);
        leadOn(`/tournament/${id}`, router.replace);
      },
      // When an edit fails, the events are fetched again and merged into the draft's own, leaving
      // the other typed fields alone. If that fetch fails too, the events loaded at the start
      // stand in. A failed creation has nothing to fetch and stops after the alert.
      async onError(error) {
        alertError(words.failed, error);
        if (!loaded) return;
        const { events } = await getTournament(loaded.tournamentId).catch(() => loaded);
        setDraft((now) => ({ ...now, events: withEntered(now.events, events) }));
      },
    });
  }

  const poster = (
    <PosterUpload
      value={draft.coverImage}
      sportId={draft.sportTypeId}
      disabled={busy}
      onChange={(coverImage) => change({ coverImage })}
      onBusyChange={setUploading}
    />
  );
  const bar = (
    <BottomBar>
      <Button title={busy ? '提交中…' : words.submit} disabled={busy || uploading} onPress={submit} />
    </BottomBar>
  );

  return (
    <Screen scroll header={<AppHeader back title={words.title} />} footer={bar}>
      <BasicsCard draft={draft} onChange={change} city={city} poster={poster} />
      <DatesCard draft={draft} onChange={change} />
      <EventsEditor events={draft.events} onChange={(events) => change({ events })} />
      <ContactCard draft={draft} onChange={change} />
    </Screen>
  );
}
