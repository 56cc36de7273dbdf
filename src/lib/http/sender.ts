import { NotSentAgain } from './refusal';
import { getSessionNumber, getToken } from './tokens';

/** The member has signed out since they pressed. Nothing more is sent, and the next member is told nothing. */
class SenderGone extends NotSentAgain {
  override name = 'SenderGone';
}

/** Answers a function that throws once the member who is signed in now has signed out. */
export function holdSender(): () => void {
  const session = getSessionNumber();
  return () => {
    if (session !== getSessionNumber()) throw new SenderGone();
  };
}

/** Keeps the outcome of work that takes a while, such as an upload, from a member who has signed in meanwhile. */
export async function forThisMember<T>(work: Promise<T>): Promise<T> {
  const checkSender = holdSender();
  const outcome = await work.catch((error: unknown) => {
    // If nobody else has signed in, the member is told that their session has ended.
    if (getToken()) checkSender();
    throw error;
  });
  checkSender();
  return outcome;
}
