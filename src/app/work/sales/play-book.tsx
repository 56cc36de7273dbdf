/*
 * Enrolls a picked member in a play and moves on as the reply demands. The screen loads the plan
 * by the route's id, and `Booking` holds the member, the remark and the picker's state. `submit`
 * turns the reply into an outcome, whose kind then decides the notice, the next screen and whether
 * the action counts as unpaid.
 */
import { useState } from 'react';

import { alertError, Button, Card, showAlert } from '@/components/ui';
import { OrderRemarkRow } from '@/components/work/checkout/OrderRemarkRow';
import { AfterRights } from '@/components/work/core/ScreenGate';
import {
  Divider,
  Hint,
  KV,
  MissingRecord,
  PickRow,
  Section,
  SectionCard,
  WorkScreen,
} from '@/components/work/kit';
import { MemberPicker } from '@/components/work/members/MemberPicker';
import { useAction } from '@/lib/load/useAction';
import { useStateOf } from '@/lib/load/useStateOf';
import { useReplacements } from '@/lib/load/useReplacements';
import { goBackOr } from '@/lib/navigation/goBack';
import { usePaneNav, useScreenParams } from '@/lib/navigation/pane';
import { routeId } from '@/lib/read/ids';
import * as playsApi from '@/lib/work/facades/playsApi';
import { memberLabel } from '@/lib/work/members/memberSearch';
import type { MemberOption } from '@/lib/work/members/types';
import { pickedMemberText, playBookBlocked, playBookError, playBookOutcome } from '@/lib/work/plays/booking';
import { NO_PLAY, playStatusOf } from '@/lib/work/plays/labels';
import { playLinks } from '@/lib/work/plays/links';
import { LONGEST_REMARK } from '@/lib/work/plays/logs';
import { playHours, yuanOrDash } from '@/lib/work/plays/texts';
import type { PlayPlan } from '@/lib/work/plays/types';
import { usePlay, usePlayRights } from '@/lib/work/plays/usePlay';

const TITLE = '约球报名';

export default function PlayBookScreen() {
  // One query serves both branches: without data it goes to `MissingRecord`, which gets the whole
  // load and not just an empty text.
  const play = usePlay(routeId(useScreenParams().id));
  return play.data ? (
    <AfterRights title={TITLE}>
      <Booking plan={play.data} />
    </AfterRights>
  ) : (
    <MissingRecord title={TITLE} load={play} empty={NO_PLAY} />
  );
}

function Booking({ plan }: { plan: PlayPlan }) {
  const nav = usePaneNav();
  // Either empty or the text that says why enrolling isn't possible. With a text, the hint takes
  // the place of the form and the footer button goes away; the play's facts stay.
  const blocked = playBookBlocked(plan, usePlayRights().enroll);
  const [member, setMember] = useState<MemberOption | null>(null);
  const [picking, setPicking] = useState(false);
  // Tied to the picked member's id, as a remark belongs to one member's enrollment.
  const [remark, setRemark] = useStateOf(useReplacements(member?.id), '');
  // Set on success and not reset here. It keeps the form locked after the action itself has ended
  // but before the screen is left, so a second press can't enroll the member twice.
  const [enrolled, setEnrolled] = useState(false);
  const action = useAction();
  const busy = action.busy || enrolled;

  function submit() {
    if (!member) return showAlert(playBookError(null));
    return action.run({
      async request() {
        // Joining the waitlist is allowed just for plans with alternates. A remark of spaces alone
        // trims to an empty text and is sent as undefined.
        const reply = await playsApi.enrollPlay(plan.id, {
          memberId: member.id,
          payMethod: 'cash',
          allowWaitlist: plan.isAlternate,
          remark: remark.trim() || undefined,
        });
        return playBookOutcome(reply, memberLabel(member), plan.playTypeId);
      },
      // An outcome to be paid gets no notice, since the payment screen follows. The others tell
      // whether the member got a place or joined the waitlist.
      onMade(outcome) {
        if (outcome.kind === 'pay') return;
        const title = outcome.kind === 'waitlist' ? '已加入候补' : '操作成功';
        return showAlert(title, outcome.message, [{ text: '好' }]);
      },
      // `replace` takes this form out of the way, so going back from the payment doesn't land on a
      // form already submitted. Without a payment the screen goes back, with the play's detail as
      // the fallback.
      onDone(outcome) {
        setEnrolled(true);
        if (outcome.kind === 'pay') nav.replace(outcome.route);
        else goBackOr(playLinks(plan).detail);
      },
      isUnpaid: ({ kind }) => kind === 'pay',
      onError: (error) => alertError('报名失败', error, '请刷新后重试'),
    });
  }

  // Picking closes the picker as well; closing it without a pick leaves the member as it was.
  function pick(picked: MemberOption) {
    setMember(picked);
    setPicking(false);
  }

  return (
    <WorkScreen
      title={TITLE}
      footer={!blocked && <Button fullWidth title="确定" loading={busy} onPress={submit} />}
    >
      {blocked ? (
        <Hint lines={0}>{blocked}</Hint>
      ) : (
        <Section title="预约信息">
          <Card padded>
            <PickRow
              required
              label="会员"
              accessibilityLabel="选择会员"
              placeholder="按手机号 / 姓名搜索，可直接建档"
              value={pickedMemberText(member)}
              disabled={busy}
              onPress={() => setPicking(true)}
            />
            <Divider />
            <OrderRemarkRow
              placeholder="选填，报名详情里会显示"
              maxLength={LONGEST_REMARK}
              editable={!busy}
              value={remark}
              onChangeText={setRemark}
            />
          </Card>
          {plan.isAlternate && <Hint>名额已满时进入候补，不用付款；最终名额以提交时为准。</Hint>}
        </Section>
      )}
      <SectionCard title="约球信息">
        <KV k="约球名称" v={plan.name} />
        <KV k="开设日期" v={plan.date} />
        <KV k="开设时间" v={playHours(plan)} />
        <KV k="价格" v={yuanOrDash(plan.price)} />
        <KV k="状态" v={playStatusOf(plan.status).text} />
      </SectionCard>
      <MemberPicker
        transaction
        visible={picking}
        stadiumId={plan.stadiumId}
        onPick={pick}
        onClose={() => setPicking(false)}
      />
    </WorkScreen>
  );
}
