/*
 * Draws the review step of a card sale: a summary worked out from the card item and the form, then
 * rows for advisor, coach, customer source and contract, and a remark. The choices live in
 * `facts`, not here. A row shows the name behind the picked id, or a default text while that id is
 * null, and a pick goes back through `facts`, which renders the row again with the new value. The
 * only state kept here is whether the sheet of a row is open. No order is created in this step;
 * the closing hint just says whether a contract exists to go on with.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Card, spacing, TextField } from '@/components/ui';
import { Hint, KV, SectionCard, type NamedOption } from '@/components/work/kit';
import type { Load } from '@/lib/load/useLoad';
import type { CardItem } from '@/lib/work/cards/types';
import {
  advisorText,
  coachText,
  defaultAdvisorText,
  defaultContractText,
  sellableTemplates,
} from '@/lib/work/checkout/sale/facts';
import { saleSummary, type CardSellForm } from '@/lib/work/checkout/sale/pricing';
import type { SaleFacts } from '@/lib/work/checkout/sale/useSaleFacts';
import { optionName } from '@/lib/work/kit/options';
import type { Member } from '@/lib/work/members/types';
import { useWorkStore } from '@/lib/workSession/workStore';

import { RechargePickRow, RechargePickSheet } from './pickers';

interface SaleReviewProps {
  item: CardItem;
  form: CardSellForm;
  store: NamedOption | null;
  member: Member | null;
  facts: SaleFacts;
}

const LOADING = '加载中…';

/**
 * Gives staff without a name a readable label made of post and id, so id 12 with an empty name
 * under '销售' becomes "销售 12". A list that is still null gives no options.
 */
const named = (staff: readonly NamedOption[] | null, post: string) =>
  (staff ?? []).map(({ id, name }) => ({ id, name: name || `${post} ${id}` }));

/** The second step of a sale: what is sold, and the facts that go with it. */
export function SaleReview({ item, form, store, member, facts }: SaleReviewProps) {
  // The fallback sits outside the selector, so the selector returns the stored value itself and
  // not a new object on each run.
  const seller = useWorkStore((s) => s.access) ?? {};
  const { advisorId, coachId, salesOrigin, esignTplId, remark } = facts.context;
  const summary = saleSummary(item, form);

  const advisors = facts.advisors.data ?? [];
  // The default is worded from the seller and the name of the member's own advisor, which is
  // looked up in the loaded list. Without a member the lookup gets undefined as its id.
  const usualAdvisor = defaultAdvisorText(seller, optionName(advisors, member?.advisorId));
  // The default depends on a name from the list, so the row says it is loading until that list is
  // there.
  const noAdvisor = facts.advisors.loading ? LOADING : usualAdvisor;

  // A coach picked by hand settles the question, so a failed read of the trial record matters only
  // before that. In that case the row shows a hint asking staff to choose the coach themselves.
  const isTrialKnown = facts.isCoachPicked || !facts.trial.error;
  // Used only while `coachId` is null. Once `isCoachPicked` is set, a trial record that is still
  // loading no longer holds the row at the loading text.
  const noCoach = facts.trial.loading && !facts.isCoachPicked ? LOADING : '未体验';

  const channels = facts.channels.data ?? [];
  // The same object is filtered out of the options further down, by identity, so the member's own
  // channel appears once, as the default row. Taking it reports null rather than its id. With no
  // member, or a channel that is not in the list, the label falls back to '默认渠道'.
  const ownChannel = channels.find(({ id }) => id === member?.channelId);
  const usualChannel = ownChannel ? `${ownChannel.name}（会员当前来源）` : '默认渠道';

  const templates = facts.templates.data ?? [];
  // An empty result disables the contract row, but not after a failed load: the row then stays
  // open to a press, because opening its sheet is what asks for the list again.
  const offered = sellableTemplates(templates, store?.id ?? null);
  // Worded from the full list, not from `offered`. When it is empty, the default label stays empty
  // too instead of showing the bracketed note alone.
  const usualContract = defaultContractText(item, templates);

  return (
    <>
      <Card padded>
        <KV k="会员卡" v={summary.name} />
        <KV k="所属门店" v={store?.name} />
        <KV k="开卡方式" v={summary.opening} />
        {!!summary.reduction && <KV k="优惠" v={summary.reduction} />}
        {!!summary.gift && <KV k="赠送" v={summary.gift} />}
        <KV strong k="应收" v={summary.payable} />
      </Card>
      <SectionCard title="销售信息" style={styles.card}>
        <View>
          {facts.namesAdvisor && (
            <Fact
              label="销售顾问"
              text={advisorId ? advisorText(seller, advisors, advisorId) : noAdvisor}
              list={facts.advisors}
              options={named(advisors, '销售')}
              value={advisorId}
              defaultLabel={usualAdvisor}
              searchPlaceholder="输入销售姓名"
              emptyText="当前门店暂无可选的销售"
              onPick={(id) => facts.pick({ advisorId: id })}
            />
          )}
          <Fact
            label="体验教练"
            text={
              coachId
                ? coachText(facts.coaches.data ?? [], coachId, facts.trial.data, facts.isCoachPicked)
                : noCoach
            }
            hint={isTrialKnown ? '' : '体验记录没有读到，上过体验课请手动选择教练'}
            list={facts.coaches}
            options={named(facts.coaches.data, '教练')}
            value={coachId}
            defaultLabel="未体验"
            searchPlaceholder="输入教练姓名"
            emptyText="当前门店暂无可选的教练"
            onPick={(id) => facts.pick({ coachId: id })}
          />
          <Fact
            label="客户来源"
            text={salesOrigin ? optionName(channels, salesOrigin) || '已选来源' : usualChannel}
            hint={ownChannel?.locked ? '该会员的来源渠道已锁定，不能修改' : ''}
            disabled={ownChannel?.locked}
            list={facts.channels}
            options={channels.filter((channel) => channel !== ownChannel)}
            value={salesOrigin}
            defaultLabel={usualChannel}
            searchPlaceholder="输入来源名称"
            onPick={(id) => facts.pick({ salesOrigin: id })}
          />
          <Fact
            label="协议/合同"
            text={esignTplId ? optionName(templates, esignTplId) || '已选合同' : usualContract}
            placeholder="该卡项没有可用的合同"
            disabled={offered.length === 0 && !facts.templates.error}
            list={facts.templates}
            options={offered}
            value={esignTplId}
            defaultLabel={usualContract && `${usualContract}（按卡项设置）`}
            searchPlaceholder="输入合同名称"
            onPick={facts.setTemplateId}
          />
        </View>
        <TextField
          label="销售备注"
          placeholder="请输入销售备注"
          maxLength={500}
          value={remark}
          onChangeText={facts.setRemark}
        />
      </SectionCard>
      <Hint lines={0}>
        {facts.hasContract
          ? '确定后生成待支付订单并进入支付详情：客户签署合同后，选择收款方式完成收款。'
          : '该卡项没有合同模板，商户也没有默认会籍协议，暂不能办卡，请联系管理员配置。'}
      </Hint>
    </>
  );
}

interface FactProps {
  label: string;
  text: string;
  placeholder?: string;
  hint?: string;
  disabled?: boolean;
  /**
   * Just the progress, the error and the retry of the load. Its data comes in through `options`,
   * already named or filtered by the caller.
   */
  list: Pick<Load<unknown>, 'loading' | 'error' | 'reload'>;
  options: readonly NamedOption[];
  /**
   * Null means that the default applies, and the sheet's first row stands for it.
   */
  value: number | null;
  defaultLabel: string;
  searchPlaceholder: string;
  emptyText?: string;
  /**
   * Gets null when staff go back to the default row.
   */
  onPick: (id: number | null) => void;
}

/** A row and its sheet. A list that could not be read is asked for again as the sheet opens. */
function Fact({ label, text, placeholder, hint, disabled, list, ...sheet }: FactProps) {
  const [open, setOpen] = useState(false);
  return (
    <>
      <RechargePickRow
        label={label}
        value={text}
        placeholder={placeholder}
        hint={hint}
        disabled={disabled}
        onPress={() => {
          // The sheet opens before the retry starts, so it can show the progress and a new error
          // from `list`. A list that loaded without an error is not read again, even if it is
          // empty.
          setOpen(true);
          if (list.error) void list.reload();
        }}
      />
      <RechargePickSheet
        {...sheet}
        visible={open}
        title={`选择${label}`}
        loading={list.loading}
        error={list.error}
        onClose={() => setOpen(false)}
      />
    </>
  );
}

const styles = StyleSheet.create({
  card: { gap: spacing.md, paddingTop: spacing.xs },
});
