import { members } from '../../core/people.ts';
import { staffMembers } from '../../core/staff.ts';
import type { Subject } from '../../http/subject.ts';
import { claimWatchers } from '../../platform/share/invites.ts';
import { enterLead, fileByPhone } from '../leads/following.ts';
import { liveLeadOf } from '../leads/records.ts';
import { inviteRoutes } from './inviteRoutes.ts';
import { performanceRanking } from './ranking.ts';

// Someone new to the business who follows a link becomes its sender's lead, or the pool's if that is no advisor.
claimWatchers.push((memberId, { businessId, stadiumId, advisorId: senderId }) => {
  const { phone, nickname } = members.need(memberId);
  if (!phone || fileByPhone(businessId, phone) || liveLeadOf(businessId, phone)) return;
  const advisorId = staffMembers.get(senderId)?.workspaces.includes('advisor') ? senderId : null;
  enterLead({
    businessId,
    storeId: stadiumId,
    name: nickname,
    phone,
    advisorId,
    inviterId: senderId,
    source: '邀约链接',
  });
});

export const workHome: Subject = {
  routes: { ...inviteRoutes, 'GET /api/staff/me/performance-ranking': performanceRanking },
};
