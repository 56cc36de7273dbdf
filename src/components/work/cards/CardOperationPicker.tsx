/*
 * Leads from a member to one of their cards and on to the operation sheet. The outer component
 * holds the chosen member and whether the member picker is open. MemberOperationCards pages
 * through that member's cards and opens the sheet for the one tapped. The list reloads on
 * cardsChanged, and a finished operation returns it to the first page.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Button, Empty, Loading, textStyles } from '@/components/ui';
import { Hint, PickRow, WorkScreen } from '@/components/work/kit';
import { MemberPicker } from '@/components/work/members/MemberPicker';
import { useOpened } from '@/lib/dialog/useOpened';
import { formatNumber } from '@/lib/format/number';
import { cardsChanged } from '@/lib/work/cards/api';
import type { WorkMemberCard } from '@/lib/work/cards/types';
import * as salesApi from '@/lib/work/facades/salesApi';
import { memberLabel } from '@/lib/work/members/memberSearch';
import type { MemberOption } from '@/lib/work/members/types';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

import { CardOperationSheet } from './CardOperationSheet';
import { FailedRead } from './FailedRead';
import { MemberCardRow } from './MemberCardRow';

/**
 * Used for the request as well as for the pager's limits, which have to agree.
 */
const PAGE_SIZE = 20;
/**
 * Sent as the status filter, a list joined by commas.
 */
const NEITHER_CANCELLED_NOR_VOID = '1,2,3,4,5,6';

/** Picks a member, one of their cards, and an operation on it. */
export function CardOperationPicker() {
  const [member, setMember] = useState<MemberOption | null>(null);
  // Starts open, since nothing can be done before a member is picked. Closing it without a choice
  // leaves the row, which opens it again.
  const [picking, setPicking] = useState(true);
  return (
    <WorkScreen title="卡异动申请">
      <PickRow
        card
        label="会员"
        placeholder="请选择会员"
        value={member && `${memberLabel(member)} · ${member.phone}`}
        onPress={() => setPicking(true)}
      />
      {member && <MemberOperationCards key={member.id} member={member} />}
      <MemberPicker
        visible={picking}
        allowCreate={false}
        onPick={(picked) => {
          // The card list is keyed by member id, so another member starts it afresh on page 1 with
          // no card picked. Picking the same member again keeps its state.
          setMember(picked);
          setPicking(false);
        }}
        onClose={() => setPicking(false)}
      />
    </WorkScreen>
  );
}

const SMALL = { variant: 'outline', size: 'sm' } as const;

/**
 * Expects a chosen member; the parent renders it only when there is one.
 */
function MemberOperationCards({ member }: { member: MemberOption }) {
  const [page, setPage] = useState(1);
  const [picked, setPicked] = useOpened<WorkMemberCard | null>(null);
  // page and the member id are part of the request argument, so a change of either leads to a
  // different query.
  const { data, loading, error, reload } = useWorkQuery(
    salesApi.memberCards,
    [
      {
        memberId: member.id,
        status: NEITHER_CANCELLED_NOR_VOID,
        page,
        pageSize: PAGE_SIZE,
      },
    ],
    { cached: true, reloadOn: cardsChanged },
  );
  // Hides the list and the pager after an error, although data may still hold an earlier page. The
  // sheet below reads data itself, so an open card does not depend on this.
  const shown = error ? null : data;
  // With 45 cards, 下一页 works on page 1 (20 < 45) and page 2 (40 < 45) and is disabled on page 3
  // (60 >= 45). The pager also stays when page is above 1 and the total has shrunk to one page, or
  // there would be no way back. The sheet prefers the reloaded copy of the picked card and falls
  // back to the one tapped, so it stays open if that card leaves the page.
  return (
    <>
      <Hint lines={0}>仅显示当前有权办理的卡；请核对卡号、剩余权益和有效期后再选要异动的卡。</Hint>
      {loading && <Loading />}
      {!!error && <FailedRead error={error} onRetry={reload} />}
      {shown?.list.map((card) => (
        <MemberCardRow key={card.id} showId item={card} onPress={() => setPicked(card)} />
      ))}
      {shown?.list.length === 0 && (
        <Empty
          icon="albums-outline"
          title="该会员暂无可办理异动的卡"
          text="可切换有权限的工作台或门店后重试。"
        />
      )}
      {shown && (shown.total > PAGE_SIZE || page > 1) && (
        <View style={styles.pager}>
          <Button {...SMALL} title="上一页" disabled={page === 1} onPress={() => setPage(page - 1)} />
          <Text style={textStyles.captionMuted}>
            {`第 ${page} 页 · 共 ${formatNumber(shown.total)} 张卡`}
          </Text>
          <Button
            {...SMALL}
            title="下一页"
            disabled={page * PAGE_SIZE >= shown.total}
            onPress={() => setPage(page + 1)}
          />
        </View>
      )}
      <CardOperationSheet
        card={data?.list.find(({ id }) => id === picked?.id) ?? picked}
        onClose={() => setPicked(null)}
        onDone={() => setPage(1)}
      />
    </>
  );
}

const styles = StyleSheet.create({
  pager: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
});
