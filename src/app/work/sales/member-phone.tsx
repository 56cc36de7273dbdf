/*
 * Changes a member's phone number, and merges two members when the new number already belongs to
 * someone. The plain change is tried first. A null outcome means the number is taken, and the form
 * then offers to switch to merge mode, where a second save carries out the chosen direction.
 * Editing the new number puts the mode back to none, so a merge agreed for one number is not
 * applied to another.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { Button, Card, confirmAction, RetryLine, showAlert, spacing } from '@/components/ui';
import { RightsScope } from '@/components/work/core/ScreenGate';
import { ChoiceField, Hint, InputField, PickerField, ReadonlyField, WorkScreen } from '@/components/work/kit';
import { MemberPicker } from '@/components/work/members/MemberPicker';
import { useAskShown } from '@/lib/load/shown';
import { useAction } from '@/lib/load/useAction';
import { useStateOf } from '@/lib/load/useStateOf';
import { useReplacements } from '@/lib/load/useReplacements';
import { usePaneBack, useScreenParams } from '@/lib/navigation/pane';
import { routeId } from '@/lib/read/ids';
import * as membersApi from '@/lib/work/facades/membersApi';
import { membersChanged } from '@/lib/work/members/api';
import { memberLabel } from '@/lib/work/members/memberSearch';
import {
  changePhoneOnly,
  MERGE_MODE,
  mergeAndChangePhone,
  mergeQuestion,
  phoneChangeError,
} from '@/lib/work/members/phoneChange';
import type { MemberOption } from '@/lib/work/members/types';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

const TITLE = '修改手机号码';

const WHAT_MOVES =
  '改号后，会员要用新手机号登录才能看到卡、订单和记录；钱包和笔记留在原手机号的账号，原号码停用后就登录不上了。';
const HAS_MONEY = '会员的钱包里还有钱：请会员先用原手机号登录并提现，再改号。';

/**
 * MERGE_MODE.none has no entry here on purpose: looking it up finds nothing, and that is how the
 * form knows it is in plain mode.
 */
const MERGE_MODES = [
  {
    value: MERGE_MODE.keepCurrent,
    label: '新手机号码 → 当前手机号',
    hint: '保留当前会员：新号码那位会员的卡、订单和记录并入当前会员，当前会员改用新号码。',
  },
  {
    value: MERGE_MODE.keepOther,
    label: '当前手机号 → 新手机号码',
    hint: '保留新号码的会员：当前会员的卡、订单和记录并入对方，当前会员档案作废。',
  },
];

interface Form {
  newPhone: string;
  remark: string;
  mode: number;
}

const BLANK: Form = { newPhone: '', remark: '', mode: MERGE_MODE.none };

export default function MemberPhoneScreen() {
  const givenId = routeId(useScreenParams().memberId) ?? 0;
  return (
    <RightsScope>
      <PhoneForm key={givenId} givenId={givenId} />
    </RightsScope>
  );
}

function PhoneForm({ givenId }: { givenId: number }) {
  const [picked, setPicked] = useState<MemberOption | null>(null);
  const [picking, setPicking] = useState(false);
  // A picked member takes precedence over the one from the route. 0 means neither exists, and the
  // query stays off.
  const id = picked?.id ?? givenId;
  const [{ newPhone, remark, mode }, setForm] = useStateOf(useReplacements(id), BLANK);
  const file = useWorkQuery(membersApi.member, [id], { enabled: id > 0 });
  // The picked option fills in until the full record has loaded. The wallet warning reads the
  // loaded record only, so it cannot appear before that.
  const member = file.data ?? picked;
  const merge = MERGE_MODES.find(({ value }) => value === mode);

  const { back } = usePaneBack();
  const action = useAction();
  // A function, not a value, because the answer is needed after the request has finished, when a
  // value taken during this render would be out of date.
  const isShown = useAskShown();
  // Builds on the state held at that moment, so a change made after waiting, as in offerMerge,
  // does not undo what was typed in the meantime.
  const change = (changes: Partial<Form>) => setForm((held) => ({ ...held, ...changes }));

  // Agreeing only switches the form to merge mode, with the current member kept as the first
  // choice. Nothing is merged until save is pressed again.
  async function offerMerge() {
    const agreed = await confirmAction({ title: '新号码已存在', message: '是否进入账号合并模式？' });
    if (agreed) change({ mode: MERGE_MODE.keepCurrent });
  }

  // A taken number leads to the merge offer. After a successful change a given member's form goes
  // back, while a picked member is cleared so that the next one can be chosen.
  function finish(outcome: string | null) {
    if (outcome === null) void offerMerge();
    else if (givenId) back();
    else setPicked(null);
  }

  function save() {
    if (!member) return showAlert('提示', '请选择会员');
    const fault = phoneChangeError(newPhone, member.phone, remark);
    if (fault) return showAlert('提示', fault);
    const asked = { memberId: member.id, newPhone, remark: remark.trim() };
    // Only a merge brings a question to confirm. The question is built from the mode and number as
    // they stand when save is pressed.
    return action.run({
      confirm: merge && mergeQuestion(mode, newPhone),
      async request() {
        // A taken number arrives here as null, not as an error: onMade then stays silent and
        // finish makes the offer. Any other outcome is the text shown to staff as the success
        // message.
        const outcome = await (merge ? mergeAndChangePhone(asked, mode) : changePhoneOnly(asked));
        // Whoever has left this form cannot be offered a merge.
        if (outcome === null && !isShown()) throw new Error('新号码已存在');
        return outcome;
      },
      announces: membersChanged,
      onMade: (outcome) => outcome !== null && void showAlert('操作成功', outcome),
      onDone: finish,
      onError: '提交失败',
    });
  }

  // Editing the number also takes the merge card away, since it resets the mode, while editing the
  // remark leaves the mode alone. Fields and member choice are locked while a save runs, so the
  // values on screen stay the ones that were sent.
  return (
    <WorkScreen title={TITLE} footer={<Button fullWidth title="保存" loading={action.busy} onPress={save} />}>
      {!!file.error && <RetryLine error={file.error} onRetry={file.reload} />}
      <Card padded style={styles.fields}>
        <PickerField
          required
          label="选择会员"
          placeholder={file.loading ? '加载中…' : '选择会员'}
          value={memberLabel(member)}
          disabled={action.busy}
          onPress={() => setPicking(true)}
        />
        {member && <ReadonlyField label="原手机号码" value={member.phone} />}
        <InputField
          phone
          required
          label="新手机号码"
          placeholder="请输入新手机号码"
          editable={!action.busy}
          value={newPhone}
          onChangeText={(typed) => change({ newPhone: typed, mode: MERGE_MODE.none })}
        />
        <InputField
          required
          label="备注"
          placeholder="请输入备注"
          maxLength={255}
          editable={!action.busy}
          value={remark}
          onChangeText={(typed) => change({ remark: typed })}
        />
        <Hint lines={0}>{WHAT_MOVES}</Hint>
        {file.data?.hasWalletMoney && (
          <Hint tone="warn" lines={0}>
            {HAS_MONEY}
          </Hint>
        )}
      </Card>
      {merge && (
        <Card padded style={styles.fields}>
          <ChoiceField<number>
            required
            label="合并模式"
            options={MERGE_MODES}
            value={mode}
            onChange={(chosen) => change({ mode: chosen })}
          />
          <Hint lines={0}>{merge.hint}</Hint>
        </Card>
      )}
      <MemberPicker
        visible={picking}
        allowCreate={false}
        onPick={(member) => {
          setPicked(member);
          setPicking(false);
        }}
        onClose={() => setPicking(false)}
      />
    </WorkScreen>
  );
}

const styles = StyleSheet.create({
  fields: { gap: spacing.sm },
});
