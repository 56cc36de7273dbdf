import type { Subject } from '../../http/subject.ts';
import { paymentRoutes } from './paymentRoutes.ts';
import { refundRoutes } from './refundRoutes.ts';
import { routes } from './routes.ts';
import { seedFinance } from './seed.ts';

export const finance: Subject = {
  seed: seedFinance,
  routes: { ...routes, ...paymentRoutes, ...refundRoutes },
};
