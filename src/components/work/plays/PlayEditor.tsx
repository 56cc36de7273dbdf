/*
 * Edits the fields of a play and saves them, either as a new play or as changes to an existing
 * one. The typed fields and the chosen day are kept in separate states and joined into one `form`
 * on each render, which every field reads. The play types and the store's courts load alongside
 * and feed the pickers and the checks. Saving validates the form, builds a request body and sends
 * it; for an existing play it first reads the stored one again and lays only the changed fields
 * over it.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Button, Card, ChipGroup, showAlert, spacing, TextField, type TextFieldProps } from '@/components/ui';
import { SpaceDatePicker } from '@/components/work/courts/SpaceDatePicker';
import {
  CampusChips,
  DayStrip,
  Hint,
  PickRow,
  PickRowLabel,
  SectionCard,
  SwitchRow,
  TimeRangeField,
  useStadiumNames,
  WorkScreen,
} from '@/components/work/kit';
import { forThisPlace } from '@/lib/http/workSender';
import { useAction } from '@/lib/load/useAction';
import { useChangedFields } from '@/lib/load/useChangedFields';
import type { Load } from '@/lib/load/useLoad';
import { goBackOr } from '@/lib/navigation/goBack';
import * as businessApi from '@/lib/work/facades/businessApi';
import * as playsApi from '@/lib/work/facades/playsApi';
import {
  buildPlayBody,
  courtsInService,
  movePlayForm,
  playConfirmChoices,
  playConfirmLabel,
  playFormFromPlan,
  validatePlayForm,
  type PlayBody,
  type PlayForm,
} from '@/lib/work/plays/form';
import { PLAY_LOCK_MODES } from '@/lib/work/plays/labels';
import { PLAYS_HREF } from '@/lib/work/plays/links';
import { notePlayMoved } from '@/lib/work/plays/movedPlays';
import type { PlayPlan } from '@/lib/work/plays/types';
import { findPlay } from '@/lib/work/plays/usePlay';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

import { ChipSheet } from './ChipSheet';
import { PlaceField, TypeField, type Loaded } from './formFields';
import { playStyles } from './playStyles';

/**
 * Body fields that describe one thing together, grouped for the comparison in `save`: the day with
 * its start and end, and the court's name with its details and lock mode.
 */
const BOUND: (keyof PlayBody)[][] = [
  ['date', 'startMin', 'endMin'],
  ['spaceName', 'spaceInfo', 'spaceLockMode'],
];

interface PlayEditorProps {
  title: string;
  initial: PlayForm;
  /** The play that is being changed. */
  plan?: PlayPlan;
}

/**
 * A refresh counts as loading and hides the former error, so after a retry the field shows
 * progress instead of the old failure. For a failed first load being retried this gives no rows,
 * `loading` true and an empty error. Rows that are already loaded stay available meanwhile.
 */
function loaded<Row>({ data, loading, refreshing, error }: Load<Row[]>): Loaded<Row> {
  return { rows: data ?? [], loading: loading || refreshing, error: refreshing ? '' : error };
}

export function PlayEditor({ title, initial, plan }: PlayEditorProps) {
  const storeNames = useStadiumNames();
  // `initial` is read into this state on the first render only, so a later value of the prop does
  // not overwrite what was typed.
  const [typed, setForm] = useState(initial);
  // Today, until a day is chosen: the form may stay open over midnight.
  const [date = initial.date, setDate] = useState<string>();
  // The separate `date` wins over the one inside `typed`. A day written through `setForm` or
  // `change` therefore has no effect; it has to go through `setDate`.
  const form = { ...typed, date };
  // Builds on the form of the current render, so of two calls in one handler the second would drop
  // the changes of the first. Fields that change together, such as `startMin` and `endMin`, must
  // go in one call.
  const change = (changes: Partial<PlayForm>) => setForm({ ...form, ...changes });
  const { stadiumId } = form;

  const typeQuery = useWorkQuery(playsApi.playTypes, [], { fallbackError: '类型加载失败' });
  // Depends on the store: choosing another one loads that store's courts, and nothing is requested
  // while no store is chosen.
  const courtQuery = useWorkQuery(
    async () => courtsInService(await businessApi.spaces(stadiumId)),
    [stadiumId],
    {
      enabled: stadiumId !== null,
      fallbackError: '场地加载失败',
    },
  );
  const types = loaded(typeQuery);
  const courts = loaded(courtQuery);
  // Both fields share this retry, so pressing it in either one reloads the types and the courts.
  const retry = () => void Promise.all([typeQuery.refresh(), courtQuery.refresh()]);

  const action = useAction();
  const changedIn = useChangedFields<PlayBody>(BOUND);
  // Stays true once the server has accepted the save. The button is then disabled and no longer
  // spins, so the same play cannot be submitted again while the success alert is open.
  const [saved, setSaved] = useState(false);
  const [pickingConfirmTime, setPickingConfirmTime] = useState(false);

  function save() {
    // Tells the validator whether the list of courts can be relied on; after a failed load or
    // during a refresh it may be empty or stale.
    const spacesReady = !courts.loading && !courts.error;
    // The types are checked first, so while they load the user is asked to wait and does not get a
    // complaint about a field.
    const fault = types.loading ? '约球类型还在加载，请稍候' : validatePlayForm(form, { spacesReady });
    if (fault) return showAlert(fault);
    // The current and the initial form are both turned into bodies with the same courts, so a
    // difference between the two stems from the form and not from a court list that loaded later.
    const bodyOf = (typed: PlayForm) => buildPlayBody(typed, courts.rows);
    const body = bodyOf(form);
    // Stays undefined for a new play, which sends its whole body instead.
    const changes = plan && changedIn(body, bodyOf(initial));
    return action.run({
      async request() {
        if (!plan) return playsApi.createPlay(body);
        // Looks the play up under the day and store it had when the editor opened. If it is no
        // longer found there, the error stops the save before anything is written.
        const now = await forThisPlace(findPlay(plan.id, plan.date, plan.stadiumId));
        if (!now) throw new Error('这个约球的日期已被改过，请返回刷新后再修改');
        // The freshly read play is the base and the user's changes go on top. If a colleague
        // altered the price meanwhile and only the name was edited here, the request carries the
        // colleague's price and the new name. Sending `body` instead would put the old price back.
        return playsApi.updatePlay(plan.id, { ...bodyOf(playFormFromPlan(now)), ...changes });
      },
      onMade() {
        setSaved(true);
        // Runs after every successful edit, also when the day is still the same.
        if (plan) notePlayMoved(plan.id, body.date);
        return showAlert('操作成功', plan ? '约球已修改' : '约球已创建', [{ text: '好' }]);
      },
      onDone: () => goBackOr(PLAYS_HREF),
      onError: plan ? '修改失败' : '创建失败',
    });
  }

  // Draws one of two fields that share a line. Its value is kept as typed text, and `value` and
  // `onChangeText` come after the spread so that `input` cannot replace them.
  const half = (field: 'minCount' | 'maxCount' | 'price' | 'guidePrice', input: TextFieldProps) => (
    <View style={playStyles.grow}>
      <TextField {...input} value={form[field]} onChangeText={(text) => change({ [field]: text })} />
    </View>
  );

  return (
    <WorkScreen
      title={title}
      subtitle={plan?.name}
      footer={
        <Button fullWidth title="确定" loading={action.busy && !saved} disabled={saved} onPress={save} />
      }
    >
      {plan ? (
        <>
          <PickRow card label="所属门店" value={storeNames.get(plan.stadiumId) ?? '—'} />
          <Hint>门店创建后不能修改；已有人报名的约球不能再改场地和规则。</Hint>
        </>
      ) : (
        <CampusChips value={stadiumId} onChange={(id) => setForm(movePlayForm(form, id))} />
      )}
      <TypeField form={form} types={types} saving={action.busy} onChange={setForm} onRetry={retry} />

      <Card padded style={styles.card}>
        <TextField
          label="约球名称 *"
          placeholder="请输入约球名称"
          value={form.name}
          onChangeText={(name) => change({ name })}
        />
        <PlaceField form={form} courts={courts} onChange={setForm} onRetry={retry} />
        <View style={playStyles.line}>
          {half('minCount', { label: '成团人数 *', placeholder: '请输入成团人数', inputMode: 'numeric' })}
          {half('maxCount', { label: '名额限制 *', placeholder: '最大报名人数', inputMode: 'numeric' })}
        </View>
        <View>
          <PickRow
            label="确认时间"
            value={playConfirmLabel(form.confirmTime)}
            onPress={() => setPickingConfirmTime(true)}
          />
          <Hint>到了确认时间，报名人数达到成团人数就成团，不够则自动取消并退款。</Hint>
        </View>
        <View style={playStyles.line}>
          {half('price', { label: '销售价格（元）*', placeholder: '请输入价格', inputMode: 'decimal' })}
          {half('guidePrice', {
            label: '指导价格（元）*',
            placeholder: '请输入指导价格',
            inputMode: 'decimal',
          })}
        </View>
      </Card>

      <SectionCard title="开设时间" style={styles.card}>
        <View style={styles.day}>
          <PickRowLabel required text="开设日期" />
          <View style={styles.picker}>
            <SpaceDatePicker
              compact
              title="选择开设日期"
              confirmText="选定"
              hint="可切换年份和月份，往后的日期都能选"
              value={form.date}
              onChange={setDate}
            />
          </View>
        </View>
        <DayStrip days={30} value={form.date} onChange={setDate} />
        <TimeRangeField
          bare
          required
          label="开设时间"
          placeholder="选择开设时间"
          startMin={form.startMin}
          endMin={form.endMin}
          onChange={(startMin, endMin) => change({ startMin, endMin })}
        />
      </SectionCard>

      <Card padded style={styles.card}>
        <SwitchRow
          label="开启候补"
          hint="开启后，满员时会员可以排队候补，已报名的会员也可以转让名额。"
          value={form.isAlternate}
          onChange={(isAlternate) => change({ isAlternate })}
        />
        <ChipGroup
          label="锁场方式"
          options={PLAY_LOCK_MODES}
          value={form.lockMode}
          onChange={(lockMode) => change({ lockMode })}
        />
      </Card>

      <ChipSheet
        visible={pickingConfirmTime}
        title="确认时间"
        options={playConfirmChoices(form.confirmTime).map((value) => ({
          value,
          label: playConfirmLabel(value),
        }))}
        value={form.confirmTime}
        onPick={(confirmTime) => change({ confirmTime })}
        onClose={() => setPickingConfirmTime(false)}
      />
    </WorkScreen>
  );
}

const styles = StyleSheet.create({
  card: { gap: spacing.md },
  day: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: spacing.sm },
  // The width that a date with its year needs.
  picker: { flexGrow: 1, flexBasis: 220 },
});
