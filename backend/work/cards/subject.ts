import type { Subject } from '../../http/subject.ts';
import { catalogueRoutes } from './catalogue.ts';
import { operationRoutes } from './operationRoutes.ts';
import { cardRoutes } from './routes.ts';

export const workCards: Subject = {
  routes: { ...catalogueRoutes, ...cardRoutes, ...operationRoutes },
};
