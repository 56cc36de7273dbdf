import { workHttp } from '@/lib/http/workClient';

import { parseSalaryPrompt } from './prompt';

export const salaryApi = {
  prompts: () => workHttp.getAll('/api/salary/records/mine-prompts', parseSalaryPrompt),
};
