/*
 * Sends the session's requests to the backend: sign-in and sign-out, passwords, the profile,
 * invites and push registration. The functions translate their arguments into the field names of
 * each route, and where a reply matters they read it through the tolerant readers of `fields`.
 * Nothing is kept here: storing the tokens and the member is the caller's part.
 */
import { http } from '@/lib/http/client';
import { qs } from '@/lib/http/qs';
import { isRecord, record, text, type Raw } from '@/lib/read/fields';

import { changeBody, type ChangeDraft } from './passwordRules';
import { parseUser, type ProfileChanges, type User } from './user';

const NO_RETRY = { noRetry: true };

export type Credentials =
  | { method: 'sms'; phone: string; code: string }
  | { method: 'password'; phone: string; password: string }
  | { method: 'onetap'; token: string };

export interface Login {
  token: string;
  refreshToken: string;
  user: User;
  isNewUser: boolean;
}

export async function login({ method, ...proof }: Credentials): Promise<Login> {
  // `method` goes into the query and the rest into the body: an SMS login sends `phone` and `code`
  // to a path with `method` set to sms.
  const reply = record(await http.ask(`/v1/platform/auth/login${qs({ method })}`, proof, NO_RETRY));
  const token = text(reply.token);
  // `text` makes a missing token the empty text, so without this check a login could succeed with
  // no token to store.
  if (!token) throw new Error('登录失败：未返回 token');
  // A reply without `user` still yields a member from its `user_id`. The phone typed at login is
  // passed along; a one-tap login has none.
  return {
    token,
    refreshToken: text(reply.refresh_token),
    user: parseUser(reply.user ?? { user_id: reply.user_id }, 'phone' in proof ? proof.phone : ''),
    isNewUser: Boolean(reply.is_new_user),
  };
}

export async function logout(): Promise<void> {
  await http.ask('/v1/platform/auth/logout');
}

export async function sendSms(phone: string): Promise<void> {
  await http.get(`/v1/platform/auth/sms${qs({ phone })}`);
}

export async function sendResetSms(phone: string): Promise<void> {
  await http.ask('/v1/platform/auth/password/sms', { phone }, NO_RETRY);
}

export async function resetPassword(phone: string, code: string, newPassword: string): Promise<void> {
  // A reset can take effect although its reply is lost, so the advice is to try the new password
  // before asking for another code.
  await http.post(
    '/v1/platform/auth/password/reset',
    { phone, code, new_password: newPassword },
    { ...NO_RETRY, repeatable: 'by hand', advice: '请先用新密码登录，登录不了再重新获取验证码重置。' },
  );
}

export const fetchHasPassword = async () => Boolean(record(await http.get('/v1/user/password')).has_password);

export async function sendMyPasswordSms(): Promise<void> {
  await http.ask('/v1/user/password/sms');
}

/**
 * `refreshToken` is a function because `toJSON` runs whenever the body is serialised, and so reads
 * the token of that moment.
 */
export async function changePassword(form: ChangeDraft, refreshToken: () => string): Promise<void> {
  // The body is built again for a second attempt, because the refresh between the two has replaced the refresh token.
  await http.post(
    '/v1/user/password',
    { toJSON: () => changeBody(form, refreshToken()) },
    { repeatable: 'by hand', advice: '下次登录请先用新密码，不行再用验证码登录。' },
  );
}

/** Null for a reply that holds no record. */
export async function getProfile(): Promise<Raw | null> {
  const profile = await http.get('/v1/platform/member/profile');
  return isRecord(profile) ? profile : null;
}

/**
 * A reply that is no object becomes an empty one, so spreading it over the member changes nothing.
 */
export const saveProfile = async (changes: ProfileChanges) =>
  record(await http.post('/v1/platform/member/profile', changes, { repeatable: true }));

/** The key of the carriers' number service; empty where one-tap login is not offered. */
export async function getOneTapKey(): Promise<string> {
  const path = `/v1/platform/auth/onetap/config${qs({ platform: 'android' })}`;
  const config = record(await http.get(path, NO_RETRY));
  // An enabled service without a key gives the empty text too, so testing the key is enough.
  return config.enabled ? text(config.sdk_key) : '';
}

export async function claimInvite(token: string): Promise<void> {
  await http.ask('/v1/platform/share/claim', { invite_token: token }, NO_RETRY);
}

export async function registerDevice(pushToken: string, deviceName: string, appVersion: string) {
  await http.ask('/v1/platform/push/register', {
    expo_token: pushToken,
    platform: 'android',
    device_name: deviceName,
    app_version: appVersion,
  });
}

export async function unregisterDevice(pushToken: string): Promise<void> {
  await http.ask('/v1/platform/push/unregister', { expo_token: pushToken });
}
