import type { Subject } from '../../http/subject.ts';
import { routes } from './routes.ts';
import { seedStaff } from './seed.ts';

export const workSession: Subject = { routes, seed: seedStaff };
