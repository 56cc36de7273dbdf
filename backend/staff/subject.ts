import type { Subject } from '../http/subject.ts';
import { routes } from './routes.ts';
import { seedStaff } from './seed.ts';

export const staff: Subject = { routes, seed: seedStaff };
