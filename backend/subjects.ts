import { attachments } from './attachments/subject.ts';
import { auth } from './auth/subject.ts';
import { settleLedger } from './core/ledger.ts';
import { seedCore } from './core/seed.ts';
import { gallery } from './gallery/subject.ts';
import type { Subject } from './http/subject.ts';
import { invites } from './invites/subject.ts';
import { push } from './push/subject.ts';
import { uploads } from './uploads/subject.ts';
import { staff } from './staff/subject.ts';
import { world } from './world/subject.ts';

/** Everything that the backend plays, in the order of seeding: a subject comes after those it builds on. */
export const subjects: readonly Subject[] = [
  { seed: seedCore, settle: settleLedger },
  // Accounts and services.
  auth,
  push,
  uploads,
  invites,
  staff,
  // What members find and buy.
  // What staff work with.
  attachments,
  gallery,
  world,
];
