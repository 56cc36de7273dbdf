import { belongingsOf } from './belongings';

const member = belongingsOf('member');

/** Called once beside a store or cache that holds something of the member: `onSignOut(() => cache.clear())`. */
export const onSignOut = member.onForget;

/** `storage` for what must not outlive the member's session. Its keys go at sign-out by themselves. */
export const memberStorage = member.storage;

export const forgetMemberBelongings = member.forget;
