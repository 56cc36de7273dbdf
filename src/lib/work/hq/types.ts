import { num, text, type Raw } from '@/lib/read/fields';

export type StaffRow = ReturnType<typeof parseStaffRow>;

export const parseStaffRow = (raw: Raw) => ({
  id: num(raw.id),
  name: text(raw.name),
  phone: text(raw.phone),
  /** "left" and "disabled" mark those who no longer work here. */
  state: text(raw.state),
  enabled: raw.enabled !== false,
});
