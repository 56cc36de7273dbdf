// Members and their cards.
export {
  cardDetail,
  cardOperations,
  cardPackages,
  cardTypes,
  fetchMemberCardSummary,
  memberCards,
  switchCard,
} from '@/lib/work/cards/api';
export { allAdvisors } from '@/lib/work/hq/api';
export { channels, sellAdvisors, tags } from '@/lib/work/leads/api';
export {
  addMemberFollow,
  assignMembers,
  changePhone,
  coaches,
  findMember,
  groups,
  markInvalid,
  member,
  memberFollows,
  memberLogs,
  members,
  memberTags,
  mergeMembers,
  phoneOperations,
  removeMember,
  setMemberTags,
  trialCoach,
  updateMember,
} from '@/lib/work/members/api';
