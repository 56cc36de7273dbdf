/*
 * Lays out the inputs for a personnel case: the employee, the case type and the effective date,
 * followed by fields that depend on the type. The type is itself a draft field that comes back
 * through the scope, so picking another one swaps the lower part of the form. Types without a
 * branch here show just the common fields.
 */
import { Text } from 'react-native';
import { useStore } from 'zustand';

import { blockStyles, hrOptions, RangeField } from '@/components/work/kit';
import { TRANSFER_ROLES } from '@/lib/work/hr/creation';
import { CASE_TYPES } from '@/lib/work/hr/labels';
import { staffOptions } from '@/lib/work/hr/texts';
import { idOptions } from '@/lib/work/kit/options';

import { DraftField, DraftPick, type CreationForm, type SectionFieldsProps } from './draftFields';

/**
 * The draft inputs work with strings, so this yes-or-no choice is held as 'true' or 'false'.
 */
const INSURANCE = hrOptions({ true: '启用', false: '不启用' });

/**
 * Switching type hides fields without clearing them: a probationEnd typed for 'onboarding' is
 * still in the draft after a change to 'salary'.
 */
export function CaseFields({ form, scope: { type }, choices }: SectionFieldsProps) {
  return (
    <>
      <DraftPick form={form} name="staffId" label="员工" options={staffOptions(choices.people.data ?? [])} />
      <DraftPick form={form} name="type" label="流程类型" options={hrOptions(CASE_TYPES)} />
      <DraftField form={form} name="effectiveDate" label="生效日期 YYYY-MM-DD" />
      {type === 'onboarding' && (
        <DraftField form={form} name="probationEnd" label="试用期结束日期 YYYY-MM-DD（选填）" />
      )}
      {type === 'regular' && <DraftField form={form} name="regularDate" label="转正日期 YYYY-MM-DD" />}
      {type === 'renewal' && <ContractTerm form={form} />}
      {type === 'transfer' && (
        <>
          <DraftPick
            form={form}
            name="targetStadiumId"
            label="调入门店"
            options={idOptions(choices.campuses.data)}
          />
          <DraftPick form={form} name="targetRole" label="调整后岗位" options={TRANSFER_ROLES} />
        </>
      )}
      {type === 'salary' && (
        <>
          <DraftPick
            form={form}
            name="salaryTemplateId"
            label="新薪酬模板"
            options={idOptions(choices.salary.data)}
          />
          <DraftPick form={form} name="enableTax" label="五险一金" options={INSURANCE} />
          <Text style={blockStyles.muted}>调薪按月初生效，请先准备新薪酬模板。</Text>
        </>
      )}
    </>
  );
}

/**
 * Its own component, so the two date subscriptions exist only while a renewal is shown. Both ends
 * are written in one setState, so no subscriber sees a new start beside an old end.
 */
function ContractTerm({ form }: { form: CreationForm }) {
  const start = useStore(form, (draft) => draft.contractStart);
  const end = useStore(form, (draft) => draft.contractEnd);
  return (
    <RangeField
      required
      variant="box"
      label="合同期限"
      start={start}
      end={end}
      onChange={(contractStart, contractEnd) => form.setState({ contractStart, contractEnd })}
    />
  );
}
