// What a document may be booked to: a group, a project in it, a region in that, and cost centres there.
import type { LabeledOption, NamedOption } from '@/lib/work/kit/options';

import { numberedOptions } from './labels';
import {
  FINANCE_CENTER_ALIASES,
  FINANCE_CENTER_SPORTS,
  FINANCE_COMPANY_LIST,
  FINANCE_DEPARTMENTS,
  FINANCE_GROUPS,
  FINANCE_HALVESK_REGIONS,
  FINANCE_OTHER_CENTERS,
  FINANCE_PROJECTS_BY_GROUP,
  FINANCE_REGION_ONLY_CENTERS,
  FINANCE_REGIONS,
  QUENNEL_FINANCE_COMPANY_LIST,
  QUENNEL_FINANCE_DEPARTMENTS,
  QUENNEL_FINANCE_VENUES,
} from './organisation';
import type { FinanceCostCenter, FinanceDetails } from './types';

export type FinanceScope = Pick<FinanceDetails, 'group' | 'channel' | 'project' | 'region'>;

type Stores = readonly NamedOption[];

/** The department of every all-store reimbursement. */
export const ALL_CHANNEL_DEPARTMENT = '财务部';

export const plainOptions = (names: readonly string[]): LabeledOption[] =>
  names.map((value) => ({ value, label: value }));

/**
 * Only the label changes here: the stored value stays 其他, which the rules below compare against.
 */
export const financeGroupLabel = (group: string) =>
  group === '其他' ? '其他（区域、瑜伽、体育科技、学练、长沙）' : group;

/**
 * A transfer, or anything on the all-store channel, is limited to two groups, so 其他 cannot be
 * picked there.
 */
export const financeGroupOptions = (kind: string, channel = 'standard') =>
  kind === 'transfer' || channel === 'all' ? ['职能', 'Quennel'] : FINANCE_GROUPS;

export const financeProjectOptions = (group: string) => FINANCE_PROJECTS_BY_GROUP[group] ?? [];

export const financeProjectChoices = ({ group, channel }: FinanceScope) =>
  (channel === 'all' ? numberedOptions : plainOptions)(financeProjectOptions(group));

/**
 * The order of the cases matters: group decides first, then the Halvesk project brings its own
 * list. Any other project of 其他 is its own single region, and a project that the group does not
 * have gives an empty list.
 */
export function financeRegionOptions({ group, channel, project }: FinanceScope): string[] {
  if (group === 'Quennel') return ['Quennel'];
  if (group === '职能') return [channel === 'all' ? '全门店' : '职能'];
  if (project === 'Halvesk') return FINANCE_HALVESK_REGIONS;
  return group === '其他' && financeProjectOptions(group).includes(project) ? [project] : [];
}

/** The longest region that a name contains, so that "西北区" is not taken for "北区". */
export const financeRegionOf = (name?: string) =>
  FINANCE_REGIONS.filter((region) => name?.includes(region)).sort((a, b) => b.length - a.length)[0];

/**
 * The key holds no region or group, so a department that two scopes both offer stays chosen when
 * the scope changes.
 */
const departmentCenter = (name: string): FinanceCostCenter => ({ key: `department:${name}`, name });

/** The one store that a cost centre's name stands for, if there is exactly one. */
function storeOfCenter(name: string, project: string, stores: Stores): NamedOption | undefined {
  // Only a name of exactly two parts whose second part is a listed sport is split into site and
  // sport. Any other name, such as one with two hyphens, is searched for whole and asks for no
  // sport.
  const [first = '', second = '', ...more] = name.split('-');
  const [site, sport] =
    more.length === 0 && FINANCE_CENTER_SPORTS.includes(second) ? [first, second] : [name, ''];
  const isQuennel = project === 'Quennel';
  // A Quennel venue is searched for by the text in the full-width brackets that end its name, or
  // by the whole name if there are none. Other sites may have several aliases, and one match is
  // enough.
  const words = isQuennel ? [/（(.*)）$/.exec(name)?.[1] ?? name] : (FINANCE_CENTER_ALIASES[site] ?? [site]);

  const candidates = stores.filter(
    (store) =>
      store.name.includes('Quennel') === isQuennel &&
      (isQuennel || store.name.includes('学练') === (project === '学练')) &&
      words.some((word) => store.name.includes(word)) &&
      store.name.includes(sport),
  );
  // Several matches are narrowed to the tennis stores. If that leaves none or still more than one,
  // the centre gets no store rather than a guessed one.
  const left = candidates.length > 1 ? candidates.filter((store) => store.name.includes('网球')) : candidates;
  return left.length === 1 ? left[0] : undefined;
}

/** Links each store to the first cost centre whose name stands for it. */
function linkedCenters(names: readonly string[], project: string, region: string, stores: Stores) {
  // The pool shrinks as names are linked, so the order of the names matters. With two equal
  // matches a name stays unlinked, but once an earlier name has taken one of them, a later name
  // can match the other.
  let free = stores;
  return names.map((name): FinanceCostCenter => {
    const store = storeOfCenter(name, project, free);
    free = free.filter((other) => other !== store);
    // The region is part of the key, so equal names in two regions stay distinct. Without a match,
    // stadiumId is left out altogether.
    return { key: `center:${region}/${name}`, name, ...(store && { stadiumId: store.id }) };
  });
}

/**
 * Keys start with "stadium:", "department:" or "center:" according to the branch that made them.
 * Chosen centres are matched by key when the scope changes, so a changed key format would drop
 * them.
 */
export function financeCostCenterOptions(scope: FinanceScope, stores: Stores): FinanceCostCenter[] {
  const { group, channel, project, region } = scope;
  if (group === '职能') {
    return channel === 'all'
      ? stores.map(({ id, name }) => ({ key: `stadium:${id}`, name, stadiumId: id }))
      : FINANCE_DEPARTMENTS.map(departmentCenter);
  }
  if (group === 'Quennel') {
    const venues = linkedCenters(QUENNEL_FINANCE_VENUES, 'Quennel', 'Quennel', stores);
    return [...venues, ...QUENNEL_FINANCE_DEPARTMENTS.map(departmentCenter)];
  }
  if (FINANCE_REGION_ONLY_CENTERS.includes(region)) return [departmentCenter(region)];
  return linkedCenters(FINANCE_OTHER_CENTERS[region] ?? [], project, region, stores);
}

export const centerKeys = (centers: readonly FinanceCostCenter[]) => centers.map(({ key }) => key);

/** Only chosen cost centres keep a share. */
export const withCostCenters = (details: FinanceDetails, costCenters: FinanceCostCenter[]) => ({
  ...details,
  costCenters,
  shares: details.shares.filter(({ key }) => centerKeys(costCenters).includes(key)),
});

/**
 * With no choices at all the value becomes the empty string.
 */
const keptOrFirst = (value: string, choices: readonly string[]) =>
  choices.includes(value) ? value : (choices[0] ?? '');

/** Applies a change of scope, and brings everything below it back into line. */
export function rescopeFinanceDetails(
  details: FinanceDetails,
  patch: Partial<FinanceScope>,
  stores: Stores,
): FinanceDetails {
  // The copy is changed step by step from the top down, because each choice list depends on the
  // values above it: group, project, region, then cost centres. Going from channel "all" to
  // "standard" in 职能 turns region 全门店 into 职能.
  const next = { ...details, ...patch };
  if (next.group === '其他') next.channel = 'standard';
  next.project = keptOrFirst(next.project, financeProjectOptions(next.group));
  next.region = keptOrFirst(next.region, financeRegionOptions(next));
  // The fixed department belongs to the all-store channel alone. Leaving that channel, also by
  // moving to 其他, clears it, while other changes keep the department that was chosen.
  if (next.channel === 'all') next.department = ALL_CHANNEL_DEPARTMENT;
  else if (details.channel === 'all') next.department = '';

  const choices = financeCostCenterOptions(next, stores);
  const kept = next.costCenters.filter(({ key }) => centerKeys(choices).includes(key));
  // A single choice is selected without asking. Otherwise only earlier picks that are still
  // offered remain, and shares of dropped centres go with them.
  return withCostCenters(next, choices.length === 1 ? choices : kept);
}

export const financeCompanyOptions = (group: string) =>
  group === 'Quennel' ? QUENNEL_FINANCE_COMPANY_LIST : FINANCE_COMPANY_LIST;

/** The short name stands under the full one, and a search finds it too. */
export const financeCompanyChoices = (group: string): LabeledOption[] =>
  financeCompanyOptions(group).map(({ short, name }, index) => ({
    value: name,
    label: group === 'Quennel' ? `${index + 1}-${name}` : name,
    ...(short && { sub: short }),
  }));
