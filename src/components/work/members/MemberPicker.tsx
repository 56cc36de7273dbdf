/*
 * Finds a member by phone or name and hands the choice to the caller. Typed text is trimmed, waits
 * for a pause and then runs a query, whose rows and notice fill the sheet. A tapped row goes
 * straight to `onPick` or first has a file prepared, and an unregistered phone can become a new
 * member. The `search` symbol ties these steps together: it marks the search a request was started
 * from, so a late answer can be told from a current one.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';

import {
  alertError,
  Button,
  colors,
  Icon,
  radius,
  Sheet,
  showAlert,
  spacing,
  TextField,
  textStyles,
} from '@/components/ui';
import { Pill, useOptionKeyword } from '@/components/work/kit';
import { searchText } from '@/lib/format/text';
import { useAction } from '@/lib/load/useAction';
import { useDebounced } from '@/lib/load/useDebounced';
import { useLatest } from '@/lib/load/useLatest';
import { usePerKey } from '@/lib/load/usePerKey';
import * as salesApi from '@/lib/work/facades/salesApi';
import { membersChanged } from '@/lib/work/members/api';
import { findMembers, registerMember } from '@/lib/work/members/findMembers';
import { emptySearchText, isSearchable, isUsable, memberLabel } from '@/lib/work/members/memberSearch';
import type { MemberOption } from '@/lib/work/members/types';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useWorkScopeKey } from '@/lib/workSession/useWorkScope';
import { useWorkStore } from '@/lib/workSession/workStore';

/**
 * Typing 13800 with shorter gaps than this sends one search, not one each for 138, 1380 and 13800.
 */
const QUIET_MS = 400;

/** What `isSearchable` asks for. */
const SEARCH_RULE = '手机号（≥3 位）或姓名（≥2 字）';

interface MemberPickerProps {
  visible: boolean;
  onClose: () => void;
  /** Always a member with a file. The caller hides the sheet. */
  onPick: (member: MemberOption) => void;
  /** For a sale or a payment: other stores' members and leads are found too. */
  transaction?: boolean;
  initialKeyword?: string;
  /**
   * True if left out. Even then the offer appears only when the search reports the phone as
   * unregistered.
   */
  allowCreate?: boolean;
  /** A new member's store. Even null replaces the store in use. */
  stadiumId?: number | null;
}

export function MemberPicker(props: MemberPickerProps) {
  const { visible, onClose, onPick, transaction = false, initialKeyword = '', allowCreate = true } = props;
  const portal = useWorkStore((s) => s.portal);
  const access = useWorkStore((s) => s.access);
  // Only undefined falls back to the session's store. Null passes through and makes `create` ask
  // for a store; `??` would lose that difference.
  const stadiumId = useWorkStore((s) => (props.stadiumId === undefined ? s.stadiumId : props.stadiumId));

  // Both text fields take this same key, so the search text and the new member's name start over
  // together.
  const opening = `${visible} ${initialKeyword}`;
  const [typed, setTyped] = useOptionKeyword(opening, initialKeyword);
  const keyword = typed.trim();
  const [name, setName] = useOptionKeyword(opening);
  // True from a keystroke until the keyword has stood still for the delay. The query is held back
  // meanwhile.
  const typing = useDebounced(keyword, QUIET_MS) !== keyword;
  const searches = visible && isSearchable(keyword);
  // Serves both as the query's only dependency and as the token that requests carry, so whatever
  // calls for a new search also makes pending answers stale. The mode, store and work scope count
  // as much as the keyword.
  const search = usePerKey([keyword, visible, transaction, stadiumId, useWorkScopeKey()], () => Symbol());
  const { data, error, refreshing, refresh, setData } = useWorkQuery(
    () => findMembers(keyword, transaction, portal),
    [search],
    { enabled: searches && !typing, fallbackError: '搜索失败，请重试' },
  );
  // A retry hides the old error while it runs, and the searching note takes its place if there is
  // no data.
  const failed = !!error && !refreshing;
  const offersCreation = allowCreate && !!data?.unregistered;

  const action = useAction();
  // Compares with the symbol of the latest render, while `openFile` holds on to the one of the
  // render it was called from.
  const isCurrent = useLatest((asked: symbol) => asked === search);

  /** An answer that comes after the keyword changed or the sheet closed is dropped. */
  const openFile = <R,>(failure: string, request: () => Promise<R>, onDone: (result: R) => void) =>
    action.run({
      request,
      announces: membersChanged,
      onDone: (result) => isCurrent(search) && onDone(result),
      // Checked here too, so a failure from an earlier search raises no alert over the present
      // one.
      onError: (cause) => isCurrent(search) && alertError(failure, cause, ''),
    });

  function pick(row: MemberOption) {
    const { id, customerId } = row;
    // A row with an id has a file already, and one without a customer id has nothing to prepare it
    // from, so both are handed over as they are. A row with no id and customer 7 goes through
    // `prepareCard(7)`, and the result is picked.
    if (id || !customerId) onPick(row);
    else void openFile('建档失败', () => salesApi.prepareCard(customerId), onPick);
  }

  function create() {
    // The comparison with false matters: an access without `stadiumIds` gives undefined and
    // passes. With [2, 4], store 4 passes and store 3 is refused. Having no store or no access yet
    // is refused as well.
    if (!stadiumId || !access || access.stadiumIds?.includes(stadiumId) === false) {
      return showAlert('请选择责任门店', '请先选择有权限的门店，再新建会员');
    }
    // The trimmed keyword goes in as the phone. The last argument lets `registerMember` ask
    // whether this search is still the current one.
    return openFile(
      '新建会员失败',
      () =>
        registerMember({ phone: keyword, name: name.trim(), stadiumId }, transaction, () =>
          isCurrent(search),
        ),
      (outcome) => {
        if (!outcome) return;
        const { member, notice } = outcome;
        // Withdraws the offer to create, so the same result cannot be used to register the phone
        // twice, and puts the notice above the rows.
        setData((shown) => shown && { ...shown, notice, unregistered: false });
        // With a notice the sheet stays on the results so that it can be read, and nothing is
        // picked here.
        if (!notice) onPick(member);
      },
    );
  }

  return (
    <Sheet
      visible={visible}
      title="选择会员"
      maxHeightRatio={0.85}
      onClose={onClose}
      header={
        <TextField
          search
          autoFocus
          aria-label="手机号或姓名"
          placeholder={SEARCH_RULE}
          value={typed}
          meaning={searchText}
          onChangeText={setTyped}
        />
      }
    >
      <View style={styles.results}>
        {!!keyword && !searches && <Text style={styles.note}>{SEARCH_RULE}</Text>}
        {searches && !data && !failed && <Text style={styles.note}>搜索中…</Text>}
        {failed && (
          <View style={styles.failure}>
            <Text selectable style={[styles.note, styles.error]}>
              {error}
            </Text>
            <Button title="重试搜索" variant="soft" size="sm" onPress={refresh} />
          </View>
        )}
        {!!data?.notice && (
          <Text selectable style={[styles.box, styles.notice]}>
            {data.notice}
          </Text>
        )}
        {data?.rows.length === 0 && !data.notice && !offersCreation && (
          <Text style={styles.note}>{emptySearchText(portal, transaction, keyword)}</Text>
        )}
        {data?.rows.map((row) => (
          <Row key={`${row.id} ${row.customerId}`} row={row} busy={action.busy} onPress={() => pick(row)} />
        ))}
        {offersCreation && (
          <View style={[styles.box, styles.creation]}>
            <Text style={styles.notice}>该手机号未在本商户注册，可新建会员</Text>
            <TextField
              aria-label="姓名（选填）"
              placeholder="姓名（选填）"
              maxLength={50}
              value={name}
              onChangeText={setName}
            />
            <Button title={`新建会员 ${keyword}`} loading={action.busy} onPress={create} />
          </View>
        )}
      </View>
    </Sheet>
  );
}

/**
 * Pressing is off while a request runs and for a member who is not usable, who also gets the 停用
 * pill. A customer id adds a lead pill, worded by whether the lead is linked to a member.
 */
function Row({ row, busy, onPress }: { row: MemberOption; busy: boolean; onPress: () => void }) {
  return (
    <Pressable role="button" disabled={busy || !isUsable(row)} onPress={onPress} style={styles.row}>
      <Text numberOfLines={1} style={styles.name}>
        {memberLabel(row)}
        <Text style={textStyles.captionMuted}>{`\u2002${row.phone}`}</Text>
      </Text>
      {!!row.customerId && (
        <Pill text={row.linkedMemberId ? '本人客资' : '客资·未建档'} tint={colors.amber} />
      )}
      {row.outOfScope && <Pill text="非本门店" />}
      {!isUsable(row) && <Pill text="停用" tint={colors.accent} />}
      <Icon name="chevron-forward" size={16} color={colors.inkTertiary} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  results: { minHeight: 200 },
  note: { ...textStyles.detailFaint, paddingVertical: spacing.lg, lineHeight: 20, textAlign: 'center' },
  failure: { alignSelf: 'center', alignItems: 'center' },
  error: { color: colors.accent },
  box: { padding: spacing.md, borderRadius: radius.md, backgroundColor: colors.surfaceAlt },
  notice: { ...textStyles.detailMuted, lineHeight: 20 },
  creation: { gap: spacing.sm, borderWidth: 1, borderColor: colors.border, backgroundColor: colors.surface },
  row: {
    minHeight: 46,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: colors.border,
  },
  name: { ...textStyles.body, flex: 1 },
});
