import { onSignOut } from '@/lib/session/signOut';
import { onLeaveBusiness } from '@/lib/workSession/leaveBusiness';

type HandoffKey =
  `${'venue' | 'chat' | 'course' | 'lesson' | 'groupplay' | 'coach' | 'club' | 'review' | 'address' | 'payment'}:${number | string}`;

const records = new Map<HandoffKey, object>();

onSignOut(() => records.clear());
onLeaveBusiness(() => records.clear());

/** Leaves what a list knows of an item for its detail screen, which can then draw before it has loaded. */
export function setHandoff(key: HandoffKey, record: object): void {
  records.set(key, record);
}

/** Reading leaves the record in place, so this is safe in a loader's `initial`. Any field may be absent. */
export function takeHandoff<T extends object>(key: HandoffKey): Partial<T> | undefined {
  return records.get(key);
}
