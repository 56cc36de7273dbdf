import { create } from 'zustand';
import { useShallow } from 'zustand/react/shallow';

import { deviceLocation } from '@/lib/device/location';
import { storage } from '@/lib/device/storage';
import { getToken } from '@/lib/http/tokens';
import { onSignOut } from '@/lib/session/signOut';

import { tencentReverseGeocode } from './api';
import { cityCodeOf } from './cities';
import { isChinaCoord, wgs84ToGcj02 } from './coordinates';
import { reportMemberCity } from './reportApi';
import { DEFAULT_LOCATION, hasPosition, judgeFix, locationLabel, parseLocation } from './rules';
import type { Fix, LocationState, Position } from './types';

const STORAGE_KEY = 'location_state_v2';

interface LocationStore extends LocationState {
  locating: boolean;
  hydrated: boolean;
  /** A fix in another city that waits for the member's answer. */
  pending: Fix | null;
  /** The last pending city that the member declined. */
  dismissedCityCode: string;

  hydrate(): Promise<void>;
  /** Adopts a fix even over an earlier hand pick. Only with `prompt` may it ask the member for anything. */
  locate(prompt?: boolean): Promise<void>;
  /** Takes a fix without any dialog, and adopts it, offers it as `pending` or ignores it. */
  refresh(): Promise<void>;
  /** Finds the position at the start of a run: with `locate` while no place is known, else with `refresh`. */
  locateAtStart(): Promise<void>;
  applyPending(): void;
  dismissPending(): void;
  setCity(city: string, cityCode: string): void;
  setDistrict(city: string, cityCode: string, name: string, code: string, lat: number, lon: number): void;
  setPlace(name: string, city: string, adcode: string, lat: number, lon: number): void;
}

const isPermitted = () => deviceLocation.isPermitted().catch(() => false);

/** Null when there is no fix, or one abroad. */
async function takePosition(prompt?: boolean): Promise<Position | null> {
  const position = await deviceLocation.currentPosition(prompt).catch(() => null);
  return position && isChinaCoord(position) ? wgs84ToGcj02(position) : null;
}

function reportLocatedCity(city: string): void {
  if (getToken()) void reportMemberCity(city);
}

export const useLocationStore = create<LocationStore>((set, get) => {
  /** Replaces the whole location, in one update with whatever `also` changes. */
  function persist(fields: Partial<LocationState>, also?: Partial<LocationStore>) {
    const location = { ...DEFAULT_LOCATION, ...fields };
    set({ ...location, ...also });
    void storage.setJson(STORAGE_KEY, location);
  }

  let picks = 0;
  function pick(fields: Partial<LocationState>) {
    picks += 1;
    persist({ ...fields, manual: true });
  }

  // A picked place, such as a home, is private to the member. A place that the device found holds for the next one too.
  onSignOut(() => {
    const { manual, city, cityCode } = get();
    if (manual) pick({ city, cityCode });
  });

  const answered = { pending: null, dismissedCityCode: '' };
  const idle = { locating: false };

  return {
    ...DEFAULT_LOCATION,
    ...answered,
    ...idle,
    hydrated: false,

    async hydrate() {
      const stored = await storage.getJson(STORAGE_KEY);
      set({ ...(stored ? parseLocation(stored) : null), hydrated: true });
    },

    async locate(prompt = false) {
      if (get().locating) return;
      set({ locating: true });
      const picksBefore = picks;
      const permitted =
        (await isPermitted()) || (prompt && (await deviceLocation.askPermission().catch(() => false)));
      const position = permitted && (await takePosition(prompt));
      if (!position) return set(idle);

      const fix = await tencentReverseGeocode(position);
      // Finding the position can take many seconds. A place that the member picked meanwhile is newer, and stays.
      if (picks !== picksBefore) return set(idle);
      const { city, cityCode } = get();
      persist({ city, ...position, ...fix, cityCode: fix?.cityCode || cityCode }, idle);
    },

    async refresh() {
      // Asked twice, because another fix may have begun while the permission was read.
      if (get().locating || !(await isPermitted()) || get().locating) return;
      set({ locating: true });
      const position = await takePosition();
      const fix = position && (await tencentReverseGeocode(position));
      if (!fix?.cityCode) return set(idle);

      reportLocatedCity(fix.city);
      const verdict = judgeFix(get(), fix);
      if (verdict === 'adopt') persist(fix, { ...answered, ...idle });
      else set(verdict === 'offer' ? { pending: fix, ...idle } : idle);
    },

    // A whole city picked by hand has no position either, and must survive the start.
    locateAtStart: () => (get().manual || hasPosition(get()) ? get().refresh() : get().locate()),

    applyPending() {
      const { pending } = get();
      if (pending) persist(pending, answered);
    },

    dismissPending() {
      const { pending } = get();
      if (pending) set({ pending: null, dismissedCityCode: pending.cityCode });
    },

    setCity: (city, cityCode) => pick({ city, cityCode }),

    setDistrict: (city, cityCode, district, districtCode, lat, lon) =>
      pick({ city, cityCode, district, districtCode, lat, lon }),

    setPlace: (name, city, adcode, lat, lon) =>
      pick({ city, cityCode: cityCodeOf(adcode, city) || adcode, district: name, lat, lon }),
  };
});

/** The city and position that lists are asked for. They are only the defaults until `hydrated`. */
export const useArea = () =>
  useLocationStore(useShallow(({ cityCode, lat, lon, hydrated }) => ({ cityCode, lat, lon, hydrated })));

/** What a header says about the member's whereabouts. */
export const useLocationLabel = () => useLocationStore(useShallow(locationLabel));
