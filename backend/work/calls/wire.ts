/*
 * Turns hosts, extensions and calls into the shapes that go out to clients. Hosts and extensions
 * share the fields for store and default user. A call's customer is not stored by name but worked
 * out on each read from its lead, file or number, and the same lookup supplies the names for an
 * analysis.
 */
import { memberFiles } from '../../core/memberFiles.ts';
import { staffMembers } from '../../core/staff.ts';
import { stores } from '../../core/stores.ts';
import { fileByPhone } from '../leads/following.ts';
import { leads, liveLeadOf } from '../leads/records.ts';
import { hosts, is400, type Extension, type Host, type PhoneCall } from './records.ts';

/**
 * Null is looked up as id 0; when nobody is found the result is undefined, not an error.
 */
function userOf(staffId: number | null) {
  const staff = staffMembers.get(staffId ?? 0);
  return staff && { name: staff.name };
}

const placement = ({ storeId, staffId }: Host | Extension) => ({
  stadiumId: storeId,
  stadiumName: stores.need(storeId).name,
  userId: staffId,
  defaultUser: userOf(staffId),
});

/**
 * An unset status goes out as undefined, so JSON leaves the field out.
 */
export const hostToWire = (host: Host) => ({
  id: host.id,
  number: host.number,
  provider: host.provider,
  telRemark: host.remark,
  telStatus: host.status ?? undefined,
  ...placement(host),
});

export function extensionToWire(extension: Extension) {
  const { id, key, name, remark, status, users, agents } = extension;
  const host = hosts.need(extension.hostId);
  // The key is sent as text in `ext` for either kind of host, and as a number in `ivrKey` on a 400
  // host only. Agents have no stored id, so their place in the list, from 1, serves as one.
  return {
    id,
    numberId: host.id,
    number: host.number,
    provider: host.provider,
    ext: String(key),
    ivrKey: is400(host) ? key : undefined,
    extName: name,
    remark,
    status,
    ...placement(extension),
    users: users.map(({ staffId, weight }) => ({ userId: staffId, weights: weight, user: userOf(staffId) })),
    agents: agents.map((agent, index) => ({
      id: index + 1,
      status: agent.status,
      user: userOf(agent.staffId),
    })),
  };
}

/** A lead's calls lead to their member file once they have one. A stranger's call is whose the number has become. */
function customerOf({ leadId, fileId, storeId, customerNo }: PhoneCall) {
  const { businessId } = stores.need(storeId);
  const isStrangers = !leadId && !fileId;
  const lead = isStrangers ? liveLeadOf(businessId, customerNo) : leads.get(leadId ?? 0);
  // The call's own file comes before the lead's.
  const found = isStrangers
    ? fileByPhone(businessId, customerNo)
    : memberFiles.get(fileId ?? lead?.fileId ?? 0);
  // A deleted file is passed over, and the name falls back to the lead's, then to an empty string.
  const file = found?.state === 'deleted' ? undefined : found;
  return { memberId: file?.id, customerId: lead?.id, customerName: file?.name || lead?.name || '' };
}

export const namesOn = (call: PhoneCall) => ({
  customer: customerOf(call).customerName,
  agent: userOf(call.staffId)?.name ?? '',
});

export function callToWire(call: PhoneCall) {
  const { id, direction, ourNo, customerNo, startedAt, talkSeconds, recording } = call;
  const store = stores.need(call.storeId);
  // Talk begins when ringing ends: 5 seconds of ringing and 60 of talk put the end 65 seconds
  // after the start. An unanswered call ends with its ringing and has no `acceptedAt`.
  const rungAt = startedAt + call.ringSeconds * 1000;
  return {
    id,
    userId: call.staffId,
    userName: userOf(call.staffId)?.name,
    ...customerOf(call),
    customerPhone: customerNo,
    direction,
    customerNo,
    ourNo,
    duration: talkSeconds,
    recordUrl: recording?.url,
    userRecordUrl: recording?.agentUrl,
    startedAt,
    acceptedAt: talkSeconds > 0 ? rungAt : null,
    endedAt: rungAt + talkSeconds * 1000,
    hungUpSide: call.hungUpSide,
    satisfaction: call.satisfaction,
    callerLocation: store.city,
    endStatus: call.endStatus,
    stadiumName: store.name,
    ai: call.analysis,
  };
}
