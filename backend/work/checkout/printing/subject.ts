/*
 * Seeds three printers in two stores, opens the receipt routes for four kinds of order, and offers
 * levers over the paper and the printed slips. Routes and levers work on the same tables, so once
 * a lever has taken a printer's paper, printing on it is refused until a new roll is set.
 */
import { STORE } from '../../../core/cast.ts';
import type { Call, Subject } from '../../../http/subject.ts';
import { heldCards } from '../../../platform/cards/records.ts';
import { PRINTER } from './cast.ts';
import { printers, receiptRoutes, slips } from './printers.ts';

/**
 * Without `orderIdOf` the id is read from `orderId`. A card's path holds the card's id instead, so
 * it is turned into the id of the card's order, or 0 if there is none.
 */
const routesUnder = (record: `/${string}`, kind: string, orderIdOf?: (call: Call) => number) =>
  receiptRoutes(`${record}/receipt-printers`, `${record}/print-receipt`, kind, orderIdOf);

const sessionRoutes = (root: `/${string}`, kind: string) =>
  receiptRoutes(`${root}/order-receipt-printers`, `${root}/order-print-receipt`, kind);

export const printing: Subject = {
  seed() {
    const ready = { connected: true, hasPaper: true };
    printers.add({ ...ready, id: PRINTER.frontDesk, storeId: STORE.chaoyang, name: '前台打印机' });
    printers.add({ ...ready, id: PRINTER.shop, storeId: STORE.chaoyang, name: '球具店打印机' });
    // `connected` stands after the spread, or `ready` would set it back to true.
    printers.add({
      ...ready,
      id: PRINTER.unconnected,
      storeId: STORE.haidian,
      name: '前台打印机',
      connected: false,
    });
  },
  routes: {
    ...sessionRoutes('/api/plays', 'group_play'),
    ...sessionRoutes('/api/schedules', 'schedule'),
    ...routesUnder('/api/spaces/orders/:orderId', 'space'),
    ...routesUnder(
      '/api/cards/member-cards/:id',
      'card',
      (call) => heldCards.get(call.int('id'))?.orderId ?? 0,
    ),
  },
  levers: {
    'printer-paper': {
      about: 'The printer `printerId` runs out of paper, or gets a new roll with `hasPaper`.',
      example: { printerId: PRINTER.frontDesk, hasPaper: false },
      pull(input) {
        printers.update(printers.need(input.int('printerId')), { hasPaper: input.flag('hasPaper') });
      },
    },
    'printed-receipts': {
      about: 'Answers the receipts that have come out of the printers.',
      pull: () => slips.all(),
    },
  },
};
