import { num, text, type Raw } from '@/lib/read/fields';

export interface StaffPlacement {
  role?: string;
  stadiumScope: number[];
}

export interface StaffBody extends StaffPlacement {
  name: string;
  phone?: string;
  password?: string;
}

export const parseStaffRow = (raw: Raw) => ({
  id: num(raw.id),
  name: text(raw.name),
  phone: text(raw.phone),
  /** "left" and "disabled" mark those who no longer work here. */
  state: text(raw.state),
  enabled: raw.enabled !== false,
});
