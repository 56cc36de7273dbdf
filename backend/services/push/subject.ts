/*
 * Keeps in memory which member each push token now belongs to. Both routes need a signed-in
 * member, and closing an account drops its tokens.
 */
import { onAccountClosed } from '../../core/people.ts';
import { refuse } from '../../core/refusal.ts';
import { requireMember } from '../../http/signIn.ts';
import type { Subject } from '../../http/subject.ts';

/** By push token: a phone is pushed to for whoever signed in on it last. */
const devices = new Map<string, { memberId: number; name: string; appVersion: string }>();

onAccountClosed((memberId) => {
  for (const [token, device] of devices) if (device.memberId === memberId) devices.delete(token);
});

export const push: Subject = {
  routes: {
    'POST /v1/platform/push/register'(call) {
      const memberId = requireMember(call).id;
      // `||` rather than `??`, so that an empty token is refused too and never becomes a key.
      const token = call.text('expo_token') || refuse('缺少推送令牌');
      devices.set(token, { memberId, name: call.text('device_name'), appVersion: call.text('app_version') });
    },
    'POST /v1/platform/push/unregister'(call) {
      const memberId = requireMember(call).id;
      const token = call.text('expo_token');
      // Once someone else has registered the token, a late unregister by its former member changes
      // nothing and raises no error.
      if (devices.get(token)?.memberId === memberId) devices.delete(token);
    },
  },
};
