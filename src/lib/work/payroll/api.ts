import { workRecords } from '@/lib/work/core/api';

import { parseSalaryPrompt } from './prompt';

export const salaryApi = {
  prompts: async () => (await workRecords('/api/salary/records/mine-prompts')).map(parseSalaryPrompt),
};
