import { onAccountClosed } from '../../core/people.ts';
import { Table } from '../../core/table.ts';

export interface MemberSport {
  sportId: number;
  name: string;
  /** The member's own word for it, from 1 (入门) to 5 (专业). */
  level: number;
  /** In tenths; 0 for none. */
  ntrp: number;
  years: number;
  tags: string;
}

interface Home {
  cityCode: string;
  cityName: string;
  area: string;
  lat: number;
  lon: number;
}

/** What a member tells possible partners. Its id is the member's. */
export interface MatchProfile {
  id: number;
  /** Also stands on their page in the community. */
  bio: string;
  /** The main sport first. */
  sports: MemberSport[];
  /** Where they set out from; 0, 0 when they have not said. */
  home: Home;
  /** They may be suggested to others. The app has no switch for it, and sends back what it has read. */
  enabled: boolean;
  distanceKm: number;
  /** 0 any, 1 men, 2 women */
  wantedGender: number;
  wantedLevels: [min: number, max: number];
  timePreference: string;
  availability: string;
  showAge: boolean;
  showGender: boolean;
}

const profiles = new Table<MatchProfile>('资料不存在');

onAccountClosed((memberId) => profiles.remove(memberId));

/** A blank one for a member who has saved none. */
export const matchProfileOf = (memberId: number): MatchProfile =>
  profiles.get(memberId) ?? {
    id: memberId,
    bio: '',
    sports: [],
    home: { cityCode: '', cityName: '', area: '', lat: 0, lon: 0 },
    enabled: true,
    distanceKm: 5,
    wantedGender: 0,
    wantedLevels: [1, 5],
    timePreference: '',
    availability: '',
    showAge: true,
    showGender: true,
  };

export function changeMatchProfile(memberId: number, changes: Partial<Omit<MatchProfile, 'id'>>): void {
  profiles.update(profiles.get(memberId) ?? profiles.add(matchProfileOf(memberId)), changes);
}

export const sportsOf = (memberId: number) => matchProfileOf(memberId).sports;

/** How the member plays this sport, if they do. */
export const sportOf = (memberId: number, sportId: number) =>
  sportsOf(memberId).find((sport) => sport.sportId === sportId);

/** The ids of the members who play this sport. */
export const playersOf = (sportId: number) =>
  profiles.where(({ id }) => sportOf(id, sportId)).map(({ id }) => id);

/** A member is a possible partner from the moment that they name a sport. */
export const openToSuggestion = () => profiles.where(({ enabled, sports }) => enabled && sports.length > 0);
