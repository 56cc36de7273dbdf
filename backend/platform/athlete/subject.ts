import { PEOPLE } from '../../core/cast.ts';
import { members } from '../../core/people.ts';
import { refuse } from '../../core/refusal.ts';
import { TENNIS } from '../../core/sports.ts';
import type { Input } from '../../http/Input.ts';
import { requireMember } from '../../http/signIn.ts';
import type { Subject } from '../../http/subject.ts';
import { sportOf } from '../buddy/records.ts';
import { previewShared } from '../share/pages.ts';
import { svgReply } from '../share/poster.ts';
import { ratingOf } from './career.ts';
import { cardPoster, cardPreview } from './publicCard.ts';
import { proposedProfile, publicAthlete, savePlayerProfile, type PlayerProfile } from './records.ts';
import { athleteToWire, cardOf } from './wire.ts';

previewShared('athlete', (publicId) => {
  const shared = publicAthlete(publicId);
  return shared && cardPreview(cardOf(shared));
});

const readProfile = (input: Input): PlayerProfile => ({
  displayName: input.text('displayName').trim(),
  avatar: input.text('avatar'),
  gender: input.int('gender'),
  birthday: input.text('birthday'),
  city: input.text('city').trim(),
  showAge: input.flag('showAge'),
  activityAreas: input.list('activityAreas').map(String),
  playYears: input.has('playYears') ? input.int('playYears') : null,
  registrationName: input.text('registrationName').trim(),
  isPublic: input.flag('isPublic'),
});

function seed() {
  const players = [
    [PEOPLE.regular, { birthday: '1994-05-18', activityAreas: ['朝阳', '海淀'], isPublic: true }],
    [PEOPLE.rival, { birthday: '1990-11-02', activityAreas: ['海淀'], showAge: true }],
  ] as const;
  for (const [{ id, name }, { birthday, activityAreas, ...told }] of players) {
    savePlayerProfile(id, {
      ...proposedProfile(members.update(members.need(id), { birthday })),
      ...told,
      activityAreas: [...activityAreas],
      playYears: sportOf(id, TENNIS)?.years ?? null,
      registrationName: name,
    });
  }
}

export const athlete: Subject = {
  seed,
  routes: {
    'GET /v1/platform/athlete/me': (call) => athleteToWire(requireMember(call)),

    'POST /v1/platform/athlete/me'(call) {
      const member = requireMember(call);
      savePlayerProfile(member.id, readProfile(call));
      return athleteToWire(member);
    },

    'GET /v1/platform/tournament/my/rating': (call) => ratingOf(requireMember(call).id),

    'GET /v1/platform/athlete/public/:publicId/poster'(call) {
      const shared = publicAthlete(call.text('publicId')) ?? refuse('选手档案不存在或未公开', 404);
      return svgReply(cardPoster(cardOf(shared), call.origin));
    },
  },
};
