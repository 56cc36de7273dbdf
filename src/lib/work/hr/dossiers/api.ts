import { workHttp } from '@/lib/http/workClient';

import { parseDossier } from './types';

export const dossierApi = {
  read: (id: number) => workHttp.getOne(`/api/hr/employees/${id}/dossier`, parseDossier),
  saveTags: (id: number, tags: string[], note: string) =>
    workHttp.patch(`/api/hr/employees/${id}/tags`, { tags, note }),
};
