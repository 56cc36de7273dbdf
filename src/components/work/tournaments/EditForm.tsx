/*
 * Edits a tournament that already exists. What is typed sits in one state object, and each render
 * derives from it the form in force, which `lockForm` limits once there are entries. The fields,
 * the closing line, the checks and the patch all read this derived form, not the raw typing.
 * Submitting validates, builds a patch, stops if it is empty, asks first if the form is locked,
 * and then sends it and goes back.
 */
import { useState } from 'react';
import { View } from 'react-native';

import { PosterUpload } from '@/components/tournament/PosterUpload';
import { alertError, Button, Card, ChipGroup, showAlert, TextAction, TextField } from '@/components/ui';
import { Hint, KV, SectionCard, WorkScreen } from '@/components/work/kit';
import { serverNow } from '@/lib/http/serverClock';
import { useAction } from '@/lib/load/useAction';
import { goBackOr } from '@/lib/navigation/goBack';
import * as businessApi from '@/lib/work/facades/businessApi';
import { tournamentsChanged } from '@/lib/work/tournaments/api';
import {
  buildTournamentPatch,
  endTimeAfterStartChange,
  endTimeLabel,
  lockForm,
  SIGNUP_HOURS,
  signupModeOf,
  tournamentEditForm,
  validateTournamentEdit,
  type SignupMode,
  type TournamentForm,
} from '@/lib/work/tournaments/form';
import {
  categoryText,
  drawText,
  editConfirmLines,
  feeText,
  levelsText,
  lockedReason,
  signupCloseLine,
  whenText,
} from '@/lib/work/tournaments/texts';
import type { WorkTournament } from '@/lib/work/tournaments/types';

import { CourtAndFee, FormatField, LevelField, NameField, WhenFields } from './fields';
import { AmberNotice } from './AmberNotice';
import { tournamentStyles } from './tournamentStyles';

interface EditFormProps {
  t: WorkTournament;
  /** Null when the entries did not load, which locks the form as entries do. */
  liveCount: number | null;
  /**
   * Called after any failed save, whatever its cause, so the parent can bring `t` and `liveCount`
   * up to date.
   */
  onConflict: () => unknown;
}

const SAVED_WITH_ENTRIES =
  '选手现在看到的是修改后的内容；已报名的选手仍可查看自己报名时的版本。请自行通知已报名的选手。';

/**
 * Each `name` must be a key of the form, as it both reads the value and writes it back. The other
 * properties go to the TextField as they are.
 */
const HOST_FIELDS = [
  { name: 'organizerName', label: '主办', maxLength: 200 },
  { name: 'coOrganizerName', label: '承办', maxLength: 200 },
  { name: 'contactPhone', label: '联系电话', maxLength: 30, inputMode: 'tel' },
  { name: 'address', label: '比赛地址', maxLength: 300, multiline: true },
] as const;

export function EditForm({ t, liveCount, onConflict }: EditFormProps) {
  // Set up on the first render only, so a newer `t` does not wipe out what has been typed. The
  // checks and the patch still compare with the `t` of the moment.
  const [typed, setTyped] = useState(() => tournamentEditForm(t));
  // React calls `serverNow` once, on mount, so the closing line is judged against one fixed time
  // and not a new one at each render.
  const [openedAt] = useState(serverNow);
  const [posterBusy, setPosterBusy] = useState(false);
  const saving = useAction();
  const fetchingRules = useAction();

  // Only a known zero unlocks: 0 gives false, while 3 and null both give true. A test for more
  // than zero would open the form when the count is unknown.
  const locked = liveCount !== 0;
  // Derived and not stored, so if the count goes from 0 to 2 while someone is typing, the lock
  // holds from the next render. `typed` itself stays as it was.
  const form = locked ? lockForm(t, typed) : typed;
  // Merges into the latest state, so a poster that finishes uploading does not undo text typed in
  // the meantime.
  const change = (changes: Partial<TournamentForm>) => setTyped((before) => ({ ...before, ...changes }));
  const fields = { form, onChange: change };
  const close = signupCloseLine(t, form, openedAt);
  // The choice to keep the setting depends on `t` and not on the form, so it stays on offer after
  // another one has been picked.
  const closeOptions: { value: SignupMode; label: string }[] = [
    ...(signupModeOf(t) === 'keep' ? [{ value: 'keep' as const, label: '保持原设定' }] : []),
    ...SIGNUP_HOURS.map((hours) => ({ value: hours, label: `开赛前 ${hours} 小时` })),
  ];

  const loadDefaultRules = () =>
    fetchingRules.run({
      // Asks by the draw size and category now in the form, which may differ from the saved ones.
      // The reply goes straight to `change`, so the fields it holds replace those in the form.
      request: () => businessApi.tournamentRules(form.drawSize, form.category),
      onDone: change,
      onError: '没有取到默认规程',
    });

  // The button is disabled while a poster uploads, so a save cannot start with the image still on
  // its way.
  function submit() {
    const fault = validateTournamentEdit(t, form);
    if (fault) return showAlert(fault);
    const patch = buildTournamentPatch(t, form, locked);
    // No keys means that nothing differs from `t`, so no request is made.
    if (Object.keys(patch).length === 0) return showAlert('没有修改', '内容和原来一样，不需要保存。');
    const message = editConfirmLines(liveCount, patch).join('\n\n');
    // An unlocked form is saved without a question; a locked one first shows the lines drawn from
    // the patch.
    return saving.run({
      confirm: locked
        ? { title: '确认修改', message, cancelText: '再想想', confirmText: '确认修改' }
        : undefined,
      request: () => businessApi.updateTournament(t.id, patch),
      announces: tournamentsChanged,
      // Goes by the reply and not by `liveCount`, which may be null or out of date if someone
      // entered while the form was open.
      onMade: ({ hasLiveEntries }) =>
        showAlert('已保存', hasLiveEntries ? SAVED_WITH_ENTRIES : '', [{ text: '知道了' }]),
      onDone: () => goBackOr(`/work/sales/tournament/${t.id}`),
      onError(error) {
        alertError('保存失败', error);
        onConflict();
      },
    });
  }

  return (
    <WorkScreen
      title="编辑比赛"
      subtitle={t.name}
      footer={
        <Button fullWidth title="保存修改" loading={saving.busy} disabled={posterBusy} onPress={submit} />
      }
    >
      {locked ? (
        <AmberNotice icon="lock-closed-outline" text={lockedReason(liveCount)} />
      ) : (
        <Hint>目前没有人报名，发布时填的内容都可以修改。</Hint>
      )}
      <Card padded style={tournamentStyles.fields}>
        <PosterUpload
          work
          value={form.coverImage}
          disabled={saving.busy}
          onChange={(coverImage) => change({ coverImage })}
          onBusyChange={setPosterBusy}
        />
        <NameField {...fields} maxLength={100} />
        <CourtAndFee {...fields} courtLength={40} withFee={!locked} />
        {!locked && (
          <>
            <WhenFields {...fields} endAfter={(start) => endTimeAfterStartChange(start, form.endTime)} />
            <FormatField {...fields} />
            <LevelField {...fields} label="参赛级别（不选=不限）" noLimitText="不限级别" />
          </>
        )}
        <View style={tournamentStyles.field}>
          <ChipGroup
            label="报名截止"
            options={closeOptions}
            value={form.signupMode}
            onChange={(signupMode) => change({ signupMode })}
          />
          <Hint lines={0} tone={close.isPast ? 'warn' : 'muted'}>
            {close.text}
          </Hint>
        </View>
      </Card>

      {locked && <FrozenFacts t={t} />}

      <SectionCard
        title="竞赛规程"
        hint={locked ? '修改后，已报名的选手仍能看到报名时的版本' : '清空后保存会按签位重新带出默认规程'}
        style={tournamentStyles.field}
      >
        <TextField
          multiline
          aria-label="竞赛规程"
          maxLength={4000}
          value={form.rulesText}
          onChangeText={(rulesText) => change({ rulesText })}
          style={tournamentStyles.rules}
        />
        {(form.drawSize !== t.drawSize || form.category !== t.category) && (
          <TextAction
            label={fetchingRules.busy ? '正在获取…' : '签位 / 项目变了：换成对应的默认规程'}
            disabled={fetchingRules.busy}
            onPress={loadDefaultRules}
          />
        )}
      </SectionCard>

      <SectionCard title="主办信息" style={tournamentStyles.fields}>
        {HOST_FIELDS.map(({ name, ...input }) => (
          <TextField
            key={name}
            {...input}
            value={form[name]}
            onChangeText={(value) => change({ [name]: value })}
          />
        ))}
      </SectionCard>
    </WorkScreen>
  );
}

/**
 * Stands in for the time, format, level and fee inputs that a locked form leaves out, and reads
 * `t`, so it shows saved values. The Set merges equal bounds: levels 3 and 3 pass one argument to
 * `levelsText`, 3 and 5 pass two.
 */
function FrozenFacts({ t }: { t: WorkTournament }) {
  return (
    <SectionCard title="不能修改的内容" hint="已有人报名">
      <KV k="比赛时间" v={whenText(t, endTimeLabel(t.endTime))} />
      <KV k="项目" v={categoryText(t.category)} />
      <KV k="签位" v={drawText(t.drawSize)} />
      <KV k="级别" v={levelsText(...new Set([t.levelMin, t.levelMax]))} />
      <KV k="报名费" v={feeText(t.entryFee)} />
    </SectionCard>
  );
}
