import { workHttp } from '@/lib/http/workClient';
import { record } from '@/lib/read/fields';
import type { RangeQuery } from '@/lib/work/core/queries';

import { parseProjectType } from './types';

export const getProjectTypes = () => workHttp.getAll('/api/catalog/project-types', parseProjectType);

export const getCustomerAnalysis = (query: RangeQuery) =>
  workHttp.getOne('/api/crm/customers/dashboard', record, query);
