// What advisors work with.
export { getProjectTypes as projectTypes } from '@/lib/work/leads/api';
export { getMemberByPhone as memberByPhone, getMemberOptions as memberOptions } from '@/lib/work/members/api';
export { getConsumeLogs as consumeLogs, getMemberCards as memberCards } from '@/lib/work/cards/api';
