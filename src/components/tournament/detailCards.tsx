// The parts of a tournament's page. The screens that they open take the whole window, even from a pane.

import { router } from 'expo-router';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import {
  BarAction,
  Block,
  BottomBar,
  Button,
  Card,
  colors,
  Icon,
  radius,
  spacing,
  TextAction,
  textStyles,
  type IconName,
} from '@/components/ui';
import { openLink } from '@/lib/device/openLink';
import { share } from '@/lib/tournament/actions';
import { TONES } from '@/lib/tournament/labels';
import { signsUpElsewhere, signupGate } from '@/lib/tournament/rules';
import type { TournamentDetail, TournamentNotice } from '@/lib/tournament/types';

import { Tag } from './StatusBadge';

/**
 * Each part takes the whole tournament rather than single values, because the presses here pass it
 * on to `open`, `share` and the signup rules.
 */
interface PartProps {
  tournament: TournamentDetail;
}

/**
 * Opens a screen below this tournament's own route. `screen` is put into the path as it stands, so
 * it may carry a query: tournament 12 with `draw?event_id=7` becomes
 * `/tournament/12/draw?event_id=7`.
 */
const open = ({ tournamentId }: TournamentDetail, screen: string) =>
  router.push(`/tournament/${tournamentId}/${screen}`);

/**
 * Looks like a search field but takes no text. The whole bar is one link to the players screen.
 */
export function PlayerSearchBar({ tournament }: PartProps) {
  return (
    <Pressable role="link" onPress={() => open(tournament, 'players')} style={[styles.bar, styles.searchBar]}>
      <Icon name="search" size={16} color={colors.inkTertiary} />
      <Text style={styles.searchText}>输入姓名，查我的场地和签表</Text>
      <Icon name="chevron-forward" size={16} color={colors.inkTertiary} />
    </Pressable>
  );
}

/**
 * Draws without any condition, so the caller must render it only for a member who has entered. It
 * takes no tournament, and the route it opens carries no id either.
 */
export function MyEntryBar() {
  return (
    <Pressable
      role="link"
      aria-label="查看或取消我的报名"
      onPress={() => router.push('/tournament/my')}
      style={[styles.bar, styles.entryBar]}
    >
      <Icon name="checkmark-circle" size={20} color={TONES.good.fg} />
      <Text style={styles.entryText}>你已报名本赛事，查看或取消报名</Text>
      <Icon name="chevron-forward" size={16} color={TONES.good.fg} />
    </Pressable>
  );
}

/**
 * The first two tiles hang on the same flag, so they are enabled together, while the draw has a
 * flag of its own. A tile without content stays in the row, disabled, so the three keep their
 * places.
 */
export function EntryTiles({ tournament }: PartProps) {
  const { hasSchedule, hasDraw } = tournament;
  return (
    <View style={styles.tiles}>
      <EntryTile
        icon="list-outline"
        label="动态秩序表"
        disabled={!hasSchedule}
        onPress={() => open(tournament, 'order')}
      />
      <EntryTile
        icon="grid-outline"
        label="赛程表"
        disabled={!hasSchedule}
        onPress={() => open(tournament, 'schedule')}
      />
      <EntryTile
        icon="git-network-outline"
        label="签表"
        disabled={!hasDraw}
        onPress={() => open(tournament, 'draw')}
      />
    </View>
  );
}

interface TileProps {
  icon: IconName;
  label: string;
  onPress: () => void;
}

/**
 * `disabled` does more than stop the press: it also dims the tile, greys the icon and the label,
 * and adds the line that says the content is not published yet.
 */
function EntryTile({ icon, label, disabled, onPress }: TileProps & { disabled: boolean }) {
  return (
    <Pressable
      role="button"
      disabled={disabled}
      onPress={onPress}
      style={[styles.tile, disabled && styles.dimmed]}
    >
      <Icon name={icon} size={24} color={disabled ? colors.inkTertiary : colors.primary} />
      <Text style={disabled ? textStyles.detailFaint : textStyles.label}>{label}</Text>
      {disabled && <Text style={textStyles.microFaint}>未发布</Text>}
    </Pressable>
  );
}

/**
 * The tag on an event shows `drawSize` and falls back to `signupCount` while the draw size is 0 or
 * unset: 32 and 7 show 32, 0 and 7 show 7. If both are 0 it shows 0.
 */
export function EventsCard({ tournament }: PartProps) {
  const { events } = tournament;
  // Without events the whole card goes, and the link for finding a partner goes with it.
  if (events.length === 0) return null;
  // The width follows from the number of events: one takes 100%, two take 48.5% each, and from
  // three on the lookup runs past the array and gives 31.5%. Together with the 2.7% column gap a
  // row must stay within 100%: 2 × 48.5 + 2.7 = 99.7 and 3 × 31.5 + 2 × 2.7 = 99.9. A fourth event
  // wraps, so change the widths and the gap together.
  const width = (['100%', '48.5%'] as const)[events.length - 1] ?? '31.5%';
  return (
    <Block
      title="比赛项目"
      aside={<TextAction label="找搭档" onPress={() => open(tournament, 'partners')} />}
    >
      <View style={styles.events}>
        {events.map(({ eventId, name, drawSize, signupCount }) => (
          <Card
            key={eventId}
            flat
            role="button"
            aria-label={name}
            onPress={() => open(tournament, `draw?event_id=${eventId}`)}
            style={[styles.event, { width }]}
          >
            <Text numberOfLines={2} style={styles.eventName}>
              {name}
            </Text>
            <View>
              <Tag text={String(drawSize || signupCount)} />
            </View>
          </Card>
        ))}
      </View>
    </Block>
  );
}

interface NoticesCardProps extends PartProps {
  onOpen: (notice: TournamentNotice) => void;
  onShowPopup: () => void;
}

/**
 * Keeps no state: a tap on a row hands that notice to the parent, and the link at the side asks
 * the parent to show the popup again.
 */
export function NoticesCard({
  tournament: { notices, popupNotices },
  onOpen,
  onShowPopup,
}: NoticesCardProps) {
  // Only `notices` decides whether the card is drawn; `popupNotices` merely adds the link to its
  // title row.
  if (notices.length === 0) return null;
  // Is `false` instead of an element when there are no popup notices, so no link with a count of 0
  // can appear.
  const important = popupNotices.length > 0 && (
    <TextAction label={`重要通知 ${popupNotices.length}`} onPress={onShowPopup} />
  );
  return (
    <Block title="赛事通知" aside={important}>
      {notices.map((notice) => (
        <Pressable key={notice.noticeId} role="button" onPress={() => onOpen(notice)} style={styles.notice}>
          <View style={styles.dot} />
          <Text numberOfLines={1} style={styles.noticeTitle}>
            {notice.title}
          </Text>
          <Text style={textStyles.captionFaint}>{notice.publishDate}</Text>
        </Pressable>
      ))}
    </Block>
  );
}

/**
 * The parent owns `pinned`; the star, its tint and its label all follow from it, so they change
 * together once the parent passes the new value.
 */
export function SignupBar({
  tournament,
  pinned,
  onTogglePin,
}: PartProps & { pinned: boolean; onTogglePin: () => void }) {
  // The button's wording and whether it can be pressed come from the same gate, so the two agree.
  const { label, enabled } = signupGate(tournament);
  // Chooses the destination only: a tournament that takes entries elsewhere opens its external
  // link, any other the signup screen. It does not ask the gate again, so the button's `disabled`
  // is what keeps a closed signup from being opened.
  const signUp = () =>
    signsUpElsewhere(tournament) ? openLink(tournament.externalSignupUrl) : open(tournament, 'signup');
  return (
    <BottomBar row style={styles.signupBar}>
      <BarAction
        icon={pinned ? 'star' : 'star-outline'}
        tint={pinned ? colors.star : undefined}
        label={pinned ? '已置顶' : '关注并置顶'}
        onPress={onTogglePin}
      />
      <BarAction icon="share-social-outline" label="分享" onPress={() => share(tournament)} />
      <Button title={label} disabled={!enabled} onPress={signUp} style={styles.signup} />
    </BottomBar>
  );
}

/**
 * Order matters where styles are combined: `entryBar` comes after `bar` and so raises its height
 * from 40 to 44 and replaces its radius. `flex: 1` on `signup` gives the button the width that the
 * two actions beside it leave.
 */
const styles = StyleSheet.create({
  bar: {
    minHeight: 40,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    paddingHorizontal: spacing.md,
    borderRadius: radius.md,
  },
  searchBar: { marginHorizontal: spacing.lg, marginBottom: spacing.md, backgroundColor: colors.surfaceAlt },
  searchText: { ...textStyles.detailFaint, flex: 1 },
  entryBar: { minHeight: 44, borderRadius: radius.lg, backgroundColor: TONES.good.bg },
  entryText: { ...textStyles.label, flex: 1, color: TONES.good.fg },
  tiles: { flexDirection: 'row', gap: spacing.sm },
  tile: {
    flex: 1,
    minHeight: 84,
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.xs,
    borderRadius: radius.lg,
    backgroundColor: colors.surface,
  },
  dimmed: { opacity: 0.6 },
  events: { flexDirection: 'row', flexWrap: 'wrap', rowGap: spacing.sm, columnGap: '2.7%' },
  event: {
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.xs,
    paddingHorizontal: spacing.xs,
    paddingVertical: 10,
    borderRadius: radius.md,
    backgroundColor: colors.bg,
  },
  eventName: { ...textStyles.label, textAlign: 'center' },
  notice: { minHeight: 24, flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  dot: { width: 5, height: 5, borderRadius: radius.pill, backgroundColor: colors.primary },
  noticeTitle: { ...textStyles.detail, flex: 1 },
  signupBar: { gap: 0, paddingLeft: spacing.sm, paddingVertical: spacing.sm },
  signup: { flex: 1, marginLeft: spacing.xs },
});
