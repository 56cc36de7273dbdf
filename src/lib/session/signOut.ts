import { belongingsOf } from './belongings';

const member = belongingsOf('member');

/** Registers what to clear at sign-out, beside the store or cache itself: `onSignOut(() => cache.clear())`. */
export const onSignOut = member.onForget;

/** `storage` for what must not outlive the member's session: sign-out removes its keys. */
export const memberStorage = member.storage;

export const forgetMemberBelongings = member.forget;
