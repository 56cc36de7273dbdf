// The forms that change a card's terms: its end, its limits, whether it is in use, and whose it is.

import { Chip, showAlert } from '@/components/ui';
import { ChoiceField, FilterRow, Hint, OneOptionField, useMemberOptions } from '@/components/work/kit';
import { DayField } from '@/components/work/members/dayFields';
import { ManyOptionsField } from '@/components/work/members/ManyOptionsField';
import { useEdits } from '@/lib/load/useEdits';
import { useKept } from '@/lib/load/useKept';
import { useToday } from '@/lib/load/useNow';
import { CARD_STATUS_TEXT, OPEN_METHOD, OPEN_METHODS } from '@/lib/work/cards/labels';
import {
  CARD_SWITCH,
  extendedExpiry,
  extensionArgs,
  extensionInitial,
  fail,
  limitArgs,
  limitInitial,
  PAID_TYPE,
  paidExtensionArgs,
  pass,
  STAT_FIELDS,
  statFieldsForPortal,
  statisticsArgs,
  statisticsInitial,
  stopCardInitial,
  stopCardPayload,
} from '@/lib/work/cards/operationForms';
import type { WorkMemberCard } from '@/lib/work/cards/types';
import { cardUnit, remainingWorth, worthInputText } from '@/lib/work/cards/worth';
import * as membersApi from '@/lib/work/facades/membersApi';
import { dateOnly, ymd } from '@/lib/work/kit/dates';
import { getStadiums } from '@/lib/workSession/api';
import { useWorkStore } from '@/lib/workSession/workStore';

import { UnitInput, useOpSubmit, type OpFormProps } from './useOpSubmit';
import { useSeenFigures } from './useSeenFigures';

/**
 * Each number is a chip that sets the end date from the card, so pressing +30 and then +90 gives
 * the date for 90 days and not for 120.
 */
const QUICK_DAYS = [30, 90, 180, 365];

/**
 * Sets a new end date, by picking a day or pressing a chip. Both write the same `expiredAt`, and a
 * chip is lit when its date equals the one in the form. A day picked by hand can therefore light
 * it too.
 */
export function ExtensionForm(props: OpFormProps) {
  const { apply, remarkBlock, submitButton } = useOpSubmit(props);
  const { card, form, change, hasMoved } = useSeenFigures(props, extensionInitial);
  const today = useToday();
  const setDay = (expiredAt: string) => change({ expiredAt });

  function submit() {
    // Checked once, at the press. The same result is used again below if the card's figures have
    // not moved.
    const check = extensionArgs(form.expiredAt);
    apply(check, {
      // Takes the card as it stands now. The date was chosen with the old end in view, so if that
      // has moved, the form fails with a message instead of overwriting the newer date.
      anew: (now) => (hasMoved(now) ? fail('过期时间刚有变动，请核对后重新填写') : check),
    });
  }

  return (
    <>
      <DayField label="过期时间" value={form.expiredAt} onChange={setDay} />
      <Hint>{`原过期时间：${dateOnly(card.expireAt) || '未设置'}`}</Hint>
      <FilterRow>
        {QUICK_DAYS.map((days) => (
          <Chip
            key={days}
            size="sm"
            label={`+${days} 天`}
            selected={form.expiredAt === extendedExpiry(card, days, today)}
            onPress={() => setDay(extendedExpiry(card, days, today))}
          />
        ))}
      </FilterRow>
      {remarkBlock}
      {submitButton(submit)}
    </>
  );
}

const PAID_TYPES = [
  { value: PAID_TYPE.free, label: '免费额度' },
  { value: PAID_TYPE.fromWorth, label: '扣本卡储值' },
];

/**
 * Extends a card by a number of days, either free or against its own stored worth. The field for
 * the worth appears only for the second way.
 */
export function PaidExtensionForm(props: OpFormProps) {
  const { card } = props;
  const { apply, remarkBlock, submitButton } = useOpSubmit(props);
  // One object under the operation's type. Switching to the free way hides the worth but does not
  // clear it: 5 typed before is back after switching again. `paidExtensionArgs` gets the whole
  // form and has `paidType` to tell the ways apart. The cast widens the type so that the other way
  // can be set.
  const [form, setForm] = useKept(props.type, { days: '30', paidType: PAID_TYPE.free as number, worth: '' });
  return (
    <>
      <UnitInput
        required
        integer
        label="延期天数"
        unit="天"
        value={form.days}
        onChangeText={(days) => setForm({ ...form, days })}
      />
      <ChoiceField<number>
        required
        inline
        label="延期方式"
        options={PAID_TYPES}
        value={form.paidType}
        onChange={(paidType) => setForm({ ...form, paidType })}
      />
      {form.paidType === PAID_TYPE.fromWorth && (
        <UnitInput
          required
          label="扣减储值量"
          unit={cardUnit(card.itemType, card.category)}
          placeholder={`当前剩余 ${worthInputText(remainingWorth(card), card.itemType)}`}
          value={form.worth}
          onChangeText={(worth) => setForm({ ...form, worth })}
        />
      )}
      {remarkBlock}
      {submitButton(() => apply(paidExtensionArgs(form, card)))}
    </>
  );
}

/**
 * `key` picks the form field, and the label and `required` go on to the input as they are.
 */
const LIMITS = [
  { key: 'daily', label: '每日限制', required: true },
  { key: 'weekly', label: '每周限制', required: true },
  { key: 'monthly', label: '每月限制', required: false },
] as const;

/**
 * Sets how often a card may be used and, outside the store portal, in which stores.
 */
export function LimitForm(props: OpFormProps) {
  const { apply, remarkBlock, submitButton } = useOpSubmit(props);
  // Decides both if the stores can be edited and, through `limitArgs`, how the request is built,
  // so the two must use the same flag.
  const withStores = useWorkStore((s) => s.portal !== 'store');
  // `form` is what the fields show, and `edits` holds only what staff changed.
  const [form, change, edits] = useEdits(limitInitial(props.card), props.type);
  // Lays the edits over whichever card it is given, at first the one shown and later the current
  // one. Say the card had 2 a day and 5 a week, and staff set 3 a day. If a colleague has since
  // set 4 a week, the request is built from 3 and 4, and the colleague's change is not undone.
  const argsOver = (card: WorkMemberCard) => limitArgs({ ...limitInitial(card), ...edits }, withStores);
  return (
    <>
      {withStores && (
        <ManyOptionsField
          label="可用门店"
          placeholder="不限制（全部门店可用）"
          title="请选择可用门店"
          unknownPrefix="门店 "
          unit="家"
          load={getStadiums}
          ids={form.stadium}
          onChange={(stadium) => change({ stadium })}
        />
      )}
      {LIMITS.map(({ key, ...field }) => (
        <UnitInput
          key={key}
          {...field}
          integer
          unit="次"
          value={form[key]}
          onChangeText={(typed) => change({ [key]: typed })}
        />
      ))}
      <Hint>填 0 表示不限制。</Hint>
      {remarkBlock}
      {submitButton(() => apply(argsOver(props.card), { anew: argsOver }))}
    </>
  );
}

const SWITCHES = [
  { value: CARD_SWITCH.resume, label: '启用' },
  { value: CARD_SWITCH.stop, label: '停用' },
];

/**
 * Stops a card or puts it back in use, now or on a later day. It goes through `run` and
 * `switchCard` and not through `apply` like the other forms here, so it does its own check and
 * adds the remark itself.
 */
export function StopCardForm(props: OpFormProps) {
  const { card } = props;
  const { remark, run, remarkBlock, submitButton } = useOpSubmit(props);
  // One day for the initial values, the earliest day on offer and the final check, so that these
  // cannot disagree.
  const today = ymd(useToday());
  // Kept as it opened: once a colleague has stopped the card, the same press would resume it.
  const [form, setForm] = useKept(props.type, () => stopCardInitial(card, today));
  // Changes only the fields given. A method or day chosen for resuming stays in the form when
  // staff switch to stopping, though its field is hidden.
  const change = (fields: Partial<typeof form>) => setForm({ ...form, ...fields });
  const resumes = form.operate === CARD_SWITCH.resume;

  function submit() {
    const check = stopCardPayload(form, remark, today);
    // `run` supplies the attachments, which are joined to the checked values. A failed check shows
    // its message and sends nothing.
    if (check.ok) run((attachment) => membersApi.switchCard(card.id, { ...check.value, attachment }));
    else void showAlert('提示', check.message);
  }

  return (
    <>
      <Hint lines={0}>
        {`当前状态：${CARD_STATUS_TEXT[card.status] ?? '未知'}。停用后剩余有效期冻结，恢复使用时再接着算。`}
      </Hint>
      <ChoiceField<number>
        required
        inline
        label="是否启用"
        options={SWITCHES}
        value={form.operate}
        onChange={(operate) => change({ operate })}
      />
      {resumes && (
        <ChoiceField
          required
          label="启用方式"
          options={OPEN_METHODS}
          value={form.openMethod}
          onChange={(openMethod) => change({ openMethod })}
        />
      )}
      {resumes && form.openMethod === OPEN_METHOD.later && (
        <DayField
          label="启用时间"
          placeholder="请选择延迟启用日期"
          value={form.openAt}
          min={today}
          onChange={(openAt) => change({ openAt })}
        />
      )}
      {remarkBlock}
      {submitButton(submit)}
    </>
  );
}

/**
 * Asked before the request because voiding a card cannot be undone.
 */
const VOID_QUESTION = {
  title: '注意',
  message: '确定注销该存储卡？操作不可逆的，请谨慎操作！',
  destructive: true,
};

/**
 * Has no fields of its own beside the remark. `pass({})` is a check that succeeds with no
 * arguments, so the form can take the same way through `apply` as the others.
 */
export function CancellationForm(props: OpFormProps) {
  const { apply, remarkBlock, submitButton } = useOpSubmit(props);
  return (
    <>
      <Hint lines={0}>只有没用过的卡可以注销；线上支付购买的卡请走退卡。</Hint>
      {remarkBlock}
      {submitButton(() => apply(pass({}), { confirm: VOID_QUESTION }))}
    </>
  );
}

/**
 * No is the number 2, not 0 or false, so the value must not be tested for truth.
 */
const NEW_OR_NOT = [
  { value: 1, label: '是' },
  { value: 2, label: '否' },
];

/**
 * Maps each list of options to the kind of option the picker shows. Advisors and coaches are both
 * staff. A new source in `STAT_FIELDS` needs an entry here and in `lists`.
 */
const KIND_OF = { channels: 'other', stadiums: 'stadium', advisors: 'staff', coaches: 'staff' } as const;

/**
 * Edits whom and what a card's sale is counted for. The portal decides which fields appear, and
 * every list is loaded only if a visible field draws on it.
 */
export function StatisticsForm(props: OpFormProps) {
  const { card } = props;
  const { apply, remarkBlock, submitButton } = useOpSubmit(props);
  const [form, change] = useEdits(statisticsInitial(card), props.type);
  // Also passed to `statisticsArgs`, so the request is built with the same set of fields that
  // staff could see.
  const keys = statFieldsForPortal(useWorkStore((s) => s.portal));
  // Filtering keeps the order of `STAT_FIELDS`, whatever the order of `keys`.
  const fields = STAT_FIELDS.filter(({ key }) => keys.includes(key));
  const shows = (list: keyof typeof KIND_OF) => fields.some(({ source }) => source === list);
  // All four hooks run on every render, as React requires. The first argument tells each whether
  // its list is needed, so a hidden field does not skip a hook.
  const lists = {
    channels: useMemberOptions(shows('channels'), membersApi.channels),
    stadiums: useMemberOptions(shows('stadiums'), getStadiums),
    advisors: useMemberOptions(shows('advisors'), membersApi.sellAdvisors),
    coaches: useMemberOptions(shows('coaches'), membersApi.coaches),
  };
  // An id that is not among the options gets one of two texts. If it is still the card's own, the
  // field says that the old assignment is kept. If staff changed it, the bare number is shown.
  return (
    <>
      <ChoiceField
        required
        inline
        label="是否新客"
        options={NEW_OR_NOT}
        value={form.isNew}
        onChange={(isNew) => change({ isNew })}
      />
      {fields.map(({ key, label, source, placeholder }) => (
        <OneOptionField
          key={key}
          required
          label={label}
          placeholder={key === 'salesOrigin' ? '默认渠道' : placeholder}
          title={`选择${label}`}
          kind={KIND_OF[source]}
          list={lists[source]}
          value={form[key]}
          unknownText={form[key] === card[key] ? '保持原归属（已不在可选名单）' : `编号 ${form[key]}`}
          onChange={(id) => change({ [key]: id })}
        />
      ))}
      {remarkBlock}
      {submitButton(() => apply(statisticsArgs(form, card, keys)))}
    </>
  );
}
