import { NotSentAgain } from './refusal';
import { getSessionNumber, getToken } from './tokens';

/** Whoever pressed has signed out since: what had not left stays here, and the next one hears nothing of it. */
class SenderGone extends NotSentAgain {
  override name = 'SenderGone';
}

/** Answers a check that fails once whoever is signed in now no longer is. */
export function holdSender(): () => void {
  const session = getSessionNumber();
  return () => {
    if (session !== getSessionNumber()) throw new SenderGone();
  };
}

/** For what takes a while, as an upload: its outcome, and what follows it, is for whoever began it. */
export async function forThisMember<T>(work: Promise<T>): Promise<T> {
  const checkSender = holdSender();
  const outcome = await work.catch((error: unknown) => {
    // A session that ended by itself is a failure to speak of, as long as nobody else is there to read it.
    if (getToken()) checkSender();
    throw error;
  });
  checkSender();
  return outcome;
}
