import { useState, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Chip, Sheet, spacing } from '@/components/ui';
import { ChoiceField, FieldLabel, FilterRow, PickerField, type Pending } from '@/components/work/kit';
import { toggled } from '@/lib/format/toggled';
import * as membersApi from '@/lib/work/facades/membersApi';
import {
  memberFilterKeys,
  memberFiltersInitial,
  rangeText,
  type MemberFilters,
} from '@/lib/work/members/filters';
import { MEMBER_BUSINESS_TYPES, MEMBER_STATUS_OPTIONS, MEMBER_TYPE_OPTIONS } from '@/lib/work/members/labels';
import { useWorkStore } from '@/lib/workSession/workStore';

import { MemberDateRangeSheet } from './dateSheets';
import { ManyOptionsField } from './ManyOptionsField';
import { ResetAndConfirm } from './ResetAndConfirm';

const LISTS = {
  advisorId: { label: '销售', placeholder: '全部销售（可多选）', load: membersApi.advisors },
  groupId: { label: '客户分组', placeholder: '全部分组（可多选）', load: membersApi.groups },
  channelId: { label: '客户来源', placeholder: '全部来源（可多选）', load: membersApi.channels },
};

const MEMBER_TYPES = [{ value: null, label: '全部客户' }, ...MEMBER_TYPE_OPTIONS];

interface MemberFilterSheetProps {
  pending: Pending<MemberFilters>;
  onApply: (filters: MemberFilters) => void;
}

export function MemberFilterSheet({ pending, onApply }: MemberFilterSheetProps) {
  const { choice: filters, setChoice } = pending;
  const keys = memberFilterKeys(useWorkStore((s) => s.portal));
  const [pickingDays, setPickingDays] = useState(false);
  const change = (changes: Partial<MemberFilters>) => setChoice({ ...filters, ...changes });

  const listField = (key: keyof typeof LISTS) =>
    keys.includes(key) && (
      <ManyOptionsField {...LISTS[key]} ids={filters[key]} onChange={(ids) => change({ [key]: ids })} />
    );

  return (
    <Sheet
      visible={pending.visible}
      title="筛选"
      maxHeightRatio={0.85}
      onClose={pending.close}
      footer={
        <ResetAndConfirm
          resetTitle="重置"
          onReset={() => setChoice(memberFiltersInitial())}
          onConfirm={() => {
            onApply(filters);
            pending.close();
          }}
        />
      }
    >
      <View style={styles.fields}>
        {listField('advisorId')}
        <Chips label="状态" hint="可多选；不选只看正常和停用的客户">
          <Chip
            size="sm"
            label="全部状态"
            selected={filters.statuses.length === 0}
            onPress={() => change({ statuses: [] })}
          />
          {MEMBER_STATUS_OPTIONS.map(({ value, label }) => (
            <Chip
              key={value}
              checkbox
              size="sm"
              label={label}
              selected={filters.statuses.includes(value)}
              onPress={() => change({ statuses: toggled(filters.statuses, value) })}
            />
          ))}
        </Chips>
        <ChoiceField
          label="业务类型"
          options={MEMBER_BUSINESS_TYPES}
          value={filters.businessType}
          onChange={(businessType) => change({ businessType })}
        />
        <Chips label="客户类型" hint="按上面选的业务类型算">
          {MEMBER_TYPES.map(({ value, label }) => (
            <Chip
              key={label}
              size="sm"
              label={label}
              selected={filters.memberType === value}
              onPress={() => change({ memberType: value })}
            />
          ))}
        </Chips>
        {listField('groupId')}
        {listField('channelId')}
        <PickerField
          label="加入时间"
          placeholder="选择加入时间"
          value={rangeText(filters.dateStart, filters.dateEnd)}
          onPress={() => setPickingDays(true)}
        />
      </View>
      <MemberDateRangeSheet
        visible={pickingDays}
        title="选择加入时间"
        start={filters.dateStart}
        end={filters.dateEnd}
        onConfirm={(dateStart, dateEnd) => change({ dateStart, dateEnd })}
        onClose={() => setPickingDays(false)}
      />
    </Sheet>
  );
}

function Chips({ label, hint, children }: { label: string; hint: string; children: ReactNode }) {
  return (
    <View style={styles.chips}>
      <FieldLabel text={label} hint={hint} />
      <FilterRow>{children}</FilterRow>
    </View>
  );
}

const styles = StyleSheet.create({
  fields: { gap: spacing.md },
  chips: { gap: 6 },
});
