/*
 * Runs the advisor's day from a single query: monthly targets, sales by kind, tiles for today's
 * work and tiles for invitations. Pressing a section tile opens a sheet with its records, and from
 * there a contract or an invitation can take that sheet's place. Section, contract and invitation
 * are separate pieces of state, and replaceSection makes the handover so that one sheet goes
 * before the next comes. Contract steps reload the same query, which refreshes the tiles.
 */
import { useState } from 'react';
import { Text } from 'react-native';

import { ErrorLine, Sheet, showAlert, textStyles } from '@/components/ui';
import { PaymentContractNotice } from '@/components/work/checkout/PaymentContractNotice';
import { InviteShareSheet } from '@/components/work/home/InviteShareSheet';
import { humanDate, MoneyTile, Section, StatRow, StatTile, useToday, ymd } from '@/components/work/kit';
import { useAction } from '@/lib/load/useAction';
import type { Load } from '@/lib/load/useLoad';
import type { PaymentContract } from '@/lib/work/checkout/contracts';
import * as esignWorkApi from '@/lib/work/facades/esignWorkApi';
import * as workbenchApi from '@/lib/work/facades/workbenchApi';
import { contractToSign } from '@/lib/work/home/advisor/contract';
import {
  isTodaysWork,
  rowInviteContent,
  salesByKind,
  sectionLook,
  WORK_SECTIONS,
} from '@/lib/work/home/advisor/sections';
import type { InviteContent } from '@/lib/work/home/invite';
import type { SalesToday, SalesTodaySection } from '@/lib/work/home/today';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useAfterSheet } from '@/lib/work/kit/useAfterSheet';

import { SalesTargetCard } from './SalesTargetCard';
import { SectionSheet } from './SectionSheet';

/** The month's targets, today's work and the places to sell, which all come in one reply. */
export function SalesDay({ reloadKey }: { reloadKey: number }) {
  const now = useToday();
  const today = ymd(now);
  // The key joins the parent's reload key and the day, so it changes when either does. The request
  // itself takes no date, which is why the day has to be part of the key.
  const day = useWorkQuery(workbenchApi.salesToday, [], { reloadKey: `${reloadKey} ${today}`, cached: true });
  // This holds the section as it was when tapped, not its key, so a later reply does not alter the
  // sheet that is already open.
  const [section, setSection] = useState<SalesTodaySection | null>(null);
  const [contract, setContract] = useState<PaymentContract | null>(null);
  // The content is built from the pressed row and the date in the reply. The device's own day
  // steps in only when the reply has no date.
  const [invite, setInvite] = useState<InviteContent | null>(null);
  const fetching = useAction();
  const afterSheet = useAfterSheet();

  const sections = day.data?.sections ?? [];
  // If no section qualifies, the tiles named in WORK_SECTIONS fill the row instead: with 0 once a
  // reply is there, and with no number before that.
  const work = sections.filter(isTodaysWork);
  // It negates the test above, so each section lands in exactly one of the two rows, and one that
  // isTodaysWork does not recognise appears among the invitations.
  const invites = sections.filter((one) => !isTodaysWork(one));
  const kinds = salesByKind(sections);

  // The section sheet is cleared first, and the next one is handed to afterSheet instead of being
  // set in the same step. Setting both at once would ask for two sheets while the first is still
  // leaving.
  function replaceSection(open: () => void) {
    setSection(null);
    afterSheet.run(open);
  }

  const openContract = (id: number) =>
    fetching.run({
      // The section sheet stays open during the request, with its share buttons disabled through
      // fetching.busy.
      request: () => esignWorkApi.contract(id),
      onDone(fetched) {
        // The contract is fetched afresh because its state may have moved on since the day was
        // loaded. If nothing is left to sign, the user is told so and the day is reloaded.
        const waiting = contractToSign(fetched);
        if (waiting) return replaceSection(() => setContract(waiting));
        showAlert('合同状态已变化', '请刷新查看最新签署状态');
        void day.reload();
      },
      onError: '合同加载失败',
    });

  // Closing reloads the day as well, because the contract may have been signed while the sheet was
  // open.
  function closeContract() {
    setContract(null);
    void day.reload();
  }

  const tileOf = (one: SalesTodaySection) => (
    <SectionTile key={one.key} section={one} onPress={() => setSection(one)} />
  );

  return (
    <>
      <Section title="本月销售目标" hint="店长分配 · 本月实收减实际退款" action="刷新" onAction={day.reload}>
        <MonthlyTargets day={day} />
      </Section>

      {kinds.length > 0 && (
        <Section title="今日业绩分类" hint="按本次购卡记录分类；历史未关联记录单列">
          <StatRow>
            {kinds.map((kind) => (
              <MoneyTile key={kind.label} {...kind} />
            ))}
          </StatRow>
        </Section>
      )}

      <Section
        title="我的今日工作"
        hint={`${humanDate(today, now)} · 新增、到店与业绩按今天统计；反馈、合同、退费和续费含未完成事项`}
      >
        <ErrorLine text={day.error} />
        <StatRow>
          {work.length > 0
            ? work.map(tileOf)
            : [...WORK_SECTIONS].map(([key, label]) => (
                <StatTile key={key} label={label} value={day.data && 0} tint={sectionLook(key).tint} />
              ))}
        </StatRow>
      </Section>

      <Section title="邀约售卖任务" hint="今日尚未开始的课程、场地与约球名额，转发出去拉人，成交与新客归你">
        {invites.length > 0 && <StatRow>{invites.map(tileOf)}</StatRow>}
      </Section>

      {section && (
        <SectionSheet
          section={section}
          fetchingContract={fetching.busy}
          onContract={openContract}
          onForward={(row) =>
            replaceSection(() => setInvite(rowInviteContent(section.key, row, day.data?.date || today)))
          }
          onClose={() => setSection(null)}
        />
      )}
      {contract && (
        <Sheet visible placement="center" title="客户合同签署" onClose={closeContract}>
          <PaymentContractNotice contracts={[contract]} onReturned={day.reload} />
        </Sheet>
      )}
      <InviteShareSheet content={invite} onClose={() => setInvite(null)} />
    </>
  );
}

/**
 * Here an error gives a fixed line, because the query's own message already stands above today's
 * work.
 */
function MonthlyTargets({ day: { data, loading, error } }: { day: Load<SalesToday> }) {
  if (loading) return <Text style={textStyles.detailFaint}>正在读取目标…</Text>;
  if (error) {
    return <ErrorLine text="目标加载失败，请刷新重试" />;
  }
  // An empty list is truthy and goes on to the card, which has its own text for no targets. The
  // line below is for a reply that lacks the field altogether.
  if (data?.monthlyTargets) return <SalesTargetCard targets={data.monthlyTargets} />;
  return <Text style={textStyles.detailFaint}>当前服务未提供月度目标，请联系管理员核对版本。</Text>;
}

function SectionTile({ section, onPress }: { section: SalesTodaySection; onPress: () => void }) {
  const { key, label, value, unit } = section;
  const tile = { label, hint: '点击查看明细', tint: sectionLook(key).tint, onPress };
  // The sales section's value is an amount in cents, so it needs the money tile; the other
  // sections carry plain counts.
  if (key === 'sales') return <MoneyTile {...tile} cents={value} />;
  // Null means the section is not open, which differs from 0: a zero is shown as a number with its
  // unit.
  return value === null ? (
    <StatTile {...tile} value="未开放" />
  ) : (
    <StatTile {...tile} value={value} unit={unit} />
  );
}
