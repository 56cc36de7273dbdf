/*
 * Carries the extension form and the number form from a row, through validation, to a request
 * body. The validators return the first fault as a text to show, or an empty text if there is
 * none. The body builders do not check again, so a form has to pass its validator first. For
 * extensions, the context of provider, editing and store decides both which fields are required
 * and which are sent.
 */
import { formatNumber } from '@/lib/format/number';

import { extensionKey, is400 } from './rules';
import type { CallExtension, CallNumber } from './types';

export const EXTENSION_DIGITS = [...'0123456789'];
export const EXTENSION_USER_MAX = 5;
/** The form accepts one more than is ever saved, as the web console does. */
export const EXTENSION_WEIGHT_INPUT_MAX = 11;
/**
 * extensionBody caps at this value, so an entered 11 is sent as 10.
 */
export const EXTENSION_WEIGHT_SAVED_MAX = 10;

const USUAL_EXT = '4';
/**
 * The limit itself is allowed: 10000 passes and 10001 does not.
 */
const HIGHEST_EXT = 10_000;

type TelStatus = 1 | 2;

export interface ExtensionUserRow {
  userId: number | null;
  /**
   * Kept as the text in the input, and turned into a number only for checking and sending.
   */
  weights: string;
}

export interface ExtensionForm {
  numberId: number | null;
  stadiumId: number | null;
  /** The extension number, or the key of a 400 extension. */
  ext: string;
  extName: string;
  userId: number | null;
  status: TelStatus | null;
  remark: string;
  users: ExtensionUserRow[];
}

export interface ExtensionFormContext {
  provider: string | null;
  editing: boolean;
  /** The active store in the store portal. */
  storeStadiumId: number | null;
}

export interface NumberForm {
  telRemark: string;
  stadiumId: number | null;
  userId: number | null;
  telStatus: TelStatus | null;
}

/**
 * Any other status, such as 0, becomes null, so the validator asks for a choice before the row can
 * be saved.
 */
const chosenStatus = (status: number | null) => (status === 1 || status === 2 ? status : null);

export const emptyExtensionForm = (): ExtensionForm => ({
  numberId: null,
  stadiumId: null,
  ext: USUAL_EXT,
  extName: '',
  userId: null,
  status: null,
  remark: '',
  users: [],
});

/**
 * On a 400 host the form's `ext` holds the key and not the extension number. extensionBody reads
 * it back by the same provider rule.
 */
export const extensionFormFromRow = (row: CallExtension): ExtensionForm => ({
  numberId: row.numberId,
  stadiumId: row.stadiumId,
  ext: (is400(row.provider) ? extensionKey(row) : row.ext) ?? '',
  extName: row.extName,
  userId: row.userId,
  status: chosenStatus(row.status),
  remark: row.remark,
  users: row.users.map(({ userId, weights }) => ({ userId, weights })),
});

/** What a new extension starts with on a host of this provider. */
export const firstExtOn = (provider: string | null) => (is400(provider) ? '' : USUAL_EXT);

/**
 * An extension outside the ten digits, such as '12', is added to the end so that the current value
 * stays among the choices.
 */
export const extensionDigitChoices = (ext: string) =>
  ext && !EXTENSION_DIGITS.includes(ext) ? [...EXTENSION_DIGITS, ext] : EXTENSION_DIGITS;

/**
 * extensionBody asks this too, so an edit sends the host only where it may be changed.
 */
export const canChangeExtensionHost = ({ editing, storeStadiumId, provider }: ExtensionFormContext) =>
  editing && !storeStadiumId && !is400(provider);

/** In the store portal, an existing extension keeps its number. */
export const isExtFixed = ({ editing, storeStadiumId }: ExtensionFormContext) => editing && !!storeStadiumId;

/**
 * The rows are checked before their number, so six rows with a blank one among them are reported
 * as empty and not as too many.
 */
export function validateExtensionUsers(users: readonly ExtensionUserRow[]): string {
  for (const { userId, weights } of users) {
    // A blank weight reads as 0 and counts as an empty row. A text such as 'abc' reads as NaN,
    // which is not 0 but fails the integer test below.
    const weight = Number(weights);
    if (!userId || weight === 0) return '用户列表不能为空';
    if (!Number.isInteger(weight) || weight < 1 || weight > EXTENSION_WEIGHT_INPUT_MAX) {
      return '用户权重不能小于1或大于11';
    }
  }
  return users.length > EXTENSION_USER_MAX ? `用户数量过多，最多 ${formatNumber(EXTENSION_USER_MAX)} 人` : '';
}

export function validateExtensionForm(form: ExtensionForm, context: ExtensionFormContext): string {
  const ext = form.ext.trim();
  if (!form.numberId) return '请选择主机';
  // In the store portal the body takes the active store, so the form's own store may be missing.
  if (!context.storeStadiumId && !form.stadiumId) return '请选择门店';
  // A 400 extension is done after this branch: its default user, remark and user list are not
  // checked.
  if (is400(context.provider)) {
    // The key is sent only for a new extension, so an edit does not check it. '07' is refused
    // here, though it would pass as an extension number.
    if (!context.editing && !/^[1-9]\d*$/.test(ext)) return '按键号须为正整数，且不能以 0 开头';
    if (!form.extName.trim()) return '请输入分机名称';
    return form.status ? '' : '请选择状态';
  }
  if (!/^\d+$/.test(ext) || Number(ext) > HIGHEST_EXT) return '请选择分机号';
  if (!form.userId) return '请输入默认用户';
  if (!form.status) return '请选择状态';
  if (!form.remark.trim()) return '请输入备注';
  return validateExtensionUsers(form.users);
}

/**
 * Fields that may not be changed are left out of the body altogether, not sent as null.
 */
export function extensionBody(form: ExtensionForm, context: ExtensionFormContext) {
  const { editing, storeStadiumId, provider } = context;
  // The active store wins over the store in the form.
  const common = {
    stadiumId: storeStadiumId ?? form.stadiumId,
    userId: form.userId,
    remark: form.remark.trim(),
    status: form.status,
    ...((!editing || canChangeExtensionHost(context)) && { numberId: form.numberId }),
  };
  if (is400(provider)) {
    return { ...common, extName: form.extName.trim(), ...(!editing && { ivrKey: Number(form.ext) }) };
  }
  // Going through a number drops leading zeros: '07' is sent as '7'.
  return {
    ...common,
    ...(!isExtFixed(context) && { ext: String(Number(form.ext)) }),
    userList: form.users.map(({ userId, weights }) => ({
      userId,
      weights: Math.min(Number(weights), EXTENSION_WEIGHT_SAVED_MAX),
    })),
  };
}
export type ExtensionBody = ReturnType<typeof extensionBody>;

export const numberFormFromRow = ({ telRemark, stadiumId, userId, telStatus }: CallNumber): NumberForm => ({
  telRemark,
  stadiumId,
  userId,
  telStatus: chosenStatus(telStatus),
});

export function validateNumberForm(form: NumberForm): string {
  if (!form.telRemark.trim()) return '请输入备注';
  if (!form.stadiumId) return '请选择门店';
  if (!form.userId) return '请输入默认用户';
  return form.telStatus ? '' : '请选择状态';
}

export const numberBody = (form: NumberForm) => ({ ...form, telRemark: form.telRemark.trim() });
export type NumberBody = ReturnType<typeof numberBody>;
