/*
 * Signs members in by text-message code or password, and lets them manage their password and
 * profile. A login goes from the phone number to a member, then opens a session and answers its
 * tokens with the profile. Codes, password hashes and sessions are kept by the modules called
 * here; these handlers decide the order of the checks. That order matters, because spending a code
 * or setting a password cannot be taken back by a later refusal.
 */
import { addMember, memberByPhone, members, type Member } from '../../core/people.ts';
import { refuse } from '../../core/refusal.ts';
import { memberSessions, type TokenPair } from '../../core/tokens.ts';
import { requireMember } from '../../http/signIn.ts';
import type { Call, Routes } from '../../http/subject.ts';
import { sendCode, spendCode } from './codes.ts';
import { hasPassword, isPasswordOf, setPassword, strongPassword } from './passwords.ts';
import { changeProfile, profileOf } from './profile.ts';

const phoneOf = (call: Call) =>
  /^1\d{10}$/.test(call.text('phone')) ? call.text('phone') : refuse('请输入正确的手机号');

const registered = (phone: string) => memberByPhone(phone) ?? refuse('该手机号尚未注册，请先用验证码登录');

const tokensOf = (pair: TokenPair<number>) => ({ token: pair.accessToken, refresh_token: pair.refreshToken });

/**
 * The member is marked as an app user before the profile is built, so the reply already shows it.
 */
const loginReply = (member: Member, isNew = false) => ({
  ...tokensOf(memberSessions.open(member.id)),
  user: profileOf(members.update(member, { usesApp: true })),
  is_new_user: isNew,
});

function loginByCode(call: Call) {
  const phone = phoneOf(call);
  // Comes before the lookup, so a wrong or expired code never creates an account.
  spendCode('login', phone, call.text('code'));
  const known = memberByPhone(phone);
  return loginReply(known ?? addMember({ phone }), !known);
}

function loginByPassword(call: Call) {
  const member = memberByPhone(phoneOf(call));
  // An unknown phone and a wrong password get the same answer.
  if (!member || !isPasswordOf(member.id, call.text('password'))) refuse('手机号或密码错误');
  return loginReply(member);
}

export const authRoutes: Routes = {
  'GET /v1/platform/auth/sms': (call) => sendCode('login', phoneOf(call)),

  // The stand-in plays no carrier.
  'GET /v1/platform/auth/onetap/config': () => ({ enabled: false, sdk_key: '' }),

  'POST /v1/platform/auth/login'(call) {
    if (call.text('method') === 'sms') return loginByCode(call);
    if (call.text('method') === 'password') return loginByPassword(call);
    return refuse('一键登录暂不可用，请用验证码登录');
  },

  'POST /v1/platform/auth/refresh': (call) =>
    tokensOf(memberSessions.refresh(call.text('refresh_token')) ?? refuse('登录已过期，请重新登录')),

  'POST /v1/platform/auth/logout'(call) {
    requireMember(call);
    memberSessions.revoke((pair) => pair.accessToken === call.bearerToken);
  },

  'POST /v1/platform/auth/password/sms': (call) => sendCode('reset', registered(phoneOf(call)).phone),

  'POST /v1/platform/auth/password/reset'(call) {
    const member = registered(phoneOf(call));
    // Checked before the code is spent: a weak password is refused and the same code still works
    // for the next try.
    const password = strongPassword(call.text('new_password'));
    spendCode('reset', member.phone, call.text('code'));
    setPassword(member.id, password);
  },

  'GET /v1/user/password': (call) => ({ has_password: hasPassword(requireMember(call).id) }),

  'POST /v1/user/password/sms': (call) => sendCode('own-password', requireMember(call).phone),

  'POST /v1/user/password'(call) {
    const member = requireMember(call);
    const password = strongPassword(call.text('new_password'));
    // Goes by whether the field is there, not by its content: an empty `old_password` is still
    // checked as a password. A member who has none yet must leave the field out and use a code.
    if (!call.has('old_password')) spendCode('own-password', member.phone, call.text('code'));
    else if (!isPasswordOf(member.id, call.text('old_password'))) refuse('旧密码不正确');
    // The caller's refresh token marks the one member session that survives. The reset above
    // passes none.
    setPassword(member.id, password, call.text('refresh_token'));
  },

  'GET /v1/platform/member/profile': (call) => profileOf(requireMember(call)),

  'POST /v1/platform/member/profile'(call) {
    const member = requireMember(call);
    changeProfile(member, call);
    return profileOf(member);
  },
};
