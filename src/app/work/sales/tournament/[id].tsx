/*
 * Shows one tournament with its facts, entries and rules, and lets staff cancel a single entry or
 * the whole tournament. The record is found by id in the cached tournament list, while the entries
 * have a query of their own. What is offered depends on the tournament, the user's access and the
 * portal. Both kinds of cancelling ask for confirmation, report the outcome and then reload the
 * two queries through the shared refresh.
 */
import { router } from 'expo-router';
import { StyleSheet, Text } from 'react-native';

import { Button, Card, Empty, Loading, RetryLine, showAlert, spacing, textStyles } from '@/components/ui';
import { HeaderAction, Hint, MissingRecord, Section, SectionCard, WorkScreen } from '@/components/work/kit';
import { EntryRow } from '@/components/work/tournaments/EntryRow';
import { AmberNotice } from '@/components/work/tournaments/AmberNotice';
import { TournamentFacts } from '@/components/work/tournaments/TournamentFacts';
import { useAction } from '@/lib/load/useAction';
import { usePaneNav, useScreenParams } from '@/lib/navigation/pane';
import { entryCancelConfirmText, entryCancelResultText } from '@/lib/tournament/entries';
import * as businessApi from '@/lib/work/facades/businessApi';
import { memberHref } from '@/lib/work/members/links';
import { tournamentsChanged } from '@/lib/work/tournaments/api';
import { NO_TOURNAMENT } from '@/lib/work/tournaments/labels';
import {
  countEntries,
  findTournament,
  hidesPhones,
  isCancelled,
  isPaidEntry,
  tournamentActions,
} from '@/lib/work/tournaments/rules';
import {
  cancelConfirmText,
  entriesHint,
  entryNameText,
  feesLeftText,
  refundReminder,
} from '@/lib/work/tournaments/texts';
import type { WorkTournamentEntry } from '@/lib/work/tournaments/types';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useWorkStore } from '@/lib/workSession/workStore';

/**
 * Spread first into both confirmations, which add their own title, message and confirm label.
 */
const DESTRUCTIVE = { cancelText: '再想想', destructive: true };

export default function WorkTournamentDetailScreen() {
  const { id = '' } = useScreenParams();
  const nav = usePaneNav();
  const access = useWorkStore((s) => s.access);
  const portal = useWorkStore((s) => s.portal);

  const list = useWorkQuery(businessApi.tournaments, [], { cached: true });
  // Not sent without an id, as when the address lacks one and it falls back to the empty string.
  const entries = useWorkQuery(businessApi.tournamentEntries, [id], { enabled: !!id });
  // The tournament's state and its entries are separate answers. Refreshing them together keeps
  // the facts at the top in step with the list below.
  const refresh = () => Promise.all([list.refresh(), entries.refresh()]);
  const cancelling = useAction();
  // Separate from the action above, so cancelling one entry doesn't put the button for the whole
  // tournament into its busy state.
  const cancellingEntry = useAction();

  const t = findTournament(list.data, id);
  // Has to stay below the hooks, which React needs to run on every render. Reload is replaced by
  // refresh, so a retry from this face fetches the entries as well.
  if (!t) {
    return <MissingRecord title="赛事详情" load={{ ...list, reload: refresh }} empty={NO_TOURNAMENT} />;
  }

  const rows = entries.data ?? [];
  // Counts an empty list while the entries are loading or after a first load that failed, so a
  // zero here doesn't prove that nobody has entered.
  const counts = countEntries(rows);
  // The edit, cancel and openMember values are tested once for the screen, whereas cancelEntry is
  // a function asked about each entry in turn.
  const offered = tournamentActions(t, access, portal);

  // Asks first, and passes null instead of the counts when the entries are loading or failed, so
  // the question isn't based on numbers that may be out of date.
  const cancel = () =>
    cancelling.run({
      confirm: {
        ...DESTRUCTIVE,
        title: '取消比赛',
        message: cancelConfirmText(t.name, entries.loading || entries.error ? null : counts),
        confirmText: '取消比赛',
      },
      // The announcement that goes with this request is the one the tournament list reloads on, so
      // a cancelled tournament doesn't linger there in its old state.
      request: () => businessApi.cancelTournament(t.id),
      announces: tournamentsChanged,
      onMade: () => void showAlert('比赛已取消', feesLeftText(counts.paid)),
      onError: '取消失败',
      reload: refresh,
    });

  const cancelEntry = (entry: WorkTournamentEntry) => {
    // The entry's own fee wins over the tournament's, even when it is 0, because the fallback
    // applies to null and undefined only. With a tournament fee of 5000, an entry fee of 0 stays 0
    // and a missing one becomes 5000.
    const facts = { paid: isPaidEntry(entry), feeCent: entry.entryFee ?? t.entryFee, byStaff: true };
    // Naming the run after the entry lets every row compare its own id with the running one, so a
    // single action can serve the whole list.
    void cancellingEntry.run({
      name: entry.id,
      confirm: {
        ...DESTRUCTIVE,
        title: '取消这条报名？',
        message: `${entryNameText(entry)}\n\n${entryCancelConfirmText(facts)}`,
        confirmText: '确认取消',
      },
      request: () => businessApi.cancelTournamentEntry(entry.id),
      // The message is built from the server's answer, not from the facts shown in the question,
      // as these may have changed in between.
      onMade(result) {
        const { title, message } = entryCancelResultText(result, true);
        void showAlert(title, message);
      },
      onError: '取消失败',
      reload: refresh,
    });
  };

  // When both queries fail, only the line in the entries section appears, since one retry
  // refreshes both. Rows already loaded stay visible beside an error, and the spinner shows only
  // while there are none. A row links to its member only if the id is above 0.
  return (
    <WorkScreen
      title="赛事详情"
      subtitle={t.name}
      onRefresh={refresh}
      refreshing={list.refreshing || entries.refreshing}
      right={
        offered.edit && (
          <HeaderAction
            icon="create-outline"
            label="编辑"
            accessibilityLabel="编辑比赛"
            onPress={() => router.push({ pathname: '/work/sales/tournament-edit', params: { id } })}
          />
        )
      }
    >
      {!!list.error && !entries.error && <RetryLine error={list.error} onRetry={refresh} />}
      <TournamentFacts t={t} />
      {isCancelled(t) && counts.paid > 0 && (
        <AmberNotice icon="alert-circle-outline" text={refundReminder(counts.paid)} />
      )}

      <Section title="报名名单" hint={entries.data ? entriesHint(t, counts) : undefined}>
        {entries.loading && rows.length === 0 && <Loading />}
        {!!entries.error && <RetryLine error={entries.error} onRetry={refresh} />}
        {entries.data?.length === 0 && !entries.error && <Empty icon="people-outline" title="还没有人报名" />}
        {rows.length > 0 && (
          <Card role="list" style={styles.entries}>
            {rows.map((entry, index) => (
              <EntryRow
                key={entry.id}
                entry={entry}
                number={index + 1}
                onOpenMember={
                  offered.openMember && entry.memberId > 0
                    ? () => nav.push(memberHref(portal, entry.memberId))
                    : undefined
                }
                onCancel={offered.cancelEntry(entry) ? () => cancelEntry(entry) : undefined}
                cancellingId={cancellingEntry.running}
              />
            ))}
          </Card>
        )}
        {hidesPhones(rows) && (
          <Hint lines={0}>
            你的岗位没有「查看完整手机号」权限，名单里的号码已脱敏，如需联系选手请找管理员开通。
          </Hint>
        )}
      </Section>

      {!!t.rulesText && (
        <SectionCard title="竞赛规程">
          <Text selectable style={styles.rules}>
            {t.rulesText}
          </Text>
        </SectionCard>
      )}
      {offered.cancel && (
        <Button
          fullWidth
          variant="danger"
          icon="close-circle-outline"
          title="取消比赛"
          loading={cancelling.busy}
          loadingTitle="正在取消…"
          onPress={cancel}
        />
      )}
    </WorkScreen>
  );
}

const styles = StyleSheet.create({
  entries: { paddingHorizontal: 14, paddingVertical: spacing.xs },
  rules: { ...textStyles.detailMuted, lineHeight: 22 },
});
