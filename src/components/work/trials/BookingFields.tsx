/*
 * Lays out the rows for booking a trial lesson on one card. The values live in the BookForm that
 * is passed in: the student changes through choose, and everything else through change on the
 * draft. Which rows appear depends on the role, on whether the student was already found and on
 * the form's field flags. Rows draws the dividers between whichever rows are left.
 */
import { Children, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { BareInput, Card, Chip, font, spacing, textStyles, type InputProps } from '@/components/ui';
import { Divider, FilterRow, PickRow, PickRowLabel, SwitchRow } from '@/components/work/kit';
import { joined } from '@/lib/format/text';
import { formatCents } from '@/lib/work/kit/money';
import { staffChoices, TRIAL_SEGMENTS } from '@/lib/work/trials/labels';
import type { BookForm } from '@/lib/work/trials/useBookForm';

import { StaffPickRow } from './StaffPickRow';
import { TrialAttachments } from './TrialAttachments';
import { TrialCoachMember } from './TrialCoachMember';

interface BookingFieldsProps {
  form: BookForm;
  /** The number that the screen was opened with. */
  phone: string;
  /**
   * Locks the choice of the student and the attachments; the other rows do not look at it.
   */
  disabled: boolean;
  onPickMember: () => void;
  /**
   * Passed on to the attachments, so that the screen learns when an upload starts and ends.
   */
  onUploading: (busy: boolean) => void;
}

/**
 * A coach gets TrialCoachMember, whether or not a student was found. Others get the member row
 * only while isFound is false, since the screen shows a found customer on a card of its own. A
 * second booking swaps the price input for the plan's normal price, shown as a dash until the plan
 * has loaded.
 */
export function BookingFields({ form, phone, disabled, onPickMember, onUploading }: BookingFieldsProps) {
  const { plan, student, choose, draft, change, fields, staff, name } = form;
  // A member may have the phone as name. The phone is then left out of the member row, so it is
  // not shown twice.
  const { member } = student;
  return (
    <Rows>
      {form.isCoach && (
        <TrialCoachMember
          scheduleId={plan?.id}
          value={student.entry}
          disabled={disabled}
          onChange={(entry) => choose({ entry })}
        />
      )}
      {!form.isCoach && !student.isFound && (
        <PickRow
          required
          label="会员"
          accessibilityLabel="选择会员"
          placeholder={phone ? `选择或新建会员（${phone}）` : '选择或新建会员'}
          value={joined([name, member?.phone !== name && member?.phone])}
          disabled={disabled}
          onPress={onPickMember}
        />
      )}
      {draft.isSecond ? (
        <PickRow label="体验价格" value={`按单次原价 ${plan ? formatCents(plan.price) : '—'}`} />
      ) : (
        <InputRow
          required
          label="体验价格（元）"
          placeholder="请输入体验价格"
          keyboardType="decimal-pad"
          maxLength={10}
          value={draft.priceText}
          onChangeText={(priceText) => change({ priceText })}
        />
      )}
      {fields.coach && (
        <StaffPickRow
          label="体验教练"
          placeholder="不确定"
          options={form.coachOptions}
          loading={staff.loadsCoaches}
          value={draft.coachId}
          onChange={(coachId) => change({ coachId })}
        />
      )}
      {fields.advisor && (
        <StaffPickRow
          required
          label="销售顾问"
          placeholder="请选择销售顾问"
          options={staffChoices(staff.advisors, '顾问')}
          loading={staff.loadsAdvisors}
          value={draft.advisorId}
          onChange={(advisorId) => change({ advisorId })}
        />
      )}
      <SwitchRow
        label="二次预约"
        hint="二次预约不能按体验价预约"
        value={draft.isSecond}
        onChange={(isSecond) => change({ isSecond })}
      />
      {fields.occupySeat && (
        <SwitchRow
          label="占用名额"
          value={draft.occupySeat}
          onChange={(occupySeat) => change({ occupySeat })}
        />
      )}
      <View style={styles.row}>
        <PickRowLabel text="体验时段" />
        <FilterRow>
          {TRIAL_SEGMENTS.map(({ key, label }) => (
            <Chip
              key={key}
              size="sm"
              label={label}
              selected={key === draft.segment}
              onPress={() => change({ segment: key })}
            />
          ))}
        </FilterRow>
      </View>
      <InputRow
        label="备注"
        placeholder="请输入备注"
        maxLength={255}
        value={draft.remark}
        onChangeText={(remark) => change({ remark })}
      />
      <View style={styles.block}>
        <PickRowLabel text="附件" />
        <TrialAttachments
          urls={draft.attachments}
          scheduleId={plan?.id}
          disabled={disabled || !plan}
          onChange={(attachments) => change({ attachments })}
          onBusy={onUploading}
        />
      </View>
    </Rows>
  );
}

/**
 * Expects its children as a flat array in which hidden rows are falsy. Children.map also calls
 * back for those empty slots, so its index agrees with findIndex. If slots 0 and 1 are empty and
 * slot 2 is the first row, slot 2 gets no divider, slot 3 gets one above it, and an empty slot 4
 * draws nothing. Wrapping several rows in one fragment would make them count as a single row.
 */
function Rows({ children }: { children: ReactNode[] }) {
  const first = children.findIndex(Boolean);
  return (
    <Card style={styles.card}>
      {Children.map(children, (row, index) => (
        <>
          {!!row && index > first && <Divider />}
          {row}
        </>
      ))}
    </Card>
  );
}

/**
 * One label serves as both the visible text and the accessible name. The style comes after the
 * spread, so a style passed by a caller has no effect here, while an aria-label passed by a caller
 * would win.
 */
function InputRow({ label, required, ...input }: InputProps & { label: string; required?: boolean }) {
  return (
    <View style={styles.row}>
      <PickRowLabel text={label} required={required} />
      <BareInput aria-label={label} {...input} style={styles.input} />
    </View>
  );
}

/**
 * The input stretches over the height of the row, which makes the whole area beside the label a
 * target for tapping.
 */
const styles = StyleSheet.create({
  card: { paddingHorizontal: 14, paddingVertical: spacing.xs },
  row: {
    minHeight: 40,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: spacing.sm,
  },
  block: { gap: spacing.sm, paddingVertical: spacing.sm },
  input: {
    ...textStyles.detail,
    flex: 1,
    alignSelf: 'stretch',
    fontWeight: font.weight.semibold,
    textAlign: 'right',
  },
});
