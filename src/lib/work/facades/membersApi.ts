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
export { allAdvisors, channels, sellAdvisors, tags } from '@/lib/work/leads/api';
export {
  addMemberFollow,
  allCoaches,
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
