import { useRef, useState, type ReactNode } from 'react';
import { StyleSheet, View, type ScrollViewInstance } from 'react-native';

import { Button, Chip, Sheet, spacing } from '@/components/ui';
import {
  ChipOptionGroup,
  ChoiceField,
  FieldLabel,
  FilterRow,
  toggleOption,
  type LabeledOption,
  type NamedOption,
} from '@/components/work/kit';
import { labeled } from '@/lib/work/kit/options';
import { pickStatus, UNASSIGNED, type LeadFilters, type RangeName } from '@/lib/work/leads/filters';
import { CATEGORY_OPTIONS, INTENTION_OPTIONS, LEAD_TYPE_OPTIONS } from '@/lib/work/leads/labels';

import { RangeRow } from './RangeRow';

const RANGES: { name: RangeName; label: string; placeholder: string }[] = [
  { name: 'lastFollow', label: '上次跟进', placeholder: '上次跟进时间' },
  { name: 'nextFollow', label: '下次跟进', placeholder: '下次跟进时间' },
  { name: 'date', label: '加入时间', placeholder: '录入客资的时间' },
];

interface CustomerFilterSheetProps {
  visible: boolean;
  value: LeadFilters;
  showAdvisor: boolean;
  showStadium: boolean;
  advisors: readonly NamedOption[];
  stadiums: readonly NamedOption[];
  channels: readonly NamedOption[];
  onApply: (filters: LeadFilters) => void;
  onClose: () => void;
}

export function CustomerFilterSheet(props: CustomerFilterSheetProps) {
  const { visible, value, onApply, onClose } = props;
  const body = useRef<ScrollViewInstance>(null);
  const [draft, setDraft] = useState(value);
  const [wasVisible, setWasVisible] = useState(false);
  if (visible !== wasVisible) {
    setWasVisible(visible);
    if (visible) setDraft(pickStatus(value));
  }
  const change = (fields: Partial<LeadFilters>) => setDraft({ ...draft, ...fields });

  function apply() {
    onApply(draft);
    onClose();
  }

  return (
    <Sheet
      visible={visible}
      title="筛选客资"
      maxHeightRatio={0.88}
      bodyRef={body}
      onClose={onClose}
      footer={
        <View style={styles.buttons}>
          <Button
            title="重置"
            variant="soft"
            onPress={() => setDraft({ leadType: 1 })}
            style={styles.reset}
          />
          <Button title="确定" onPress={apply} style={styles.apply} />
        </View>
      }
    >
      <View style={styles.groups}>
        {props.showStadium && (
          <Group label="门店">
            <OneOrNone
              kind="stadium"
              texts={['输入门店名称搜索', '全部门店', '无归属门店的']}
              options={props.stadiums}
              value={draft.stadiumId}
              onChange={(stadiumId) => change({ stadiumId })}
            />
          </Group>
        )}
        {props.showAdvisor && (
          <Group label="销售">
            <OneOrNone
              kind="staff"
              texts={['输入销售姓名搜索', '全部销售', '无人跟进的']}
              options={props.advisors}
              value={draft.advisorId}
              onChange={(advisorId) => change({ advisorId })}
            />
          </Group>
        )}
        <ChoiceField
          label="客资类型"
          options={LEAD_TYPE_OPTIONS}
          value={draft.leadType}
          onChange={(leadType) => change({ leadType })}
        />
        <Group label="客户类型">
          <Several
            all="全部类型"
            options={CATEGORY_OPTIONS}
            values={draft.category}
            onChange={(category) => change({ category })}
          />
        </Group>
        <Group label="客户意向">
          <Several
            all="全部意向度"
            options={INTENTION_OPTIONS}
            values={draft.intention}
            onChange={(intention) => change({ intention })}
          />
        </Group>
        <Group label="客资来源">
          <Several
            all="全部来源"
            options={labeled(props.channels)}
            values={draft.channel}
            onChange={(channel) => change({ channel })}
          />
        </Group>
        {RANGES.map(({ name, ...texts }) => (
          <RangeRow
            key={name}
            {...texts}
            start={draft[`${name}Start`] ?? ''}
            end={draft[`${name}End`] ?? ''}
            onChange={(start, end) => change({ [`${name}Start`]: start, [`${name}End`]: end })}
            onUnfolded={(y) => body.current?.scrollTo({ y })}
          />
        ))}
      </View>
    </Sheet>
  );
}

function Group({ label, children }: { label: string; children: ReactNode }) {
  return (
    <View role="group" aria-label={label} style={styles.group}>
      <FieldLabel text={label} />
      {children}
    </View>
  );
}

interface OneOrNoneProps {
  kind: 'stadium' | 'staff';
  texts: [search: string, all: string, unassigned: string];
  options: readonly NamedOption[];
  value: number | undefined;
  onChange: (id: number | undefined) => void;
}

function OneOrNone({ kind, texts: [search, all, unassigned], options, value, onChange }: OneOrNoneProps) {
  return (
    <ChipOptionGroup
      kind={kind}
      searchPlaceholder={search}
      options={options}
      selected={value ? [value] : []}
      onPress={onChange}
      before={
        <>
          <Chip size="sm" label={all} selected={!value} onPress={() => onChange(undefined)} />
          <Chip
            size="sm"
            label={unassigned}
            selected={value === UNASSIGNED}
            onPress={() => onChange(UNASSIGNED)}
          />
        </>
      }
    />
  );
}

interface SeveralProps {
  all: string;
  options: readonly LabeledOption<number>[];
  values: number[] | undefined;
  onChange: (ids: number[]) => void;
}

function Several({ all, options, values = [], onChange }: SeveralProps) {
  return (
    <FilterRow>
      <Chip size="sm" label={all} selected={values.length === 0} onPress={() => onChange([])} />
      {options.map(({ value, label }) => (
        <Chip
          key={value}
          checkbox
          size="sm"
          label={label}
          selected={values.includes(value)}
          onPress={() => onChange(toggleOption(values, value))}
        />
      ))}
    </FilterRow>
  );
}

const styles = StyleSheet.create({
  groups: { gap: spacing.md },
  group: { gap: 6 },
  buttons: { flexDirection: 'row', gap: spacing.sm },
  reset: { flex: 1 },
  apply: { flex: 2 },
});
