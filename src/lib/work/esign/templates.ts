/*
 * Holds the labels, form rules and edit rights of contract templates. A row becomes a form through
 * `esignTemplateFormFromRow`, is checked by `validateEsignTemplateForm`, and becomes a request
 * body through `esignTemplateBody`. The switches keep their numeric codes all the way, so an
 * undecided value stays distinguishable until the form settles it. Who may edit is decided
 * separately, from the portal, the store and the permission.
 */
import { yesOrNo } from '@/lib/format/text';
import { canWorkAction, type MaybeAccess } from '@/lib/work/core/permissions';
import { optionLabel } from '@/lib/work/kit/options';
import { STATUS_TINT } from '@/lib/work/kit/statusTint';
import type { Portal } from '@/lib/workSession/workspaces';

import type { EsignTemplate } from './types';

/**
 * Compare with these codes and never by truthiness: `NO` is 2, which is truthy.
 */
const YES = 1;
const NO = 2;

/**
 * Here 0 is a real choice, all orders, so code handling `orderType` must test for null and not for
 * falsiness.
 */
export const ESIGN_ORDER_TYPES = [
  { value: 0, label: '全部订单' },
  { value: 5, label: '课程卡' },
  { value: 6, label: '场地卡' },
  { value: 7, label: '约球卡' },
  { value: 8, label: '通用会员卡' },
  { value: 1, label: '培训预订' },
  { value: 2, label: '场地预订' },
  { value: 3, label: '散客预订' },
  { value: 16, label: '通用收款' },
  { value: 30, label: '赛事报名' },
  { value: 100, label: '会籍协议' },
];

const either = (yes: string, no: string) => [
  { value: YES, label: yes },
  { value: NO, label: no },
];

export const ESIGN_CHOICES = {
  need: either('需要', '不需要'),
  yesNo: either('是', '否'),
  isDefault: either('设为默认', '不为默认'),
  enabled: either('启用', '停用'),
};

export const isStaffTemplate = ({ signerType }: EsignTemplate) => signerType === 'staff';

/**
 * The signer is checked first, so a staff template never shows its order type; a type without a
 * label gives an empty string.
 */
export const esignOrderTypeText = (template: EsignTemplate) =>
  isStaffTemplate(template) ? '员工合同' : (optionLabel(ESIGN_ORDER_TYPES, template.orderType) ?? '');

export const esignNeedText = (code: number) => optionLabel(ESIGN_CHOICES.need, code) ?? '-';
export const esignYesNoText = (code: number) => optionLabel(ESIGN_CHOICES.yesNo, code) ?? '-';
export const esignEnabledText = (code: number) => optionLabel(ESIGN_CHOICES.enabled, code) ?? '未知';

/**
 * Everything but `YES` takes the failed tint, so an undecided status shows 未知 in the same tint as
 * 停用.
 */
export const esignEnabledPill = ({ status }: EsignTemplate) => ({
  text: esignEnabledText(status),
  tint: status === YES ? STATUS_TINT.done : STATUS_TINT.failed,
});

/**
 * Undecided counts as not needed here, whereas `esignNeedText` shows a dash for it.
 */
export const esignNeedSignLine = ({ needSign }: EsignTemplate) => `需要签名：${yesOrNo(needSign === YES)}`;

export const esignTemplateRows = (template: EsignTemplate) => [
  { label: '需要签名', value: esignNeedText(template.needSign) },
  { label: '需要登录', value: esignNeedText(template.needLogin) },
  { label: '需要确认', value: esignNeedText(template.needConfirm) },
  { label: '自动生成', value: esignYesNoText(template.autoGenerate) },
  { label: '是否默认', value: esignYesNoText(template.isDefault) },
  { label: '是否启用', value: esignEnabledText(template.status) },
];

export type EsignSwitch = 'needSign' | 'needLogin' | 'needConfirm' | 'autoGenerate' | 'isDefault' | 'status';

/**
 * `esignTemplateBody` spreads whatever switches the form holds, so a name added to `EsignSwitch`
 * is also sent to the server.
 */
export type EsignTemplateForm = Pick<EsignTemplate, 'name' | 'orderType' | 'summary' | EsignSwitch>;

const isDecided = (code: number) => code === YES || code === NO;
/**
 * Keeps 1 and 2 and replaces anything else: `decided(3)` gives 2, while `decided(0, YES)` gives 1.
 */
const decided = (code: number, fallback = NO) => (isDecided(code) ? code : fallback);

/**
 * Every switch leaves here as 1 or 2, so an untouched form can fail validation only on its name.
 * An undecided `status` becomes enabled; the other switches become no.
 */
export const esignTemplateFormFromRow = (row: EsignTemplate): EsignTemplateForm => ({
  name: row.name,
  orderType: row.orderType ?? 0,
  summary: row.summary,
  needSign: decided(row.needSign),
  needLogin: decided(row.needLogin),
  needConfirm: decided(row.needConfirm),
  autoGenerate: decided(row.autoGenerate),
  isDefault: decided(row.isDefault),
  status: decided(row.status, YES),
});

export const esignShowSignOptions = ({ needSign }: EsignTemplateForm) => needSign === YES;

/**
 * Returns the first problem as a message, or an empty string when the form may be saved.
 * `isDefault` and `status` are not checked.
 */
export function validateEsignTemplateForm(form: EsignTemplateForm): string {
  if (!form.name.trim()) return '请输入模板名称';
  if (!isDecided(form.needSign)) return '请选择是否需要签名';
  if (!isDecided(form.needLogin)) return '请选择是否需要登录';
  // Has to stand before the last two checks: without a signature their switches are not asked for,
  // and an undecided one must not block saving.
  if (!esignShowSignOptions(form)) return '';
  if (!isDecided(form.needConfirm)) return '请选择是否需要确认';
  return isDecided(form.autoGenerate) ? '' : '请选择是否自动生成';
}

/**
 * The switches go out as they are, including `needConfirm` and `autoGenerate` when no signature is
 * needed. For staff, or with a null order type, the spread of `false` adds no `orderType` key at
 * all; an order type of 0 is still sent.
 */
export const esignTemplateBody = (
  { name, summary, orderType, ...switches }: EsignTemplateForm,
  { staff }: { staff: boolean },
) => ({
  name: name.trim(),
  summary: summary.trim(),
  ...switches,
  ...(!staff && orderType !== null && { orderType }),
});

export const mayViewTemplates = (access: MaybeAccess) =>
  canWorkAction(access, 'esign_templates.view', ['esign:template:view']);

/** No API code grants it. */
export const mayEditTemplates = (access: MaybeAccess) => canWorkAction(access, 'esign_templates.edit');

interface Editor {
  portal: Portal | null;
  stadiumId: number | null;
  hasPermission: boolean;
}

/**
 * Headquarters may edit a template of any store, a store only its own. The null test matters:
 * without it a template for every store would match an editor whose `stadiumId` is null as well.
 */
export const canEditEsignTemplate = (template: EsignTemplate, { portal, stadiumId, hasPermission }: Editor) =>
  hasPermission &&
  (portal === 'hq' ||
    (portal === 'store' && template.stadiumId !== null && template.stadiumId === stadiumId));

/** Tells staff of a store, who may edit templates, why they cannot edit this one here. */
export const editElsewhereText = (template: EsignTemplate, editor: Editor) =>
  editor.hasPermission && editor.portal === 'store' && !canEditEsignTemplate(template, editor)
    ? `这是${template.stadiumId === null ? '全商户通用' : '其他门店'}的模板，请到企业后台修改。`
    : '';
