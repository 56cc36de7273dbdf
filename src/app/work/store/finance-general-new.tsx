/*
 * Creates a general receipt from a form and then offers to collect its money on the same screen.
 * What the user typed or picked lives in `entered`; `form` is derived from it on each render with
 * the store filled in, and both validation and the request body read `form`. A successful submit
 * locks the button and turns the returned receipt into a collect target, which opens the collect
 * sheet. Payment there leaves the screen at once, while closing the sheet, or having no target,
 * first shows a notice that the receipt is still unpaid.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Button, Card, ErrorLine, RetryLine, showAlert, spacing, TextField } from '@/components/ui';
import { RightsScope } from '@/components/work/core/ScreenGate';
import { FinanceCollectSheet } from '@/components/work/finance/FinanceCollectSheet';
import { Hint, optionLabel, OptionPickRow, PickRow, WorkScreen } from '@/components/work/kit';
import { MemberPicker } from '@/components/work/members/MemberPicker';
import { useOpened } from '@/lib/dialog/useOpened';
import { useAction } from '@/lib/load/useAction';
import { useReport } from '@/lib/load/useReport';
import { goBackOr } from '@/lib/navigation/goBack';
import { useStadiumsLoad } from '@/lib/work/core/useSessionLoads';
import * as financeReportsApi from '@/lib/work/facades/financeReportsApi';
import * as salesApi from '@/lib/work/facades/salesApi';
import {
  applyGeneralType,
  emptyGeneralForm,
  generalFormContext,
  generalReceiptBody,
  pickedMemberText,
  validateGeneralForm,
  type GeneralForm,
} from '@/lib/work/finance/general/form';
import {
  advisorOptions,
  collectTargetOf,
  enabledTypes,
  type CollectTarget,
} from '@/lib/work/finance/general/rules';
import { labeled } from '@/lib/work/kit/options';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useWorkStore } from '@/lib/workSession/workStore';

const leave = () => goBackOr('/work/store/finance-general');

/**
 * The receipt exists on the server by now, so the text sends the user to the list to go on with
 * it. Leaving is chained to the alert's promise, which keeps the notice from disappearing together
 * with the screen.
 */
const leaveUncollected = () =>
  showAlert('收款单已创建', '还没收款，稍后可以在通用收款列表里点开这一单继续收款。', [
    { text: '知道了' },
  ]).then(leave);

/**
 * The form is a component of its own so that its hooks and queries start when `RightsScope`
 * renders its children, not when the route mounts.
 */
export default function FinanceGeneralNewScreen() {
  return (
    <RightsScope>
      <NewReceipt />
    </RightsScope>
  );
}

function NewReceipt() {
  // The portal decides which extra fields apply. The same `context` goes to the validator and to
  // the body builder, so the fields that are shown, checked and sent stay in step.
  const context = generalFormContext(useWorkStore((s) => s.portal));
  const { needAdvisor, needStadium } = context;
  const storesLoad = useStadiumsLoad();
  const stadiums = useWorkStore((s) => s.stadiums);
  const currentStoreId = useWorkStore((s) => s.stadiumId);
  // Default store: the head-office choice first, then the first loaded store, else null. With no
  // head-office store and stores 7 and 9 loaded this gives 7; with an empty list it stays null
  // until the stores arrive.
  const usualStoreId = useWorkStore((s) => s.hqStadiumId ?? s.stadiums[0]?.id ?? null);

  const types = useWorkQuery(financeReportsApi.generalTypes, [], { cached: true });
  const advisors = useWorkQuery(salesApi.sellAdvisors, [], { enabled: needAdvisor, cached: true });
  const offered = enabledTypes(types.data);

  // Holds the entries without the default store, so a default that changes or arrives late still
  // reaches `form`, while a store picked by hand wins over it.
  const [entered, setEntered] = useState(() => emptyGeneralForm());
  const error = useReport([entered]);
  // Nothing sets this back to false. The button therefore stays disabled behind the collect sheet
  // and the notice, where another press would create a second receipt.
  const [created, setCreated] = useState(false);
  const [collecting, setCollecting] = useOpened<CollectTarget | null>(null);
  const { busy, run } = useAction();
  // The stores may arrive after the form has opened.
  const form = { ...entered, stadiumId: needStadium ? (entered.stadiumId ?? usualStoreId) : null };

  // Spreads `entered`, not `form`, or the default store would be saved as if the user had picked
  // it. It merges into the values of the current render, so two calls in one handler would lose
  // the first one's fields; pass related fields together.
  const change = (fields: Partial<GeneralForm>) => setEntered({ ...entered, ...fields });

  /** Another member doesn't get the remark that was entered for this one. */
  function changeMember(member: Pick<GeneralForm, 'memberId' | 'memberName'>) {
    // Needs two real ids that differ: going from member 12 to 15 clears the remark, while going
    // from none to 15, or from 12 to none, keeps it. When the test fails, the spread below adds
    // nothing.
    const isAnother = entered.memberId && member.memberId && member.memberId !== entered.memberId;
    change({ ...member, ...(isAnother && { remark: '' }) });
  }

  function submit() {
    // Checks the derived `form`, so a store that was filled in by default counts as given. The
    // result is reported before the early return, whether or not there is a fault.
    const fault = validateGeneralForm(form, context);
    error.say(fault);
    if (fault) return;
    void run({
      request: () => financeReportsApi.createGeneralReceipt(generalReceiptBody(form, context)),
      onDone(receipt) {
        // The collect step needs a store, taken from the receipt, then the form, then the session.
        // Where the form has no store field, `form.stadiumId` is null, so a receipt without a
        // store falls through to `currentStoreId`.
        const target = collectTargetOf({
          ...receipt,
          stadiumId: receipt.stadiumId ?? form.stadiumId ?? currentStoreId,
        });
        setCreated(true);
        // Without a target there is nothing to open the sheet with, but the receipt has been
        // created all the same, so the user gets the same notice as after closing the sheet
        // unpaid.
        if (target) setCollecting(target);
        else void leaveUncollected();
      },
      // Creating a receipt takes no money, whatever the response holds, so the answer is constant.
      isUnpaid: () => true,
      onError: (failure) => error.fail(failure, '创建失败，请稍后重试'),
    });
  }

  return (
    <WorkScreen
      title="创建收款"
      footer={<Button title="确定" fullWidth loading={busy} disabled={created} onPress={submit} />}
    >
      <Card padded style={styles.form}>
        <OptionPickRow
          label="收款类别"
          required
          options={labeled(offered)}
          value={form.generalTypeId}
          onChange={(id) =>
            change(
              applyGeneralType(
                entered,
                offered.find((type) => type.id === id),
              ),
            )
          }
        />
        {!!types.error && <ErrorLine text={`收款类别加载失败：${types.error}`} />}
        {types.data && offered.length === 0 && (
          <Hint lines={0}>还没有可用的收款类别，请先在网页后台「通用收款 → 收款类别管理」里添加。</Hint>
        )}
        <TextField
          label="收款名称 *"
          placeholder="请输入收款名称"
          maxLength={200}
          value={form.title}
          onChangeText={(title) => change({ title })}
        />
        <TextField
          label={form.amountLocked ? '金额（元）* · 这个类别不允许改金额' : '金额（元）*'}
          placeholder="请输入金额"
          inputMode="decimal"
          editable={!form.amountLocked}
          value={form.amount}
          onChangeText={(amount) => change({ amount })}
        />
        {needAdvisor && (
          <OptionPickRow
            label="销售顾问"
            required
            options={advisorOptions(advisors.data)}
            value={form.advisorId}
            onChange={(advisorId) => change({ advisorId })}
          />
        )}
        {!!advisors.error && <ErrorLine text={`销售顾问加载失败：${advisors.error}`} />}
        {needStadium ? (
          <OptionPickRow
            label="销售门店"
            required
            options={labeled(stadiums)}
            value={form.stadiumId}
            onChange={(stadiumId) => change({ stadiumId })}
          />
        ) : (
          <PickRow
            label="销售门店"
            placeholder="当前门店"
            value={optionLabel(labeled(stadiums), currentStoreId)}
          />
        )}
        {needStadium && !!storesLoad.error && (
          <RetryLine error={storesLoad.error} onRetry={storesLoad.reload} />
        )}
        <TextField
          label="订单备注"
          placeholder="请输入订单备注"
          maxLength={255}
          value={form.remark}
          onChangeText={(remark) => change({ remark })}
        />
        <MemberChoice
          name={form.memberName}
          stadiumId={needStadium ? form.stadiumId : undefined}
          onChange={changeMember}
        />
      </Card>
      <ErrorLine text={error.text} />
      <FinanceCollectSheet
        target={collecting}
        onClose={() => {
          // Closing the sheet doesn't undo the receipt. The target is cleared first so that the
          // notice doesn't compete with an open sheet.
          setCollecting(null);
          void leaveUncollected();
        }}
        onPaid={() => {
          setCollecting(null);
          leave();
        }}
      />
    </WorkScreen>
  );
}

interface MemberChoiceProps {
  name: string;
  /**
   * Undefined where the form has no store field; null where a store is required but none is known
   * yet.
   */
  stadiumId?: number | null;
  onChange: (member: Pick<GeneralForm, 'memberId' | 'memberName'>) => void;
}

/**
 * Keeps just the open state of the picker; the choice itself belongs to the parent. The name
 * doubles as the sign that a member is chosen: an empty one hides the clear button and switches
 * the accessibility label.
 */
function MemberChoice({ name, stadiumId, onChange }: MemberChoiceProps) {
  const [picking, setPicking] = useState(false);
  return (
    <View style={styles.member}>
      <View style={styles.fill}>
        <PickRow
          label="选择会员"
          placeholder="不选就是散客收款"
          value={name}
          accessibilityLabel={name ? `已选会员 ${name}，点击更换` : '选择会员，可不选'}
          onPress={() => setPicking(true)}
        />
      </View>
      {!!name && (
        <Button
          title="清除"
          variant="ghost"
          size="sm"
          onPress={() => onChange({ memberId: null, memberName: '' })}
        />
      )}
      <MemberPicker
        visible={picking}
        allowCreate={false}
        stadiumId={stadiumId}
        onClose={() => setPicking(false)}
        onPick={(member) => {
          // Id and text travel in one object, because the parent compares the id with the previous
          // one and stores both in a single update.
          onChange({ memberId: member.id, memberName: pickedMemberText(member) });
          setPicking(false);
        }}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  form: { gap: spacing.sm },
  member: { flexDirection: 'row', alignItems: 'center' },
  fill: { flex: 1 },
});
