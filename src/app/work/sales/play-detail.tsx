/*
 * Shows a play with its facts, enrollments and log, and offers the actions that the rules and the
 * user's rights allow. `usePlayPage` joins the play, its enrollments and the log query under one
 * `refresh`, which is also passed to the plan's actions. `playPlanActions` decides from the plan,
 * the rows and the rights which buttons appear, and the shared `busy` flag disables them while an
 * action runs. Sharing and cancelling each go through a sheet at the end of the page.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import {
  Button,
  Card,
  ErrorLine,
  Loading,
  RetryLine,
  spacing,
  TextAction,
  textStyles,
} from '@/components/ui';
import { InviteShareSheet } from '@/components/work/home/InviteShareSheet';
import { FilterRow, HeaderAction, LinkChip, MissingRecord, Section, WorkScreen } from '@/components/work/kit';
import { CancelPlaySheet } from '@/components/work/plays/CancelPlaySheet';
import { EnrollmentCard } from '@/components/work/plays/enrollmentCards';
import { PlayFacts } from '@/components/work/plays/PlayFacts';
import { PlayLog } from '@/components/work/plays/PlayLog';
import { playStyles } from '@/components/work/plays/playStyles';
import { usePlanActions } from '@/components/work/plays/usePlanActions';
import { usePaneNav, useScreenParams } from '@/lib/navigation/pane';
import { routeId } from '@/lib/read/ids';
import * as playsApi from '@/lib/work/facades/playsApi';
import type { InviteContent } from '@/lib/work/home/invite';
import { NO_PLAY } from '@/lib/work/plays/labels';
import { playLinks } from '@/lib/work/plays/links';
import { isValidPlayRecord, playOrderActions, playPlanActions } from '@/lib/work/plays/rules';
import { canSharePlay, playShareContent } from '@/lib/work/plays/sharing';
import { cancelPlayText, noEnrollmentsText, otherRecordsHint } from '@/lib/work/plays/texts';
import { usePlayPage, usePlayRights, useStoreName } from '@/lib/work/plays/usePlay';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

const TITLE = '约球详情';

export default function PlayDetailScreen() {
  const id = routeId(useScreenParams().id);
  const nav = usePaneNav();
  const rights = usePlayRights();
  const storeName = useStoreName();

  // Without a valid id the query is disabled, and 0 just fills the argument.
  const logQuery = useWorkQuery(playsApi.playLogs, [id ?? 0], { enabled: id !== null, cached: true });
  const { play, enrollments, log, refreshing, refresh } = usePlayPage(id, logQuery);
  const actions = usePlanActions(id ?? 0, refresh);
  // Holds the content for the share sheet; null when there is nothing to share.
  const [invite, setInvite] = useState<InviteContent | null>(null);

  const plan = play.data;
  // Stands below all the hooks, as an earlier return would change how many of them run. The page's
  // `refresh` replaces the play's own reload, so a retry from here isn't limited to the play. If a
  // plan is present along with an error, the page stays and shows a retry line on top.
  if (!plan) return <MissingRecord title={TITLE} load={{ ...play, reload: refresh }} empty={NO_PLAY} />;

  // Also empty while the enrollments are still loading or have failed. That is why the card for no
  // enrollments checks `enrollments.data` itself, and `PlayFacts` gets the raw value, which can
  // tell unknown from none.
  const rows = enrollments.data ?? [];
  // Only these rows become cards. The rules, the hint and the texts get all rows: of 5 rows with 2
  // not valid, 3 are shown while `otherRecordsHint` sees 5.
  const shown = rows.filter(isValidPlayRecord);
  const offered = playPlanActions(plan, rows, rights);
  const links = playLinks(plan);
  const { busy } = actions;
  // `as const` keeps 'outline' and 'sm' as literal types; widened to string, they would no longer
  // fit the button's props when spread.
  const small = { variant: 'outline', size: 'sm', disabled: busy } as const;
  // Needs both a plan that takes alternates and the right to see the waitlist.
  const hasWaitlist = plan.isAlternate && rights.waitlist;

  // False when neither button applies, so the screen gets no empty bar. With one button alone,
  // `grow` applies to it just the same.
  const footer = (offered.enroll || canSharePlay(plan)) && (
    <View style={playStyles.line}>
      {canSharePlay(plan) && (
        <Button
          title="转发拉人"
          icon="share-social-outline"
          variant="soft"
          disabled={busy}
          onPress={() => setInvite(playShareContent(plan, storeName(plan.stadiumId)))}
          style={playStyles.grow}
        />
      )}
      {offered.enroll && (
        <Button
          title="添加报名"
          disabled={busy}
          onPress={() => nav.push(links.book)}
          style={playStyles.grow}
        />
      )}
    </View>
  );

  // In the enrollment section, loading, error, empty card and rows are checked separately, so rows
  // read earlier can stay under an error line. Each card gets `onSign` only if the rules allow
  // signing that row, and undefined otherwise. Cancelling takes two steps: `askToCancel` comes
  // first, then the sheet, which gets its remark and error from `actions`, confirms through
  // `actions.cancel`.
  return (
    <WorkScreen
      title={TITLE}
      right={
        offered.edit && (
          <HeaderAction
            icon="create-outline"
            label="修改"
            accessibilityLabel="修改约球"
            disabled={busy}
            onPress={() => nav.push(links.edit)}
          />
        )
      }
      onRefresh={refresh}
      refreshing={refreshing}
      footer={footer}
    >
      {!!play.error && <RetryLine error={play.error} onRetry={refresh} />}
      <PlayFacts
        plan={plan}
        rows={enrollments.data}
        log={log}
        storeName={storeName(plan.stadiumId)}
        editBlocked={offered.editBlocked}
      >
        {(offered.start || offered.finish || offered.cancel) && (
          <FilterRow>
            {offered.start && <Button {...small} title="开始" onPress={actions.start} />}
            {offered.finish && <Button {...small} title="结束" onPress={actions.finish} />}
            {offered.cancel && <Button {...small} title="取消约球计划" onPress={actions.askToCancel} />}
          </FilterRow>
        )}
        {(rights.records || hasWaitlist) && (
          <FilterRow style={styles.links}>
            {rights.records && (
              <LinkChip icon="receipt-outline" label="约球记录" onPress={() => nav.push(links.records)} />
            )}
            {hasWaitlist && (
              <LinkChip icon="hourglass-outline" label="候补列表" onPress={() => nav.push(links.waitlist)} />
            )}
          </FilterRow>
        )}
      </PlayFacts>

      <Section
        title="报名情况"
        hint={otherRecordsHint(rows)}
        right={
          offered.batchSign && (
            <TextAction label="全部签到" disabled={busy} onPress={() => actions.signAll(rows)} />
          )
        }
      >
        {enrollments.loading && <Loading />}
        {!!enrollments.error && (
          <>
            <ErrorLine text={enrollments.error} />
            <Button title="重新读取报名情况" variant="outline" size="sm" onPress={enrollments.reload} />
          </>
        )}
        {enrollments.data && !enrollments.error && shown.length === 0 && (
          <Card padded>
            <Text style={styles.none}>{noEnrollmentsText(plan, rows)}</Text>
          </Card>
        )}
        {shown.map((row) => (
          <EnrollmentCard
            key={row.id}
            row={row}
            plan={plan}
            busy={busy}
            onSign={playOrderActions(row, plan, rights).sign ? () => actions.sign(row) : undefined}
          />
        ))}
      </Section>

      <PlayLog title="操作日志" entries={log} />
      <CancelPlaySheet
        remark={actions.cancelling}
        error={actions.cancelError}
        text={cancelPlayText(plan, rows)}
        busy={busy}
        onConfirm={actions.cancel}
      />
      <InviteShareSheet content={invite} onClose={() => setInvite(null)} />
    </WorkScreen>
  );
}

const styles = StyleSheet.create({
  links: { gap: spacing.lg },
  none: { ...textStyles.detailFaint, textAlign: 'center' },
});
