/*
 * Reads and saves the targets of salespeople and stores, and reads the progress dashboard. Each
 * read hands its parser to workHttp, so callers get the parsed form and not the raw reply. Saves
 * send their body unparsed and unchecked, so amounts must be converted beforehand.
 */
import { workHttp } from '@/lib/http/workClient';

import { parseTargetDashboard, type TargetQuery } from './dashboard';
import {
  parseSalesTargetRow,
  parseStoreTargetBoard,
  type SalesTargetSave,
  type StoreTargetSave,
} from './types';

const SALES_TARGETS = '/api/workbench/sales-targets';
const STORE_TARGETS = '/api/workbench/store-targets';

export const salesTargets = (stadiumId: number, month: string) =>
  workHttp.getAll(SALES_TARGETS, parseSalesTargetRow, { stadiumId, month });

export const saveSalesTarget = (body: SalesTargetSave) => workHttp.put(SALES_TARGETS, body);

export const storeTargets = (month: string) =>
  workHttp.getOne(STORE_TARGETS, parseStoreTargetBoard, { month });

export const targetDashboard = (query: TargetQuery) =>
  workHttp.getOne('/api/reports/targets/dashboard', parseTargetDashboard, query);

export const saveStoreTarget = (body: StoreTargetSave) => workHttp.put(STORE_TARGETS, body);
