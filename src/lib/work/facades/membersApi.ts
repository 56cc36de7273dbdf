// Members and their cards.
export {
  getCardDetail as cardDetail,
  getCardItems as cardTypes,
  getCardOperations as operations,
  getCardPackageOptions as cardPackages,
  getMemberCards as cards,
  switchCard,
} from '@/lib/work/cards/api';
export {
  getChannels as channels,
  getSellAdvisors as advisors,
  getTags as allTags,
} from '@/lib/work/leads/api';
export {
  addMemberFollow as addFollow,
  assignMembers as assign,
  changePhone,
  getCoaches as coaches,
  getGroups as groups,
  getMember as detail,
  getMemberFollows as follows,
  getMemberLogs as logs,
  getMembers as list,
  getMemberTags as tags,
  getPhoneOperations as phoneOperations,
  getTrialCoach as trialCoach,
  markInvalid,
  mergeMembers as merge,
  removeMember as remove,
  setMemberTags as setTags,
  updateMember as update,
} from '@/lib/work/members/api';
