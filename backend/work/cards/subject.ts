import type { Subject } from '../../http/subject.ts';
import { catalogueRoutes } from './catalogue.ts';
import { operationRoutes } from './operationRoutes.ts';
import { cardRoutes } from './routes.ts';
import { seed } from './seed.ts';

export const workCards: Subject = {
  seed,
  routes: { ...catalogueRoutes, ...cardRoutes, ...operationRoutes },
};
