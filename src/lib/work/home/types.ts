import { record, text } from '@/lib/read/fields';
import type { WorkAccess } from '@/lib/workSession/types';
import type { WorkspaceKey } from '@/lib/workSession/workspaces';

/** What the home draws every dashboard with. */
export interface DashboardProps {
  workspace: WorkspaceKey;
  access: WorkAccess | null;
  /** Every figure is loaded again when this changes. */
  reloadKey: number;
  /** Only the function entries (and no request for figures), or only the figures. Without it, both. */
  view?: 'functions' | 'data';
}

export interface StaffProfile {
  name: string;
  avatar: string;
  phone: string;
}

export function parseStaffProfile(reply: unknown): StaffProfile {
  const raw = record(reply);
  return { name: text(raw.name), avatar: text(raw.avatar), phone: text(raw.phone) };
}
