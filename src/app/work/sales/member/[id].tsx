/*
 * Shows one member's file with its records, links and the staff actions that memberRights allows.
 * useMemberFile supplies the data for the chosen history scope, which reaches beyond the current
 * store only if the rights allow it and staff turn it on. The sheets share a single state slot, so
 * one is open at a time. Assigning, marking as not renewing and deleting all go through
 * actAndLeave, which announces the change and then leaves the page.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Button, Card, Chip, Loading, RetryLine, showAlert, spacing } from '@/components/ui';
import {
  FilterRow,
  HeaderAction,
  Hint,
  LinkChip,
  MemberOptionSheet,
  MissingRecord,
  useMemberOptions,
  WorkScreen,
} from '@/components/work/kit';
import { MemberFollowAddSheet, MemberFollowListSheet } from '@/components/work/members/followSheets';
import { MemberHead } from '@/components/work/members/MemberHead';
import { MemberRecords } from '@/components/work/members/MemberRecords';
import { MemberSections } from '@/components/work/members/MemberSections';
import type { Question } from '@/lib/dialog/alerts';
import { useOpened } from '@/lib/dialog/useOpened';
import { useAction } from '@/lib/load/useAction';
import { usePaneBack, usePaneNav, useScreenParams } from '@/lib/navigation/pane';
import { routeId } from '@/lib/read/ids';
import { useStadiumsLoad } from '@/lib/work/core/useSessionLoads';
import * as membersApi from '@/lib/work/facades/membersApi';
import { membersChanged } from '@/lib/work/members/api';
import { INVALID_BUSINESS_OPTIONS } from '@/lib/work/members/labels';
import { memberLinks } from '@/lib/work/members/links';
import { memberRights } from '@/lib/work/members/operations';
import { invalidBusinessTypes, memberName } from '@/lib/work/members/profile';
import type { Member } from '@/lib/work/members/types';
import { useMemberFile } from '@/lib/work/members/useMemberFile';
import { useWorkStore } from '@/lib/workSession/workStore';

const TITLE = '客户详情';

type SheetName = 'follows' | 'follow' | 'advisor' | 'business';
type Links = ReturnType<typeof memberLinks>;

const deleteQuestion = (name: string): Question => ({
  title: '删除客户',
  message: `确定删除「${name}」？删除后不能恢复；名下还有有效会员卡时不能删除。`,
  confirmText: '删除',
  destructive: true,
});

export default function MemberDetailScreen() {
  const id = routeId(useScreenParams().id);
  // The key resets the store switch and any open sheet when the route moves to another member.
  return id ? <MemberDetail key={id} id={id} /> : <NoMember />;
}

const NoMember = () => (
  <MissingRecord title={TITLE} empty={{ icon: 'person-outline', title: '会员不存在' }} />
);

function MemberDetail({ id }: { id: number }) {
  const portal = useWorkStore((s) => s.portal);
  // The first hook sits inside the argument list but still runs on every render, as hooks must.
  const rights = memberRights(
    useWorkStore((s) => s.access),
    portal,
  );
  const [everyStore, setEveryStore] = useState(false);
  // The switch alone is not enough. If the right to other stores goes away while it is on, the
  // scope falls back to undefined, and the records are asked for without the wider scope.
  const historyScope = rights.otherStores && everyStore ? 'authorized' : undefined;

  // Called without keeping a result: RecordScope finds the store's name in the work store's list
  // of stadiums.
  useStadiumsLoad();
  const file = useMemberFile(id, historyScope);
  const member = file.member.data;
  // Undefined until the member has loaded. Header buttons, footer and the main card all wait for
  // it, so none of them can lead to an address without a member.
  const links = member && memberLinks(portal, member);
  const lapsed = member ? invalidBusinessTypes(member) : [];
  const advisors = useMemberOptions(rights.assign, membersApi.sellAdvisors);

  const { push } = usePaneNav();
  const { back } = usePaneBack();
  const action = useAction();
  const [open, setOpen] = useOpened<SheetName | null>(null);
  // Builds the visibility and closing props that each sheet spreads. As open holds one name,
  // opening a second sheet closes the first.
  const sheet = (name: SheetName) => ({ visible: open === name, onClose: () => setOpen(null) });

  // Closes the sheet first, so that the question and the result message are not stacked on it. The
  // request is handed over as a function and is not sent until action.run calls it. Success shows
  // the message and goes back, because the page would otherwise still show the member as it was.
  function actAndLeave(success: string, request: () => Promise<unknown>, confirm?: Question) {
    setOpen(null);
    return action.run({
      confirm,
      request,
      announces: membersChanged,
      onMade: () => void showAlert(success),
      onDone: back,
      onError: '操作失败',
    });
  }

  // Deletion is the one use of actAndLeave that passes a question. For the other two, picking an
  // entry in a sheet is already a deliberate step.
  const remove = (member: Member) =>
    actAndLeave('已删除', () => membersApi.removeMember(id), deleteQuestion(memberName(member)));

  // Stands after all the hooks, because React needs the same hooks to run on every render. A
  // member who is gone gets the same page as an unreadable id.
  if (file.isGone) return <NoMember />;
  // A missing right removes most buttons, but the phone button stays visible and is only disabled.
  // Both option sheets ignore an empty pick. The business sheet offers only the types in lapsed:
  // with one lapsed type, only that option is listed. A follow-up that has been sent reloads the
  // follow list, so the other sheet is up to date when opened.
  return (
    <WorkScreen
      title={TITLE}
      onRefresh={file.refresh}
      refreshing={file.member.refreshing}
      right={
        links && (
          <View style={styles.row}>
            {rights.assign && (
              <HeaderAction label="分配" disabled={action.busy} onPress={() => setOpen('advisor')} />
            )}
            {rights.edit && (
              <HeaderAction
                label="修改"
                icon="create-outline"
                accessibilityLabel="修改会员信息"
                onPress={() => push(links.edit)}
              />
            )}
          </View>
        )
      }
      footer={
        links && <Footer links={links} onFollow={rights.follow ? () => setOpen('follow') : undefined} />
      }
    >
      {!!file.member.error && <RetryLine error={file.member.error} onRetry={file.refresh} />}
      {file.member.loading && <Loading />}
      {member && links && (
        <Card padded style={styles.card}>
          <MemberHead member={member} />
          <MemberSections member={member} file={file} canEditRemark={rights.editProfile} />
          <MemberLinks links={links} rights={rights} onFollows={() => setOpen('follows')} />
          <FilterRow>
            <Button
              {...SMALL}
              title="修改手机号码"
              disabled={!rights.edit}
              onPress={() => push(links.phone)}
            />
            {rights.editProfile && lapsed.length > 0 && (
              <Button
                {...SMALL}
                title="转为不续会员"
                disabled={action.busy}
                onPress={() => setOpen('business')}
              />
            )}
            {rights.remove && (
              <Button {...SMALL} title="删除客户" disabled={action.busy} onPress={() => remove(member)} />
            )}
          </FilterRow>
        </Card>
      )}

      {/* Shown only with the member: not above a card that is still loading, nor when staff may not see the member. */}
      {member && (
        <>
          {portal === 'store' && (
            <RecordScope everyStore={everyStore} onChange={rights.otherStores ? setEveryStore : undefined} />
          )}
          <MemberRecords file={file} historyScope={historyScope} />
        </>
      )}

      <MemberFollowListSheet
        {...sheet('follows')}
        follows={file.follows.data ?? []}
        loading={file.follows.loading}
        error={file.follows.error}
      />
      <MemberFollowAddSheet {...sheet('follow')} memberId={id} onSent={file.follows.reload} />
      <MemberOptionSheet
        {...sheet('advisor')}
        {...advisors}
        title="客资分配 · 选择跟进人"
        value={member?.advisorId}
        onPick={(advisorId) =>
          advisorId && actAndLeave('分配成功', () => membersApi.assignMembers([id], advisorId))
        }
      />
      <MemberOptionSheet
        {...sheet('business')}
        title="请选择业务类型"
        options={INVALID_BUSINESS_OPTIONS.filter(({ value }) => lapsed.includes(value))}
        onPick={(type) => type && actAndLeave('操作成功', () => membersApi.markInvalid(id, type))}
      />
    </WorkScreen>
  );
}

/**
 * The const assertion keeps the two values as literal types. As plain strings they would not fit
 * props that accept only certain words.
 */
const SMALL = { variant: 'outline', size: 'sm' } as const;

interface MemberLinksProps {
  links: Links;
  rights: ReturnType<typeof memberRights>;
  onFollows: () => void;
}

/**
 * Cards and follow-ups are offered to whoever sees the member, while lessons and courts need the
 * recordLinks right. Follow-ups open a sheet on this page, which is why they come as a callback
 * and not as an address.
 */
function MemberLinks({ links, rights, onFollows }: MemberLinksProps) {
  return (
    <FilterRow style={styles.links}>
      <Link label="会员卡" href={links.cards} />
      {rights.recordLinks && <Link label="上课记录" href={links.lessons} />}
      {rights.recordLinks && <Link label="场地记录" href={links.courts} />}
      <LinkChip label="跟进记录" onPress={onFollows} />
    </FilterRow>
  );
}

interface RecordScopeProps {
  everyStore: boolean;
  /** Absent where only the current store's records may be seen. */
  onChange?: (everyStore: boolean) => void;
}

function RecordScope({ everyStore, onChange }: RecordScopeProps) {
  // Falls back in two steps: with store 12 selected but missing from the loaded list, the line
  // shows 12, and with no store selected it shows 未选择.
  const storeName = useWorkStore(
    (s) => s.stadiums.find((store) => store.id === s.stadiumId)?.name ?? s.stadiumId ?? '未选择',
  );
  // The wide wording needs both the switch and the right to use it. That mirrors how historyScope
  // is worked out, so the sentence matches the records listed below it.
  return (
    <View style={styles.row}>
      <Hint style={styles.fill}>
        {everyStore && onChange
          ? '以下记录来自当前岗位的全部授权门店'
          : `以下记录仅显示当前门店：${storeName}`}
      </Hint>
      {onChange && (
        <Chip size="sm" label="全部授权门店" selected={everyStore} onPress={() => onChange(!everyStore)} />
      )}
    </View>
  );
}

function Link({ label, href }: { label: string; href: Links[keyof Links] }) {
  const { push } = usePaneNav();
  return <LinkChip label={label} onPress={() => push(href)} />;
}

/**
 * Without the right to follow up, the middle button is left out and the other two take its space.
 * The flex shares are 1, 1 and 1.3, so with three buttons the sale button gets about 39 percent of
 * the width, and with two about 57 percent, leaving gaps aside.
 */
function Footer({ links: { trial, sale }, onFollow }: { links: Links; onFollow?: () => void }) {
  const { push } = usePaneNav();
  return (
    <View style={styles.row}>
      <Button title="预约体验" variant="outline" onPress={() => push(trial)} style={styles.fill} />
      {onFollow && <Button title="跟进" variant="outline" onPress={onFollow} style={styles.fill} />}
      <Button title="办卡 / 充值" onPress={() => push(sale)} style={styles.wider} />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  card: { gap: spacing.sm },
  links: { columnGap: spacing.lg },
  fill: { flex: 1, paddingHorizontal: spacing.xs },
  wider: { flex: 1.3, paddingHorizontal: spacing.xs },
});
