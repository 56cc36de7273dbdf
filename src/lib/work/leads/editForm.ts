/*
 * Turns a lead into the fields of an edit form, and the filled form into the body of an update.
 * The body is worked out against the lead being edited and the plan for its channel: what comes
 * out undefined drops out of the JSON and so is not sent.
 */
import type { ChannelChangePlan } from '@/lib/work/operations/channelChange';

import type { Customer } from './types';

type Editable = 'name' | 'gender' | 'followStatus' | 'category' | 'intention' | 'channel' | 'remark';

/** `reason` says why a locked channel is corrected. */
export type EditForm = Pick<Customer, Editable> & { reason: string };

export function editFormOf({
  name,
  gender,
  followStatus,
  category,
  intention,
  channel,
  remark,
}: Customer): EditForm {
  // A lead holds no such reason, so it starts empty.
  return { name, gender, followStatus, category, intention, channel, remark, reason: '' };
}

/** An empty name keeps the old one; an empty remark clears it. */
export const editBody = (form: EditForm, lead: Customer, plan: ChannelChangePlan) => ({
  name: form.name.trim() || undefined,
  followStatus: form.followStatus ?? undefined,
  category: form.category ?? undefined,
  intention: form.intention ?? undefined,
  remark: form.remark.trim(),
  gender: form.gender !== null && form.gender !== (lead.gender ?? 0) ? form.gender : undefined,
  channel: plan.kind === 'patch' ? plan.channel : undefined,
});

export type CustomerPatch = Partial<ReturnType<typeof editBody>>;
