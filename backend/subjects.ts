import { seedCore } from './core/seed.ts';
import { history } from './history/subject.ts';
import type { Subject } from './http/subject.ts';
import { platformSubjects } from './platform/subjects.ts';
import { serviceSubjects } from './services/subjects.ts';
import { workSubjects } from './work/subjects.ts';
import { world } from './world/subject.ts';

/** Everything that the backend plays, in the order of seeding. */
export const subjects: readonly Subject[] = [
  { seed: seedCore },
  ...serviceSubjects,
  ...platformSubjects,
  ...workSubjects,
  history,
  world,
];
