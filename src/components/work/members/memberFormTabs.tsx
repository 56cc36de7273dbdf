/*
 * Groups of inputs for editing a member: internal data, personal data and student data. All of
 * them work on one shared draft, reading values from its form and reporting edits as partial
 * changes, so the owner of the draft must merge each change into the rest. Nothing is saved here.
 * Relations to other records load their own option lists, and some inputs appear or vanish
 * depending on other values in the draft.
 */
import { useState } from 'react';

import { TextField } from '@/components/ui';
import {
  ChoiceField,
  InputField,
  OneOptionField,
  PickerField,
  ReadonlyField,
  useMemberOptions,
  useToday,
} from '@/components/work/kit';
import { capitalCode } from '@/lib/format/text';
import * as membersApi from '@/lib/work/facades/membersApi';
import { GENDER_OPTIONS } from '@/lib/work/leads/labels';
import type { MemberForm, MemberText } from '@/lib/work/members/form';
import { MEMBER_RELATION_CLEAR, PARENT_RELATIONS, type MemberRelation } from '@/lib/work/members/labels';
import { ageFieldText } from '@/lib/work/members/profile';
import type { Member } from '@/lib/work/members/types';
import { getStadiums } from '@/lib/workSession/api';
import { useWorkStore } from '@/lib/workSession/workStore';

import { MemberDateSheet } from './dateSheets';
import { ManyOptionsField } from './ManyOptionsField';

/**
 * The form, whether its texts may be edited, and the way to change it. change receives only the
 * fields that differ, for example { school: 'A' }, and never a whole form from these components.
 */
export interface Draft {
  form: MemberForm;
  editable: boolean;
  change: (changes: Partial<MemberForm>) => void;
}

/** The props of the input for one of the form's texts. */
export const inputOf = (
  { form, editable, change }: Draft,
  key: MemberText | 'age' | 'height' | 'weight',
  label: string,
  maxLength: number,
) => ({
  label,
  maxLength,
  editable,
  placeholder: `请输入${label}`,
  value: form[key],
  // The computed key makes the change name just this field, so typing in one input leaves the
  // others alone.
  onChangeText: (typed: string) => change({ [key]: typed }),
});

/**
 * Keyed by the form's own field names, so one relation name finds the label and loader here, the
 * value in the draft and the field to change. The loaders are fixed references at module level,
 * which keeps them the same from one render to the next.
 */
const RELATIONS = {
  channelId: { label: '客户来源', placeholder: '默认渠道', load: membersApi.channels },
  groupId: { label: '会员分组', placeholder: '默认分组', load: membersApi.groups },
  stadiumId: { label: '归属门店', placeholder: '无归属门店', load: getStadiums },
  advisorId: { label: '销售顾问', placeholder: '请选择销售顾问', load: membersApi.sellAdvisors },
  coachId: { label: '教练/老师', placeholder: '请选择教练/老师', load: membersApi.coaches },
};

interface RelationFieldProps {
  draft: Draft;
  member: Member;
  relation: MemberRelation;
  clearable?: boolean;
}

/**
 * One picker for any of the relations above. Without clearable the clear label is undefined, so
 * the picker is given no text for clearing the relation.
 */
function RelationField({ draft, member, relation, clearable = true }: RelationFieldProps) {
  const { label, placeholder, load } = RELATIONS[relation];
  const list = useMemberOptions(true, load);
  const id = draft.form[relation];
  // Text for an id that the loaded list lacks. If the member has coachId 7 and the draft still has
  // 7, it says that the original value is kept; if the draft holds 9, it shows the number 9. While
  // the list is loading an ellipsis is shown instead, since an id cannot be called unlisted before
  // the list is there.
  const unlisted = id === member[relation] ? '保持原值（已不在可选名单）' : `编号 ${id}`;
  return (
    <OneOptionField
      label={label}
      placeholder={placeholder}
      list={list}
      value={id}
      unknownText={list.loading ? '…' : unlisted}
      clearLabel={clearable ? MEMBER_RELATION_CLEAR[relation] : undefined}
      onChange={(picked) => draft.change({ [relation]: picked })}
    />
  );
}

interface InternalFieldsProps {
  draft: Draft;
  member: Member;
  /** Tags that could not be read are not offered: saving would replace them unseen. */
  withTags: boolean;
  canClearStadium: boolean;
}

export function InternalFields({ draft, member, withTags, canClearStadium }: InternalFieldsProps) {
  // The advisor picker is left out in the sales portal; the draft's advisorId is then not touched
  // by these fields.
  const portal = useWorkStore((s) => s.portal);
  const field = { draft, member };
  return (
    <>
      <RelationField {...field} relation="channelId" />
      <RelationField {...field} relation="groupId" />
      <RelationField {...field} relation="stadiumId" clearable={canClearStadium} />
      {portal !== 'sales' && <RelationField {...field} relation="advisorId" />}
      <RelationField {...field} relation="coachId" />
      {withTags && (
        <ManyOptionsField
          label="会员标签"
          placeholder="请选择会员标签"
          unknownPrefix="标签 "
          emptyText="还没有会员标签，请先在电脑端添加"
          load={membersApi.tags}
          ids={draft.form.tagIds}
          onChange={(tagIds) => draft.change({ tagIds })}
        />
      )}
      <TextField multiline {...inputOf(draft, 'remark', '备注', 255)} />
    </>
  );
}

export function PersonalFields({ draft }: { draft: Draft }) {
  const { form, change } = draft;
  // Needed for the age, which is worked out from the birthday as of this day and not read from the
  // form.
  const today = useToday();
  // The birthday sheet is optional, so its reset button can confirm no day. The field then falls
  // back from the calculated, read-only age to the typed one. Picking a birthday changes only
  // birthday: a typed age stays in the draft although its input is gone.
  const [pickingBirthday, setPickingBirthday] = useState(false);
  return (
    <>
      <InputField {...inputOf(draft, 'realName', '实名姓名', 50)} />
      <InputField {...inputOf(draft, 'idCard', '身份证号码', 20)} meaning={capitalCode} />
      <ChoiceField
        inline
        label="性别"
        options={GENDER_OPTIONS}
        value={form.gender}
        onChange={(gender) => change({ gender })}
      />
      {form.birthday ? (
        <ReadonlyField label="年龄" value={ageFieldText(form.birthday, today) || '按生日计算'} />
      ) : (
        <InputField {...inputOf(draft, 'age', '年龄', 3)} unit="岁" keyboardType="number-pad" />
      )}
      <PickerField
        label="生日"
        placeholder="请选择生日"
        value={form.birthday}
        onPress={() => setPickingBirthday(true)}
      />
      <InputField {...inputOf(draft, 'height', '身高', 3)} unit="cm" keyboardType="number-pad" />
      <InputField {...inputOf(draft, 'weight', '体重', 3)} unit="kg" keyboardType="number-pad" />
      <MemberDateSheet
        optional
        visible={pickingBirthday}
        title="选择生日"
        value={form.birthday}
        onConfirm={(birthday) => change({ birthday })}
        onClose={() => setPickingBirthday(false)}
      />
    </>
  );
}

/**
 * The values are the numbers 1 and 0 because isStudent is held as a number and compared with 1
 * below; a boolean would not match.
 */
const YES_OR_NO = [
  { value: 1, label: '是' },
  { value: 0, label: '否' },
];

/**
 * The label doubles as the value, so the draft stores the relation's text itself and not an index
 * or code. Changing a label therefore changes what is stored for new picks.
 */
const RELATION_OPTIONS = PARENT_RELATIONS.map((label) => ({ value: label, label }));

/**
 * The guardian and school inputs exist only while isStudent is 1. Switching to no changes that one
 * field, so texts already typed stay in the draft and show again when it is switched back.
 */
export function StudentFields({ draft }: { draft: Draft }) {
  const { form, change } = draft;
  return (
    <>
      <ChoiceField
        inline
        label="是否为学生"
        options={YES_OR_NO}
        value={form.isStudent}
        onChange={(isStudent) => change({ isStudent })}
      />
      {form.isStudent === 1 && (
        <>
          <ChoiceField<string>
            label="监护人关系"
            options={RELATION_OPTIONS}
            value={form.parentRelation}
            onChange={(parentRelation) => change({ parentRelation })}
          />
          <InputField {...inputOf(draft, 'parentName', '监护人姓名', 50)} />
          <InputField {...inputOf(draft, 'parentPhone', '监护人手机', 20)} keyboardType="phone-pad" />
          <InputField {...inputOf(draft, 'parentIdCard', '监护人身份证', 20)} meaning={capitalCode} />
          <InputField {...inputOf(draft, 'school', '所在学校', 100)} />
        </>
      )}
    </>
  );
}
