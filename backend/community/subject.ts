import { refuse } from '../core/refusal.ts';
import { requireMember } from '../http/signIn.ts';
import type { Subject } from '../http/subject.ts';
import { districts } from '../map/areas.ts';

export const community: Subject = {
  routes: {
    'POST /v1/user/locate'(call) {
      const member = requireMember(call);
      member.city = call.text('city').trim() || refuse('城市不能为空');
      member.province =
        call.text('province') ||
        (districts.find(({ city }) => city.name === member.city)?.province.name ?? '');
    },
  },
};
