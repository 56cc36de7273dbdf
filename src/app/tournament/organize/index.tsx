/*
 * Lists the tournaments the member has organized and leads from each to its public page, its
 * entries and its edit form. Cancelling is the one change made on this screen itself: after a
 * confirmation it calls the server and announces `tournamentsChanged`, the signal the list's own
 * load reloads on. The cards keep no state and pass a cancel up to the screen.
 */
import { router } from 'expo-router';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { withSignIn } from '@/components/session/withSignIn';
import { SmallCover } from '@/components/tournament/covers';
import { StatusBadge } from '@/components/tournament/StatusBadge';
import {
  AppHeader,
  Card,
  CardList,
  colors,
  FLOATING_BUTTON_ROOM,
  FloatingButton,
  Icon,
  LoadFace,
  RefreshArea,
  Screen,
  spacing,
  textStyles,
  type IconName,
} from '@/components/ui';
import { useAction } from '@/lib/load/useAction';
import { useLoad } from '@/lib/load/useLoad';
import { tournamentsChanged } from '@/lib/tournament/actions';
import { cancelOrganized, getMyOrganized } from '@/lib/tournament/api';
import { datesOf, placeOf } from '@/lib/tournament/labels';
import { isCancelled } from '@/lib/tournament/rules';
import type { TournamentListItem } from '@/lib/tournament/types';

const TITLE = '我发起的赛事';

function MyOrganizedScreen() {
  // Reloading on the shared signal also covers changes announced elsewhere, such as a cancelled
  // entry on the member's own list, which can alter the entry count shown here.
  const load = useLoad(getMyOrganized, [], { reloadOn: tournamentsChanged });

  const { run } = useAction();
  // The dialog warns that entrants merely see a cancelled status and that telling them is up to
  // the organizer, so keep that text in step with what cancelling does.
  const cancel = ({ tournamentId, title }: TournamentListItem) =>
    run({
      confirm: {
        title: '取消这场赛事？',
        message: `${title}\n已报名的球友会看到「已取消」，请自行通知他们。`,
        cancelText: '再想想',
        confirmText: '确认取消',
        destructive: true,
      },
      // Nothing is removed from the list locally. The card stays as it was until the announced
      // reload brings the new status, and a failed request leaves it unchanged.
      request: () => cancelOrganized(tournamentId),
      announces: tournamentsChanged,
      onError: '取消失败',
    });

  // `LoadFace` sits inside the refresh area, so an empty list can be pulled to refresh too. The
  // floating button sits outside it and doesn't scroll away. It opens the edit route without an
  // id, which makes that screen start a new tournament; the card's edit link passes an id to the
  // same route.
  return (
    <Screen header={<AppHeader back title={TITLE} subtitle="自办赛事管理" />}>
      <RefreshArea refreshing={load.refreshing} onRefresh={load.refresh} contentContainerStyle={styles.list}>
        <LoadFace
          load={load}
          loadingText="加载中"
          empty={{
            icon: 'trophy-outline',
            title: '还没有发起过赛事',
            text: '俱乐部内战、周末小比赛都可以发一场',
          }}
        >
          {(items) => (
            <CardList>
              {items.map((item) => (
                <OrganizedCard key={item.tournamentId} item={item} onCancel={() => cancel(item)} />
              ))}
            </CardList>
          )}
        </LoadFace>
      </RefreshArea>
      <FloatingButton label="发起赛事" onPress={() => router.push('/tournament/organize/edit')} />
    </Screen>
  );
}

export default withSignIn(TITLE, MyOrganizedScreen);

/**
 * The upper part and the action row are siblings, not nested, so pressing an action doesn't also
 * open the tournament's page. A cancelled tournament loses its edit and cancel actions but keeps
 * the link to its entries, so the organizer can still look up who had signed up.
 */
function OrganizedCard({ item, onCancel }: { item: TournamentListItem; onCancel: () => void }) {
  const id = item.tournamentId;
  return (
    <Card role="listitem">
      <Pressable role="link" onPress={() => router.push(`/tournament/${id}`)} style={styles.top}>
        <SmallCover uri={item.coverImage} />
        <View style={styles.texts}>
          <Text numberOfLines={2} style={textStyles.title}>
            {item.title}
          </Text>
          <Text numberOfLines={1} style={textStyles.captionMuted}>
            {datesOf(item)}
          </Text>
          <Text numberOfLines={1} style={textStyles.captionMuted}>
            {placeOf(item)}
          </Text>
          <View style={styles.status}>
            <StatusBadge status={item.status} size="sm" />
            <Text style={textStyles.captionFaint}>{`已报名 ${item.entryCount}`}</Text>
          </View>
        </View>
      </Pressable>
      <View style={styles.actions}>
        <Action
          icon="people-outline"
          label="报名名单"
          onPress={() => router.push(`/tournament/organize/entries?id=${id}`)}
        />
        {!isCancelled(item) && (
          <>
            <Action
              icon="create-outline"
              label="编辑"
              onPress={() => router.push(`/tournament/organize/edit?id=${id}`)}
            />
            <Action
              icon="close-circle-outline"
              label="取消赛事"
              color={colors.inkTertiary}
              onPress={onCancel}
            />
          </>
        )}
      </View>
    </Card>
  );
}

/**
 * `color` tints icon and label alike; leaving it out gives the primary colour, and the cancel
 * action passes a quieter one.
 */
interface ActionProps {
  icon: IconName;
  label: string;
  color?: string;
  onPress: () => void;
}

/**
 * The wrapper arrow drops the press event, so handlers are called with no arguments, as their type
 * says.
 */
function Action({ icon, label, color = colors.primary, onPress }: ActionProps) {
  return (
    <Pressable role="button" onPress={() => onPress()} style={styles.action}>
      <Icon name={icon} size={16} color={color} />
      <Text style={[textStyles.label, { color }]}>{label}</Text>
    </Pressable>
  );
}

/**
 * `list` reserves room at the bottom so the last card can scroll clear of the floating button.
 * `action` takes `flex: 1`, so the row splits evenly: three actions get a third each, and the
 * single one left on a cancelled tournament spans the full width.
 */
const styles = StyleSheet.create({
  list: { flexGrow: 1, gap: spacing.md, padding: spacing.lg, paddingBottom: FLOATING_BUTTON_ROOM },
  top: { flexDirection: 'row', gap: spacing.md, padding: spacing.md },
  texts: { flex: 1, justifyContent: 'space-between', gap: 2 },
  status: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  actions: { flexDirection: 'row', borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: colors.border },
  action: {
    flex: 1,
    height: 44,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.xs,
  },
});
