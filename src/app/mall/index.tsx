/*
 * Lists the goods a stadium offers for points, with the balance above them. The stadium comes from
 * the route or, without one there, from the user's first training store, so the shelf may have to
 * wait for the store list. A pressed card and the item opened by itself in split view use the same
 * address, built by hrefOf.
 */
import { router } from 'expo-router';
import { StyleSheet, Text, View } from 'react-native';

import { GoodsCard } from '@/components/mall/GoodsCard';
import { withSignIn } from '@/components/session/withSignIn';
import { withSplitView } from '@/components/shell/withSplitView';
import {
  AppHeader,
  colors,
  HeaderLink,
  Icon,
  IconButton,
  LoadFace,
  radius,
  Screen,
  spacing,
  textStyles,
} from '@/components/ui';
import { useLoad } from '@/lib/load/useLoad';
import { listMallGoods } from '@/lib/mall/api';
import type { MallGoods } from '@/lib/mall/types';
import { usePaneNav, useScreenParams, useSplitAutoOpen } from '@/lib/navigation/pane';
import { getIntegral } from '@/lib/points/api';
import { pointsText } from '@/lib/points/labels';
import { pointsSpent } from '@/lib/points/spending';
import { num } from '@/lib/read/fields';
import { getMyTrainingStores } from '@/lib/training/api';

const TITLE = '积分商城';

/**
 * Both requests run at the same time. If either fails the whole load fails, so goods don't appear
 * without a balance.
 */
async function loadShelf(stadiumId: number) {
  const [goods, points] = await Promise.all([listMallGoods(stadiumId), getIntegral(stadiumId)]);
  return { goods, points };
}

function MallScreen() {
  const sid = num(useScreenParams().sid);
  const nav = usePaneNav();

  const stores = useLoad(getMyTrainingStores, [], { enabled: !sid });
  // A route id of 5 gives 5 and leaves the store list unread. Otherwise a first store 8 gives 8,
  // and 0 stands for a list that is still loading or empty.
  const stadiumId = sid || (stores.data?.[0]?.stadiumId ?? 0);
  const shelf = useLoad(() => loadShelf(stadiumId), [stadiumId], {
    enabled: stadiumId > 0,
    reloadOn: pointsSpent,
  });
  // True only once the store list has arrived and is empty; before that the length is undefined.
  // It lets the balance read 0 for someone without a store, while null marks a balance not yet
  // known.
  const withoutStore = !sid && stores.data?.length === 0;
  const points = withoutStore ? 0 : (shelf.data?.points ?? null);

  const hrefOf = ({ goodsId }: MallGoods) => `/mall/${goodsId}?sid=${stadiumId}`;
  const first = shelf.data?.goods[0];
  // Passes undefined when the shelf is empty, and holds back until neither load is running.
  useSplitAutoOpen(first && hrefOf(first), !stores.loading && !shelf.loading);

  const links = (stadiumId > 0 || withoutStore) && (
    <>
      <IconButton
        icon="cart-outline"
        label="购物车"
        onPress={() => router.push(`/mall/cart?sid=${stadiumId}`)}
      />
      <HeaderLink title="兑换记录" onPress={() => router.push(`/mall/orders?sid=${stadiumId}`)} />
    </>
  );

  // Until there is a stadium, the store load stands in for the shelf, so its waiting or failure
  // shows. Its data is set to null because the list below expects goods, not stores.
  return (
    <Screen scroll header={<AppHeader back title={TITLE} right={links} />}>
      <View style={styles.balance}>
        <Icon name="diamond" size={18} color={colors.primary} />
        <Text style={textStyles.bodyMuted}>
          {'我的积分 '}
          <Text style={styles.points}>{pointsText(points)}</Text>
        </Text>
      </View>
      <LoadFace
        load={stadiumId ? shelf : { ...stores, data: null }}
        isEmpty={({ goods }) => goods.length === 0}
        empty={{ icon: 'gift-outline', title: '该门店暂无可兑换商品' }}
      >
        {({ goods }) => (
          <View style={styles.grid}>
            {goods.map((one) => (
              <GoodsCard key={one.goodsId} goods={one} onPress={() => nav.push(hrefOf(one))} />
            ))}
          </View>
        )}
      </LoadFace>
    </Screen>
  );
}

export default withSignIn(TITLE, withSplitView(MallScreen));

const styles = StyleSheet.create({
  balance: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    paddingHorizontal: spacing.lg,
    paddingVertical: spacing.md,
    borderRadius: radius.lg,
    backgroundColor: colors.primarySoft,
  },
  points: { ...textStyles.figure, color: colors.primary },
  grid: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', rowGap: spacing.md },
});
