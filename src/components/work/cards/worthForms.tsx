// The forms that change what a card holds.
import { useState } from 'react';

import { TextField } from '@/components/ui';
import {
  ChangeRow,
  ChoiceField,
  FieldLabel,
  Hint,
  PickerField,
  ReadonlyField,
  ymd,
} from '@/components/work/kit';
import { DayField } from '@/components/work/members/dayFields';
import { MemberPicker } from '@/components/work/members/MemberPicker';
import { useKept } from '@/lib/load/useKept';
import { useToday } from '@/lib/load/useNow';
import { fail, levelingArgs, levelingInitial, pass, worthNoun } from '@/lib/work/cards/operationForms';
import {
  checkedTarget,
  settledTransfer,
  TRANSFER_TO,
  transferArgs,
  transferFigures,
  transferInitial,
  typedTransfer,
  type TransferDraft,
  type TransferForm,
} from '@/lib/work/cards/transferForm';
import { cardUnit, remainingWorth, worthWithUnit } from '@/lib/work/cards/worth';
import { bareCents, centsWithUnit, formatCents } from '@/lib/work/kit/money';
import { memberLabel } from '@/lib/work/members/memberSearch';
import { useWorkStore } from '@/lib/workSession/workStore';

import { CardOpTargetPicker } from './CardOpTargetPicker';
import { UnitInput, useOpSubmit, type OpFormProps } from './useOpSubmit';
import { useSeenFigures } from './useSeenFigures';

const RECEIVERS = [
  { value: TRANSFER_TO.holder, label: '转给自己' },
  { value: TRANSFER_TO.other, label: '转给他人' },
];

/**
 * Typing changes the draft, leaving a field settles or checks it, and the button turns it into
 * args. The figures that follow from the form are not stored but worked out on each render.
 */
export function TransferCardForm(props: OpFormProps) {
  const { card } = props;
  const { itemType, category, stadiumId } = card;
  const { apply, remarkBlock, submitButton } = useOpSubmit(props);
  // Undefined if the store list lacks this id. The target picker then gets an object with just the
  // id, or null if the card has no stadium.
  const store = useWorkStore((s) => s.stadiums.find(({ id }) => id === stadiumId));
  // Form and warning share one state, so a single updater can correct a figure and explain it at
  // once.
  const [{ form, warning }, setDraft] = useKept<TransferDraft>(props.type, {
    form: transferInitial(),
    warning: '',
  });
  // The form itself holds only the member's id. This is the text to show for it, so the two must
  // be set together.
  const [receiverName, setReceiverName] = useKept('receiver', '');
  const [picking, setPicking] = useState(false);
  const today = ymd(useToday());
  const { target } = form;
  // A value of 0 leaves the outgoing value field blank, and a null fee drops the bracketed fee
  // from the hint.
  const { value, fee } = transferFigures(form, card);

  // Sets fields as they are, without working out others, and leaves the warning alone. Building on
  // `held` lets several calls in one event add up.
  const change = (changes: Partial<TransferForm>) =>
    setDraft((held) => ({ ...held, form: { ...held.form, ...changes } }));
  // Merges the changes first and then settles the whole draft against the card, so the result
  // already reflects a newly picked target. On blur it is called without changes.
  const settle = (changes?: Partial<TransferForm>) =>
    setDraft((held) => settledTransfer({ ...held, form: { ...held.form, ...changes } }, card));

  function submit() {
    const check = transferArgs(form, card);
    // Passes the failed check on, because `apply` shows its message and sends nothing.
    if (!check.ok) return apply(check);
    // The fee is not an argument of the operation; it travels as text in the remark. A fee of 1500
    // cents adds a note ending in centsWithUnit(1500), and a fee of 0 adds none.
    const { handlingFee, ...args } = check.value;
    apply(pass(args), {
      note: handlingFee > 0 ? `；转卡手续费${centsWithUnit(handlingFee)}` : '',
    });
  }

  return (
    <>
      <UnitInput
        required
        label={`转出${worthNoun(itemType)}`}
        unit={cardUnit(itemType, category)}
        placeholder={`卡内剩余 ${worthWithUnit(remainingWorth(card), itemType, category)}`}
        value={form.originalWorth}
        onChangeText={(typed) => setDraft((held) => typedTransfer(held, typed, card))}
        onBlur={() => settle()}
      />
      <ReadonlyField label="转出价值" value={value > 0 ? bareCents(value) : ''} suffix="元" />
      <ChoiceField<number>
        required
        inline
        label="接受人"
        options={RECEIVERS}
        value={form.isMy}
        onChange={(isMy) => change({ isMy })}
      />
      {form.isMy === TRANSFER_TO.other && (
        <PickerField
          required
          label="选择会员"
          placeholder="选择会员"
          value={receiverName}
          onPress={() => setPicking(true)}
        />
      )}
      <FieldLabel required text="转入卡项" />
      <CardOpTargetPicker
        card={card}
        stadium={store ?? (stadiumId ? { id: stadiumId } : null)}
        value={target}
        onChange={(item) => settle({ target: item })}
      />
      <UnitInput
        required
        label={`转入${worthNoun(target?.itemType ?? 0)}`}
        unit={target ? cardUnit(target.itemType, target.category) : ''}
        value={form.targetWorth}
        onChangeText={(targetWorth) => change({ targetWorth })}
        onBlur={() => setDraft(checkedTarget)}
      />
      <UnitInput
        required
        label="转入价值"
        unit="元"
        value={form.targetAmount}
        onChangeText={(targetAmount) => change({ targetAmount })}
        onBlur={() => setDraft(checkedTarget)}
      />
      <Hint lines={0}>
        {`转入价值默认等于转出价值；改小后差额记为转卡手续费${fee === null ? '' : `（当前手续费 ${formatCents(fee)}）`}。`}
      </Hint>
      {!!warning && (
        <Hint tone="warn" lines={0}>
          {warning}
        </Hint>
      )}
      <DayField
        label="过期时间"
        value={form.expiredAt}
        min={today}
        onChange={(expiredAt) => change({ expiredAt })}
      />
      {remarkBlock}
      {submitButton(submit)}
      <MemberPicker
        visible={picking}
        allowCreate={false}
        onPick={(member) => {
          // Sets the id before the label and closes the picker; the label is trimmed in case the
          // phone is blank.
          change({ toMemberId: member.id });
          setReceiverName(`${memberLabel(member)} ${member.phone}`.trim());
          setPicking(false);
        }}
        onClose={() => setPicking(false)}
      />
    </>
  );
}

/**
 * Overwrites figures of the card with absolute ones, so they must be based on what the user saw.
 * Suppose the card showed 100, the user typed 80, and someone else's change has since made it 90:
 * sending 80 would wipe out that change. The card is therefore read again on submitting, and the
 * form starts over from 90.
 */
export function LevelingForm(props: OpFormProps) {
  const { apply, remarkBlock, submitButton } = useOpSubmit(props);
  // This `card` may be older than `props.card`: from the first typed character on, it stays the
  // one the user was looking at.
  const { card, form, change, hasMoved } = useSeenFigures(props, levelingInitial);
  // The same function fills the form at the start, so an untouched field equals the original shown
  // beside it.
  const present = levelingInitial(card);
  const unit = cardUnit(card.itemType, card.category);
  // Each key must be a field of the leveling form, since it indexes both `form` and `present`; `as
  // const` keeps the keys literal for that.
  const rows = [
    { key: 'surplusAmount', label: '剩余金额', unit: '元', placeholder: '剩余金额' },
    { key: 'worth', label: '购买', unit, placeholder: '购买量' },
    { key: 'surplusWorth', label: '剩余购买量', unit, placeholder: '剩余购买量' },
  ] as const;

  function submit() {
    const check = levelingArgs(form, card);
    apply(check, {
      // `hasMoved` does more than compare: on a difference it also puts the new card and its
      // figures into the form, discarding what was typed. If nothing moved, the check made at the
      // press still holds and is sent.
      anew: (now) => (hasMoved(now) ? fail('卡内余额刚有变动，请核对后重新填写') : check),
    });
  }

  return (
    <>
      {rows.map(({ key, placeholder, ...row }) => (
        <ChangeRow key={key} {...row} original={present[key]}>
          <TextField
            accessibilityLabel={placeholder}
            placeholder={placeholder}
            keyboardType="decimal-pad"
            value={form[key]}
            onChangeText={(typed) => change({ [key]: typed })}
          />
        </ChangeRow>
      ))}
      {remarkBlock}
      {submitButton(submit)}
    </>
  );
}
