// The named values that salary templates refer to, and the form that changes them.

import { joined } from '@/lib/format/text';
import { changesIn } from '@/lib/load/changesIn';
import { isRecord, num, numberOrNull, strictFlag, text, type Raw } from '@/lib/read/fields';
import type { MaybeAccess } from '@/lib/work/core/permissions';
import { hrOptions, type LabeledOption } from '@/lib/work/kit/options';

import { canPayroll } from './rules';

export interface SalaryParam {
  id: number;
  key: string;
  /** The key when it has no name. */
  name: string;
  paramType: number;
  /** The constant; amounts are in cents. */
  value: string;
  /** Not used by the app, but sent back unchanged. */
  formula: Raw | null;
  regionId: number | null;
  projectTypeId: number | null;
  isCost: boolean;
}

export interface SalaryParamMetric {
  key: string;
  name: string;
  unit: string;
}

export const parseSalaryParam = (raw: Raw): SalaryParam => ({
  id: num(raw.id),
  key: text(raw.key),
  name: text(raw.name) || text(raw.key),
  paramType: num(raw.paramType),
  value: text(raw.value),
  formula: isRecord(raw.formula) ? raw.formula : null,
  regionId: numberOrNull(raw.regionId),
  projectTypeId: numberOrNull(raw.projectTypeId),
  isCost: strictFlag(raw.isCost),
});

export const parseParamMetric = (raw: Raw): SalaryParamMetric => ({
  key: text(raw.key),
  name: text(raw.name),
  unit: text(raw.unit),
});

export const SALARY_PARAM_TYPE_OPTIONS = hrOptions({ 1: '销售', 2: '教练', 3: '店长' });

/**
 * Metrics in `amount` are counted in cents, which the user has to know when picking one. Other
 * units are shown as they come.
 */
const SALARY_METRIC_UNIT_TEXT: Partial<Record<string, string>> = {
  amount: '分',
  count: '次/个',
  hours: '小时',
  score: '分值',
};

export const canSalaryParams = (access: MaybeAccess, action: 'view' | 'create' | 'edit') =>
  canPayroll(access, `salary_params.${action}`, ['owner', 'hr']);

/**
 * Takes the number of a stored value as well as the text of a draft, since options hold their
 * values as text. An unknown type gives an empty text.
 */
export const paramTypeText = (type: string | number) =>
  SALARY_PARAM_TYPE_OPTIONS.find(({ value }) => value === String(type))?.label ?? '';

/**
 * A value with a formula shows a fixed phrase, because the number stored beside a formula is only
 * the "0" that `paramBody` puts there.
 */
export const paramLine = ({ name, paramType, formula, value }: SalaryParam) =>
  joined([name, paramTypeText(paramType), formula ? '系统公式' : value]);

export const metricOption = ({ key, name, unit }: SalaryParamMetric): LabeledOption => ({
  value: key,
  label: `${name}（${SALARY_METRIC_UNIT_TEXT[unit] ?? unit}）`,
});

export interface ParamDraft {
  /** Null for a new value. */
  editing: SalaryParam | null;
  type: string;
  name: string;
  /**
   * `keep` leaves the stored formula as it is, and is offered only when the value being edited has
   * one.
   */
  source: 'system' | 'constant' | 'keep';
  metricKey: string;
  constant: string;
  /** Ids as text; empty for all. */
  region: string;
  project: string;
  isCost: boolean;
}

export const newParamDraft = (type = '1'): ParamDraft => ({
  editing: null,
  type,
  name: '',
  source: 'system',
  metricKey: '',
  constant: '',
  region: '',
  project: '',
  isCost: false,
});

/**
 * A stored formula opens as `keep`, never as `system`, because the metric behind it is not worked
 * out again; `metricKey` therefore starts empty. A missing region or project becomes an empty
 * text, which means all.
 */
export const paramDraftOf = (param: SalaryParam): ParamDraft => ({
  editing: param,
  type: String(param.paramType),
  name: param.name,
  source: param.formula ? 'keep' : 'constant',
  metricKey: '',
  constant: param.value || '0',
  region: String(param.regionId ?? ''),
  project: String(param.projectTypeId ?? ''),
  isCost: param.isCost,
});

export const sourceOptions = ({ editing }: ParamDraft): LabeledOption<ParamDraft['source']>[] => [
  { value: 'system', label: '关联系统业务指标' },
  { value: 'constant', label: '固定常量' },
  ...(editing?.formula ? [{ value: 'keep' as const, label: '保留现有公式' }] : []),
];

export const chosenMetric = (
  { metricKey }: Pick<ParamDraft, 'metricKey'>,
  metrics: readonly SalaryParamMetric[],
) => metrics.find(({ key }) => key === metricKey);

/**
 * Gives the message for the first fault, or null when the draft may be sent. A metric must be
 * found in `metrics`, so a key that is not in the loaded list counts as not chosen.
 */
export function validateParam(draft: ParamDraft, metrics: readonly SalaryParamMetric[]): string | null {
  const { name, source, constant } = draft;
  if (!name.trim() || (source === 'system' && !chosenMetric(draft, metrics))) {
    return '请填写名称并选择系统指标';
  }
  // "-12.50" passes, while "1.234", an empty text and eleven whole digits do not.
  if (source === 'constant' && !/^-?\d{1,10}(\.\d{1,2})?$/.test(constant)) {
    return '常量最多十位整数、两位小数，金额单位为分';
  }
  return null;
}

/**
 * Null means that the constant counts. `keep` hands back the stored formula untouched, and a
 * chosen metric is wrapped as a calculation with a single step.
 */
function formulaOf(draft: ParamDraft, metrics: readonly SalaryParamMetric[]): Raw | null {
  if (draft.source === 'keep') return draft.editing?.formula ?? null;
  const metric = draft.source === 'system' && chosenMetric(draft, metrics);
  return metric ? { then: { calculations: [{ type: 'param', key: metric.key, znkey: metric.name }] } } : null;
}

/**
 * An existing key survives a change of name, since templates refer to the value by it; a new value
 * takes its trimmed name as the key. Whatever the source, number and formula are both sent, so
 * switching to a constant clears the formula and switching to a metric resets the number to "0".
 */
export const paramBody = (draft: ParamDraft, metrics: readonly SalaryParamMetric[]) => ({
  key: draft.editing?.key || draft.name.trim(),
  name: draft.name.trim(),
  paramType: Number(draft.type),
  value: draft.source === 'constant' ? draft.constant : '0',
  formula: formulaOf(draft, metrics),
  regionId: numberOrNull(draft.region),
  projectTypeId: numberOrNull(draft.project),
  isCost: draft.isCost,
});

/** What was changed in the form since the value was `opened`, over the value as it is now. */
export function paramBodyOver(now: SalaryParam, opened: SalaryParam, body: ReturnType<typeof paramBody>) {
  // Takes a stored value through the form and back, so that it is compared in the same shape as
  // the typed body; otherwise an empty number turned into "0" would look like a change. No metrics
  // are needed, because such a draft never has the source `system`.
  const storedBody = (param: SalaryParam) => paramBody(paramDraftOf(param), []);
  const changes = changesIn(body, storedBody(opened));
  const { value, formula } = body;
  // A number and its formula are one choice.
  const number = ('value' in changes || 'formula' in changes) && { value, formula };
  // Later spreads win. If the user changes 100 to 120 while a colleague renames the value, the
  // result has the new name and 120. If the colleague set a formula instead, the user's null
  // formula goes along with 120 and replaces it.
  return { ...storedBody(now), ...changes, ...number };
}
