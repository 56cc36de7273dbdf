import type { SystemShare } from './systemShare.types';

export const openSystemShare: SystemShare = async (title, text) => {
  try {
    await navigator.share({ title, text });
    return true;
  } catch (error) {
    // Most desktop browsers have no share sheet. An abort is the user closing one.
    return error instanceof DOMException && error.name === 'AbortError';
  }
};
