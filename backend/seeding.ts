import { setFlagsFromString } from 'node:v8';

import { subjects } from './subjects.ts';

/**
 * The seeds run once: optimising them costs more processor time than it saves, and so does fetching ever more memory
 * for their garbage. The flags are put back, since compiled code is only taken from a cache under its own flags.
 */
export function seedWorld(): void {
  setFlagsFromString('--no-maglev --no-turbofan --semi-space-growth-factor=1');
  for (const subject of subjects) subject.seed?.();
  setFlagsFromString('--maglev --turbofan --semi-space-growth-factor=2');
}
