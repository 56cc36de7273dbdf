import { workHttp } from '@/lib/http/workClient';

import { parseProjectTypes } from './types';

export const salesApi = {
  projectTypes: async () => parseProjectTypes(await workHttp.get('/api/catalog/project-types')),
};
