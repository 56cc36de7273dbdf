import { getActive } from '@/lib/workSession/savedWorkSession';

import { NotSentAgain } from './refusal';
import { getSessionNumber, getToken } from './tokens';

/** Whoever pressed has signed out since: what had not left stays here, and the next one hears nothing of it. */
class SenderGone extends NotSentAgain {
  override name = 'SenderGone';
}

/** For what takes a while: its outcome is for the member who began it, and for nobody after them. */
export async function forThisMember<T>(work: Promise<T>): Promise<T> {
  const session = getSessionNumber();
  const isOver = () => session !== getSessionNumber();
  const outcome = await work.catch((error: unknown) => {
    // A session that ended by itself is a failure to speak of, as long as nobody else is there to read it.
    throw isOver() && getToken() ? new SenderGone() : error;
  });
  if (isOver()) throw new SenderGone();
  return outcome;
}

/**
 * Holds on to who is signed in and, for staff, where they work. What follows, before a change as well as after it,
 * asks again and again whether they are still there.
 */
export function holdSender(): () => void {
  const session = getSessionNumber();
  const place = JSON.stringify(getActive());
  return function checkSender() {
    if (session !== getSessionNumber()) throw new SenderGone();
    if (place === JSON.stringify(getActive())) return;
    throw new Error('工作身份或门店已切换，请回到原来的门店再提交');
  };
}
