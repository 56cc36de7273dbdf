/*
 * Decides who may act on finance documents and which of them a staff member sees. Small predicates
 * test the rights, role and portal of the caller's post, and `requireThat` turns a failed one into
 * a 403. `documentNamed` runs that check first and then looks the document up under `maySee`, so a
 * right to act does not by itself open a document.
 */
import { refuse } from '../../core/refusal.ts';
import { storeIdsOf, type Role } from '../../core/staff.ts';
import { hasRight, requireStaff, type Acting, type Post } from '../../http/rights.ts';
import type { Call } from '../../http/subject.ts';
import { takesPart } from '../approvals/chain.ts';
import { documents, type FinanceDocument } from './records.ts';

const MANAGING_ROLES: readonly Role[] = ['owner', 'manager', 'finance', 'hr'];

const mayView = (post: Post) => hasRight(post, 'approvals.view', 'approval:request:view');
const maySubmitOwn = (post: Post) => hasRight(post, 'approvals.submit', 'expense:document:submit');

export const maySubmit = (post: Post) =>
  maySubmitOwn(post) || hasRight(post, 'approvals.create', 'approval:request:create');
export const mayOpen = (post: Post) => mayView(post) || maySubmit(post);
export const mayWithdraw = (post: Post) =>
  maySubmitOwn(post) || hasRight(post, 'approvals.edit', 'approval:request:edit');
export const mayApprove = (post: Post) => hasRight(post, 'approvals.approve', 'approval:request:approve');

export const isFinance = ({ staff }: Post) => staff.role === 'owner' || staff.role === 'finance';
/**
 * Both are needed: the role without the approval right does not pay, nor does the right without
 * the role.
 */
export const mayPay = (post: Post) => isFinance(post) && mayApprove(post);
export const mayConfirmCost = (post: Post) =>
  isFinance(post) && hasRight(post, 'costs.confirm', 'finance:cost:edit');

/**
 * The portal counts as well as the role: a manager working in the sales or coach portal does not
 * manage there.
 */
export const manages = ({ staff, portal }: Post) =>
  portal !== 'sales' && portal !== 'coach' && MANAGING_ROLES.includes(staff.role);

export function requireThat(call: Call, allowed: (post: Post) => boolean): Acting {
  const acting = requireStaff(call);
  return allowed(acting) ? acting : refuse('没有操作权限', 403);
}

/** Head office's own documents are booked to a store only formally, and are not for its manager to see. */
const isHeadOffices = ({ kind, details }: FinanceDocument) =>
  kind === 'transfer' || details?.group === '职能';

/** Everyone sees what they take part in; owner, finance and managers also what is booked to these stores. */
export function maySee(post: Post, document: FinanceDocument, storeIds = storeIdsOf(post.staff)): boolean {
  // Comes first because taking part is enough, even without the view right or for a document of
  // another store.
  if (takesPart(document.chain, post.staff.id)) return true;
  // HR is a managing role but oversees nothing here, so it sees only documents it takes part in. A
  // transfer booked to a manager's store stays hidden from that manager, while finance of the same
  // store sees it.
  const oversees = isFinance(post) || (post.staff.role === 'manager' && !isHeadOffices(document));
  return oversees && manages(post) && mayView(post) && storeIds.includes(document.storeId);
}

/** The caller, and the document of the path. */
export function documentNamed(call: Call, allowed: (post: Post) => boolean = mayOpen) {
  const acting = requireThat(call, allowed);
  const document = documents.need(call.int('id'), (found) => maySee(acting, found));
  return { acting, staff: acting.staff, document, chain: document.chain };
}
