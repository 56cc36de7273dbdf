// Apart from the other requests, because every staff screen loads this one.

import { workHttp } from '@/lib/http/workClient';

import { parseSalaryPrompt } from './prompt';

export const getSalaryPrompts = () => workHttp.getAll('/api/salary/records/mine-prompts', parseSalaryPrompt);
