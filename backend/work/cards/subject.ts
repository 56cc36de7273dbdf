/*
 * Bundles what staff do with cards into one `Subject`: its seed data, the three route tables
 * merged into one, and a lever that passes an item id and a price to `setPrice`.
 */
import type { Subject } from '../../http/subject.ts';
import { catalogueRoutes, setPrice } from './catalogue.ts';
import { operationRoutes } from './operationRoutes.ts';
import { cardRoutes } from './routes.ts';
import { seed } from './seed.ts';

export const workCards: Subject = {
  seed,
  routes: { ...catalogueRoutes, ...cardRoutes, ...operationRoutes },
  levers: {
    'card-is-repriced': {
      about: 'In the web console, the size `itemId` of a card gets a `price` in cents. At 0 it is a gift.',
      example: { itemId: 1401, price: 0 },
      pull: (input) => setPrice(input.int('itemId'), input.int('price')),
    },
  },
};
