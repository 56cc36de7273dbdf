import type { Search } from './readSearch';

type Change<Query> = [proposal: string, isAsked: unknown, change: Partial<Query>];

/** The first change of a search that found nothing with which it finds something. */
export async function wayOut<Query>(
  query: Query,
  find: (query: Query) => Promise<{ items: unknown[] }>,
  changes: Change<Query>[],
): Promise<string> {
  for (const [proposal, isAsked, change] of changes) {
    if (isAsked && (await find({ ...query, ...change })).items.length > 0) return proposal;
  }
  return '';
}

const ANY_HOUR = { timeStart: '', timeEnd: '' };

export const ANY_TIME = { date: '', ...ANY_HOUR };

export const otherTimes = ({ query, hours }: Search): Change<Search['query']>[] => [
  ['不限时段', hours, ANY_HOUR],
  ['不限日期和时段', query.date, ANY_TIME],
];
