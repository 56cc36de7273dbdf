import type { MatchSport } from '@/lib/buddy/types';

import { PROFILE_SPORT_OPTIONS } from './labels';

export const isTennis = ({ sportTypeId }: MatchSport) => sportTypeId === 1;

export const yearsOf = (typed: string) => Math.min(60, Number(typed.replace(/\D/g, '')));

/** The entry that "add" appends; null once the list is full. */
export function nextSport(sports: readonly MatchSport[]): MatchSport | null {
  const free = PROFILE_SPORT_OPTIONS.find(
    ({ value }) => !sports.some(({ sportTypeId }) => sportTypeId === value),
  );
  if (!free || sports.length >= PROFILE_SPORT_OPTIONS.length) return null;
  return {
    sportTypeId: free.value,
    sportName: free.label,
    level: 3,
    ntrpLevel: 0,
    yearsPlaying: 0,
    tags: '',
    isPrimary: sports.length === 0,
  };
}

export const sportChoices = (entry: MatchSport, sports: readonly MatchSport[]) =>
  PROFILE_SPORT_OPTIONS.map(({ value, label }) => {
    const disabled = sports.some((other) => other !== entry && other.sportTypeId === value);
    return { value: Number(value), label: disabled ? `${label}（已添加）` : label, disabled };
  });
