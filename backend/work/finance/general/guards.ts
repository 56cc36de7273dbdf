/*
 * Names, for five writing routes on general receipts, who may call each and who may not, with the
 * values to send. The academic may sell and collect but not cancel, so that entry needs the
 * manager.
 */
import { PEOPLE, STORE } from '../../../core/cast.ts';
import type { Guards } from '../../../testing/guards.ts';
import { PRINTER } from '../../checkout/printing/cast.ts';
import { GENERAL_TYPE, RECEIPT } from './cast.ts';

const { manager, academic, advisor, coach } = PEOPLE;
/**
 * Shared by the two routes that read a store and a type from the request.
 */
const sale = { stadiumId: STORE.chaoyang, generalTypeId: GENERAL_TYPE.drinks };

export const GUARDS: Guards = {
  'POST /api/finance/general-receipts': { by: academic, notBy: advisor, values: sale },
  'POST /api/finance/general-receipts/fixed-qr': { by: academic, notBy: advisor, values: sale },
  'POST /api/finance/general-receipts/:id/collect': {
    by: academic,
    notBy: advisor,
    values: { id: RECEIPT.waiting },
  },
  'POST /api/finance/general-receipts/:id/cancel': {
    by: manager,
    notBy: academic,
    values: { id: RECEIPT.paid },
  },
  'POST /api/finance/general-receipts/:id/print-receipt': {
    by: academic,
    notBy: coach,
    values: { id: RECEIPT.paid, printerId: PRINTER.frontDesk },
  },
};
