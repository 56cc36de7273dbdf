import { useState } from 'react';

import { Chip } from '@/components/ui';
import { HqStadiumFilter } from '@/components/work/core/HqStadiumFilter';
import {
  CampusChips,
  CARD_CATEGORY_OPTIONS,
  ChipOptionGroup,
  DetailRow,
  FilterEntry,
  FilterRow,
  Hint,
  MemberOptionSheet,
  optionLabel,
  OptionSheet,
  pickedOptionsText,
  PickRow,
  RangeFilter,
  ReportFilterBar,
  singleFilter,
  Stars,
  toggleOption,
  useMemberOptions,
  useReportScope,
  useStaffOptions,
  type DaySpan,
} from '@/components/work/kit';
import * as financeReportsApi from '@/lib/work/facades/financeReportsApi';

import { Section, Specimen } from '../../Section';

const COACHES = [
  { id: 1, name: '马骁', hint: '朝阳公园店 · 网球' },
  { id: 2, name: '韩东', hint: '朝阳公园店 · 匹克球' },
  { id: 3, name: '苏晴', hint: '望京店 · 羽毛球' },
  { id: 4, name: '罗志强', hint: '休假中', disabled: true },
];

export default function Filters() {
  return (
    <Section title="筛选">
      <Coaches />
      <Report />
      <Stores />
      <Colleague />
      <Specimen name="DetailRow, Stars" onCard>
        <DetailRow label="课程评价">
          <Stars value={3.5} />
        </DetailRow>
        <DetailRow label="教练评价">
          <Stars />
        </DetailRow>
      </Specimen>
    </Section>
  );
}

function Coaches() {
  const [ids, setIds] = useState<number[]>([]);
  const [open, setOpen] = useState(false);
  const [days, setDays] = useState<DaySpan | null>(null);
  return (
    <>
      <Specimen name="FilterEntry, OptionSheet, RangeFilter">
        <FilterRow>
          <FilterEntry
            text={pickedOptionsText(COACHES, ids, '全部教练')}
            active={ids.length > 0}
            count={ids.length}
            onPress={() => setOpen(true)}
            onClear={() => setIds([])}
          />
          <RangeFilter label="上课日期" value={days} onChange={setDays} />
        </FilterRow>
        <OptionSheet
          multiple
          visible={open}
          title="选择教练"
          clearLabel="全部教练"
          options={COACHES}
          value={ids}
          onChange={setIds}
          onClose={() => setOpen(false)}
        />
      </Specimen>
      <Specimen name="ChipOptionGroup" onCard>
        <ChipOptionGroup
          multiple
          kind="staff"
          unit="人"
          options={COACHES}
          selected={ids}
          onPress={(id) => setIds(toggleOption(ids, id))}
          before={<Chip size="sm" label="不指定" selected={ids.length === 0} onPress={() => setIds([])} />}
        />
      </Specimen>
    </>
  );
}

function Report() {
  const { advisors, hint } = useStaffOptions();
  const { dims, dim, setDim } = useReportScope('card');
  const [advisorIds, setAdvisorIds] = useState<string[]>([]);
  const [category, setCategory] = useState('');
  const dimOptions = dims.map(({ key, label }) => ({ value: key, label }));
  return (
    <Specimen name="ReportFilterBar">
      <ReportFilterBar
        items={[
          {
            key: 'advisor',
            placeholder: '全部销售',
            multiple: true,
            options: advisors,
            hint,
            values: advisorIds,
            onChange: setAdvisorIds,
          },
          singleFilter('category', '卡类别', CARD_CATEGORY_OPTIONS, category, setCategory),
          singleFilter('dim', '统计方式', dimOptions, dim, setDim, { required: true }),
        ]}
      />
    </Specimen>
  );
}

function Stores() {
  const [storeId, setStoreId] = useState<number | null>(null);
  const { stadiumId } = useReportScope('card');
  return (
    <>
      <Specimen name="CampusChips">
        <CampusChips value={storeId} onChange={setStoreId} />
        <FilterRow>
          <CampusChips compact value={storeId} onChange={setStoreId} />
          <CampusChips compact line value={storeId} onChange={setStoreId} />
        </FilterRow>
      </Specimen>
      <Specimen name="HqStadiumFilter">
        <FilterRow>
          <HqStadiumFilter />
          <Hint>{`stadiumId=${stadiumId ?? ''}`}</Hint>
        </FilterRow>
      </Specimen>
    </>
  );
}

function Colleague() {
  const [open, setOpen] = useState(false);
  const [id, setId] = useState<number | null>(null);
  const staff = useMemberOptions(open, financeReportsApi.staffOptions);
  return (
    <Specimen name="MemberOptionSheet">
      <PickRow card label="跟进人" value={optionLabel(staff.options, id)} onPress={() => setOpen(true)} />
      <MemberOptionSheet
        {...staff}
        visible={open}
        title="选择跟进人"
        clearLabel="不指定"
        value={id}
        onPick={setId}
        onClose={() => setOpen(false)}
      />
    </Specimen>
  );
}
