// The fields that are more than one text or one choice.
import { useState } from 'react';
import { Text } from 'react-native';

import { blockStyles, FieldLabel, OptionPickRow, PickRow } from '@/components/work/kit';
import {
  financeAccountChoices,
  financeAccountKey,
  financeAccountLabel,
  financeAccountSummary,
} from '@/lib/work/documents/account';
import { centerKeys, financeCostCenterOptions, plainOptions } from '@/lib/work/documents/choices';
import type { FinanceFormField } from '@/lib/work/documents/fields';
import {
  FINANCE_PLACEHOLDER,
  FINANCE_SEAL_TYPES,
  financeShareMark,
  numberedOptions,
} from '@/lib/work/documents/labels';

import { inDetails } from './bindings';
import { DraftText, FormBlock } from './DraftText';
import { FinanceAccountSheet } from './FinanceAccountSheet';
import { MultiPickRow } from './MultiPickRow';
import { useDraft, useDraftStore, useScope } from './useDraft';

/**
 * The id has served its purpose once the component for the field is chosen.
 */
export type FieldProps = Omit<FinanceFormField, 'id'>;

/**
 * For labels drawn as plain text. Rows that take required as a prop get the bare label instead.
 */
export const labelOf = ({ label, required }: FieldProps) => (required ? `${label} *` : label);

/**
 * Cannot be edited: the name comes from the loaded options, not from the details, and a dash is
 * the placeholder while there is none.
 */
export function ApplicantField(field: FieldProps) {
  const name = useDraft(({ options }) => options?.applicant.name);
  return <PickRow {...field} value={name} placeholder="—" />;
}

/**
 * Takes one of three shapes: a fixed row, a free text or a picker. All of them read
 * details.department, so a change of shape keeps the value.
 */
export function DepartmentField(field: FieldProps) {
  const { editDetails } = useDraftStore();
  const { department, channel } = useDraft(({ details }) => ({
    department: details.department,
    channel: details.channel,
  }));
  const known = useDraft(({ options }) => options?.departments ?? []);

  // Tested before the known departments, so under this channel the department cannot be changed
  // here, whatever the options hold.
  if (channel === 'all') return <PickRow {...field} value={department} />;
  // A picker would have nothing to offer, so the user types the department.
  if (known.length === 0) {
    return (
      <FormBlock>
        <DraftText
          {...inDetails('department')}
          label={labelOf(field)}
          placeholder={FINANCE_PLACEHOLDER.text}
          maxLength={200}
        />
      </FormBlock>
    );
  }
  // Adds the current department in case it is not among the known ones; otherwise the picker would
  // have no option for it. The Set removes a repeat and the filter an empty name: known A and B
  // with B chosen give A, B; with C chosen they give A, B, C.
  const names = [...new Set([...known, department])].filter(Boolean);
  return (
    <OptionPickRow
      {...field}
      kind="stadium"
      options={plainOptions(names)}
      value={department}
      onChange={(picked) => editDetails({ department: picked })}
    />
  );
}

/**
 * Works with keys and uses names only as labels. A confirmed pick reaches pickCenters as a list of
 * keys, and making cost centers of them is left to the store.
 */
export function CostCentersField(field: FieldProps) {
  const { pickCenters } = useDraftStore();
  // The options follow the scope. A picked key outside it is dropped at the next confirm, because
  // MultiPickRow returns only values found among its options.
  const scope = useScope();
  const stores = useDraft(({ options }) => options?.stores ?? []);
  const picked = useDraft(({ details }) => centerKeys(details.costCenters));
  return (
    <MultiPickRow
      {...field}
      always
      kind="stadium"
      options={financeCostCenterOptions(scope, stores).map(({ key, name }) => ({ value: key, label: name }))}
      values={picked}
      emptyText="当前审批组 / 区域下没有可选的成本中心"
      onChange={pickCenters}
    />
  );
}

/**
 * Draws one amount for each chosen cost center. The typed text is kept in shareInputs under the
 * center's key and not its position, so an amount stays with its center when the order changes;
 * only the mark before the name follows the position.
 */
export function SharesField({ label, placeholder }: FieldProps) {
  const centers = useDraft(({ details }) => details.costCenters);
  return (
    <FormBlock>
      <FieldLabel text={label} />
      {centers.map(({ key, name }, index) => (
        <DraftText
          key={key}
          label={financeShareMark(index) + name}
          accessibilityLabel={`${name} 分摊金额`}
          placeholder={placeholder}
          inputMode="decimal"
          read={({ shareInputs }) => shareInputs[key]}
          write={(store, amount) => store.editShare(key, amount)}
        />
      ))}
      <Text style={blockStyles.muted}>
        {centers.length > 0 ? '各成本中心金额合计须等于申请金额。' : '请先选择成本中心。'}
      </Text>
    </FormBlock>
  );
}

/**
 * Lets the user pick an account or fill one in on a sheet. Both ways end in the same write to
 * details.account, and the sheet starts from the account that is current when it opens.
 */
export function AccountField(field: FieldProps) {
  const { editDetails } = useDraftStore();
  const account = useDraft(({ details }) => details.account);
  const saved = useDraft(({ options }) => options?.accounts ?? []);
  const [editing, setEditing] = useState(false);
  // Built from the saved accounts and the draft's own. The keys have to agree with
  // financeAccountKey, which is used below to mark the current choice.
  const choices = financeAccountChoices(saved, account);
  const edit = () => setEditing(true);

  // With choices, the field's row is a picker and a second row opens the sheet, worded as changing
  // or adding by whether an account is set. Without choices, the field's row opens the sheet
  // itself. A picked key that matches no choice would set the account to undefined.
  return (
    <>
      {choices.length > 0 ? (
        <>
          <OptionPickRow
            {...field}
            options={choices.map((choice) => ({
              value: choice.key,
              label: financeAccountLabel(choice.account),
            }))}
            value={account && financeAccountKey(account)}
            onChange={(picked) =>
              editDetails({ account: choices.find(({ key }) => key === picked)?.account })
            }
          />
          <PickRow label={account ? '修改账户' : '添加账户'} placeholder="" onPress={edit} />
        </>
      ) : (
        <PickRow {...field} placeholder="添加账户" onPress={edit} />
      )}
      {account && (
        <Text selectable style={blockStyles.muted}>
          {financeAccountSummary(account)}
        </Text>
      )}
      <FinanceAccountSheet
        visible={editing}
        initial={account}
        onSave={(cleaned) => editDetails({ account: cleaned })}
        onClose={() => setEditing(false)}
      />
    </>
  );
}

export function SealTypesField(field: FieldProps) {
  const { editSeal } = useDraftStore();
  // A draft without a seal shows no types. Nothing is written until a pick is confirmed, which
  // then goes through editSeal.
  const types = useDraft(({ details }) => details.seal?.types ?? []);
  return (
    <MultiPickRow
      {...field}
      options={numberedOptions(FINANCE_SEAL_TYPES)}
      values={types}
      onChange={(picked) => editSeal({ types: picked })}
    />
  );
}
