import { storage } from '@/lib/device/storage';
import { currentUserId } from '@/lib/session/authStore';

import { targetKey } from './target';
import type { ChatTarget } from './types';

type StoreName = 'list' | 'session' | 'hiddenconv' | 'draft' | 'voiceplayed' | 'transcripts';

const signedInId = () => currentUserId() ?? 0;

/**
 * One stored value of the member who is signed in now. Sign-out removes every "chat:" key; replies that arrive after it
 * can neither read nor write this one.
 */
export function chatStorage(name: StoreName, target?: ChatTarget) {
  const owner = signedInId();
  const key = `chat:${name}:${owner}${target ? `:${targetKey(target)}` : ''}`;
  const forOwner = async <T>(work: () => Promise<T>) =>
    owner !== 0 && owner === signedInId() ? work() : null;
  return {
    getText: () => forOwner(() => storage.getText(key)),
    getJson: () => forOwner(() => storage.getJson(key)),
    setText: (value: string) => forOwner(() => storage.setText(key, value)),
    setJson: (value: unknown) => forOwner(() => storage.setJson(key, value)),
    remove: () => forOwner(() => storage.remove(key)),
  };
}
