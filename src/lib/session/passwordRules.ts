export const PASSWORD_MIN = 8;
export const PASSWORD_MAX = 72;
/** Passwords set elsewhere, or before today's rules, may be longer than a new one. */
export const OLD_PASSWORD_MAX = 128;
export const PASSWORD_RULE_TEXT = `密码需为 ${PASSWORD_MIN}–${PASSWORD_MAX} 位，且同时包含大写字母、小写字母、数字和特殊字符`;

export type LoginMethod = 'sms' | 'password';
type ChangeWay = 'old' | 'sms';

interface ForgotDraft {
  phone: string;
  code: string;
  password: string;
  confirm: string;
}

export interface ChangeDraft {
  way: ChangeWay;
  oldPassword: string;
  code: string;
  password: string;
  confirm: string;
}

const KINDS = [
  { pattern: /[A-Z]/, name: '大写字母', hint: '包含大写字母（A–Z）' },
  { pattern: /[a-z]/, name: '小写字母', hint: '包含小写字母（a–z）' },
  { pattern: /[0-9]/, name: '数字', hint: '包含数字（0–9）' },
  { pattern: /[!-/:-@[-`{-~]/, name: '特殊字符', hint: '包含特殊字符（如 !@#$%）' },
];

const missingKinds = (password: string) => KINDS.filter(({ pattern }) => !pattern.test(password));

export const passwordMissing = (password: string) => missingKinds(password).map(({ name }) => name);

function lengthHint({ length }: string): string | null {
  if (length < PASSWORD_MIN) return `至少 ${PASSWORD_MIN} 位（现在 ${length} 位）`;
  return length > PASSWORD_MAX ? `不能超过 ${PASSWORD_MAX} 位（现在 ${length} 位）` : null;
}

export const passwordUnmetRules = (password: string): string[] =>
  [lengthHint(password), ...missingKinds(password).map(({ hint }) => hint)].filter((line) => line !== null);

export function passwordRuleError(password: string): string | null {
  if (lengthHint(password)) return `新密码长度在 ${PASSWORD_MIN} 到 ${PASSWORD_MAX} 个字符`;
  const missing = passwordMissing(password);
  return missing.length > 0 ? `新密码还需要包含${missing.join('、')}` : null;
}

export function checkNewPassword(password: string, confirm: string): string | null {
  if (!password) return '请填写新密码';
  const ruleError = passwordRuleError(password);
  if (ruleError) return ruleError;
  if (!confirm) return '请再次确认新密码';
  return confirm === password ? null : '两次密码必须一致';
}

export const isPhone = (phone: string) => /^1\d{10}$/.test(phone);

/** Hides the middle of any phone number, landlines and foreign ones included. Those under 7 characters stay whole. */
export const maskPhone = (phone: string) =>
  phone.length >= 7 ? `${phone.slice(0, 3)}****${phone.slice(-4)}` : phone;

export function checkPhone(phone: string): string | null {
  if (!phone) return '请输入手机号码';
  return isPhone(phone) ? null : '请输入正确的手机号';
}

const checkCode = (code: string) => (code.trim() ? null : '请输入验证码');

export const checkForgotForm = ({ phone, code, password, confirm }: ForgotDraft): string | null =>
  checkPhone(phone) ?? checkCode(code) ?? checkNewPassword(password, confirm);

export function checkChangeForm({ way, oldPassword, code, password, confirm }: ChangeDraft): string | null {
  if (way === 'sms') return checkCode(code) ?? checkNewPassword(password, confirm);
  if (!oldPassword) return '请填写旧密码';
  return checkNewPassword(password, confirm) ?? (password === oldPassword ? '新密码不能与旧密码相同' : null);
}

export const changeWays = (hasPassword: boolean): [ChangeWay, ...ChangeWay[]] =>
  hasPassword ? ['old', 'sms'] : ['sms'];

/** The refresh token names the one session that outlives the change. */
export const changeBody = ({ way, oldPassword, code, password }: ChangeDraft, refreshToken = '') => ({
  ...(way === 'old' ? { old_password: oldPassword } : { code: code.trim() }),
  new_password: password,
  ...(refreshToken ? { refresh_token: refreshToken } : {}),
});

export function passwordEntryLabel(hasPassword: boolean | null): string {
  if (hasPassword === null) return '登录密码';
  return hasPassword ? '修改密码' : '设置密码';
}

export const passwordLoginReady = (phone: string, password: string) => isPhone(phone) && password !== '';

export const smsLoginReady = (phone: string, code: string) => isPhone(phone) && code.length >= 4;

export const normalizeLoginMethod = (method: unknown): LoginMethod =>
  method === 'password' ? 'password' : 'sms';
