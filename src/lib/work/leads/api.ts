import { qs } from '@/lib/http/qs';
import { workHttp } from '@/lib/http/workClient';
import { isRecord, records } from '@/lib/read/fields';
import { parseMemberOption } from '@/lib/work/members/types';

import { parseProjectTypes } from './types';

export const salesApi = {
  projectTypes: async () => parseProjectTypes(await workHttp.get('/api/catalog/project-types')),

  memberOptions: async (keyword: string) =>
    records(await workHttp.get(`/api/members${qs({ view: 'options', keyword })}`)).map(parseMemberOption),

  async memberByPhone(phone: string) {
    const reply = await workHttp.get(`/api/members/lookup-by-phone${qs({ phone })}`);
    return isRecord(reply) ? parseMemberOption(reply) : null;
  },
};
