import type { ShareMessage, SystemShare } from './systemShare.types';

const isAbort = (error: unknown) => error instanceof DOMException && error.name === 'AbortError';

export const openSystemShare: SystemShare = async (title, text) => {
  try {
    await navigator.share({ title, text });
    return true;
  } catch (error) {
    // Most desktop browsers have no share sheet. An abort is the user closing one.
    return isAbort(error);
  }
};

export const SHARE_DISMISSED = 'dismissed';

export const shareMessage: ShareMessage = async (text) => {
  if (!navigator.share) return null;
  try {
    await navigator.share({ text });
    return { action: 'shared' };
  } catch (error) {
    if (isAbort(error)) return { action: SHARE_DISMISSED };
    throw error;
  }
};
