import { Text } from 'react-native';

import { blockStyles, HrField, HrPick, SwitchRow, type NamedOption } from '@/components/work/kit';
import { SIGNED_NUMBER } from '@/lib/device/keyboard';
import {
  chosenMetric,
  metricOption,
  paramTypeText,
  SALARY_PARAM_TYPE_OPTIONS,
  sourceOptions,
  type ParamDraft,
  type SalaryParamMetric,
} from '@/lib/work/payroll/params';

interface SalaryParamFieldsProps {
  draft: ParamDraft;
  metrics: readonly SalaryParamMetric[];
  regions?: readonly NamedOption[];
  projects?: readonly NamedOption[];
  onChange(changes: Partial<ParamDraft>): void;
}

const allOrOne = (all: string, choices: readonly NamedOption[] = []) => [
  { value: '', label: all },
  ...choices.map(({ id, name }) => ({ value: String(id), label: name })),
];

export function SalaryParamFields({ draft, metrics, regions, projects, onChange }: SalaryParamFieldsProps) {
  const { editing, source } = draft;

  const chooseMetric = (metricKey: string) =>
    onChange({ metricKey, name: draft.name || (chosenMetric({ metricKey }, metrics)?.name ?? '') });

  return (
    <>
      <Text style={blockStyles.title}>{editing ? `编辑模板数值 · ${editing.name}` : '新增模板数值'}</Text>
      <HrField label="数值名称" value={draft.name} onChange={(name) => onChange({ name })} />
      {editing ? (
        <Text style={blockStyles.body}>类型：{paramTypeText(draft.type)}</Text>
      ) : (
        <HrPick
          label="类型"
          value={draft.type}
          options={SALARY_PARAM_TYPE_OPTIONS}
          onChange={(type) => onChange({ type, metricKey: '' })}
        />
      )}
      <HrPick
        label="数值来源"
        value={source}
        options={sourceOptions(draft)}
        onChange={(chosen) => onChange({ source: chosen })}
      />
      {editing?.formula && source !== 'keep' && <Text style={blockStyles.muted}>保存后会替换现有公式。</Text>}
      {source === 'system' && (
        <HrPick
          label="系统业务指标"
          value={draft.metricKey}
          options={metrics.map(metricOption)}
          onChange={chooseMetric}
        />
      )}
      {source === 'constant' && (
        <HrField
          label="常量值（金额填分）"
          keyboardType={SIGNED_NUMBER}
          value={draft.constant}
          onChange={(constant) => onChange({ constant })}
        />
      )}
      <HrPick
        label="区域"
        value={draft.region}
        options={allOrOne('全部区域', regions)}
        onChange={(region) => onChange({ region })}
      />
      <HrPick
        label="项目"
        value={draft.project}
        options={allOrOne('全部项目', projects)}
        onChange={(project) => onChange({ project })}
      />
      <SwitchRow label="成本分配" value={draft.isCost} onChange={(isCost) => onChange({ isCost })} />
    </>
  );
}
