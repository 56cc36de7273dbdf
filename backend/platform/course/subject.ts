import type { Subject } from '../../http/subject.ts';
import { routes } from './routes.ts';
import { seedCourses } from './seed.ts';

export const course: Subject = { routes, seed: seedCourses };
