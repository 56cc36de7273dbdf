/*
 * Joins finance's seeds and route tables into one subject; where tables share a key, the later one
 * wins.
 */
import type { Subject } from '../../http/subject.ts';
import { paymentRoutes } from './paymentRoutes.ts';
import { refundRoutes } from './refundRoutes.ts';
import { routes } from './routes.ts';
import { seedFinance } from './seed.ts';
import { seedCosts } from './seedCosts.ts';

export const finance: Subject = {
  seed() {
    seedFinance();
    seedCosts();
  },
  routes: { ...routes, ...paymentRoutes, ...refundRoutes },
};
