// Apart from the other requests, because every staff screen loads this one.

import { workHttp } from '@/lib/http/workClient';

import { parseSalaryPrompt } from './prompt';

export const salaryPromptApi = {
  /** Leaves out payslips without an id, which could neither be opened nor settled. */
  mine: async () =>
    (await workHttp.getAll('/api/salary/records/mine-prompts', parseSalaryPrompt)).filter(({ id }) => id > 0),
};
