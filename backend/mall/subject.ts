import type { Subject } from '../http/subject.ts';
import { mallRoutes } from './routes.ts';
import { seedMall } from './seed.ts';

export const mall: Subject = { routes: mallRoutes, seed: seedMall };
