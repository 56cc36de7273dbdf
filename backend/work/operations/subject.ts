import type { Subject } from '../../http/subject.ts';
import { operationEfficiency } from './efficiency.ts';

export const operations: Subject = {
  routes: { 'GET /api/reports/operation-efficiency': operationEfficiency },
};
