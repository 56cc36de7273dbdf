/*
 * Shows the privilege cards a member holds across stadiums. One load fills the list, each
 * privilege becomes a card, and each of its benefits a row whose icon and colour are looked up by
 * scene.
 */
import { StyleSheet, Text, View } from 'react-native';

import { withSignIn } from '@/components/session/withSignIn';
import {
  AppHeader,
  Card,
  colors,
  Icon,
  LoadFace,
  radius,
  Screen,
  spacing,
  textStyles,
  type IconName,
} from '@/components/ui';
import { listAllPrivileges } from '@/lib/cards/privilegeApi';
import type { MemberPrivilege, PrivilegeBenefit, PrivilegeScene } from '@/lib/cards/types';
import { useLoad } from '@/lib/load/useLoad';

const TITLE = '会员权益';

/**
 * Typed as a Record, so a scene added to the type fails to compile until it has a look here.
 * Benefit destructures the entry without a check and would throw on a missing one.
 */
const SCENE_LOOK: Record<PrivilegeScene, { icon: IconName; tint: string }> = {
  场地: { icon: 'tennisball-outline', tint: colors.primary },
  培训: { icon: 'school-outline', tint: colors.teal },
  畅打: { icon: 'people-outline', tint: colors.amber },
  商城: { icon: 'bag-outline', tint: colors.violet },
};

function PrivilegeScreen() {
  const load = useLoad(listAllPrivileges, []);
  // The list key joins both ids, because a privilege id alone might repeat between stadiums:
  // stadium 3 with privilege 7 gives 3-7.
  return (
    <Screen scroll header={<AppHeader title={TITLE} back />}>
      <LoadFace
        load={load}
        empty={{ icon: 'diamond-outline', title: '暂无会员权益', text: '购买权益卡后可享受预订与折扣特权' }}
      >
        {(privileges) =>
          privileges.map((privilege) => (
            <PrivilegeCard key={`${privilege.stadiumId}-${privilege.privilegeId}`} privilege={privilege} />
          ))
        }
      </LoadFace>
    </Screen>
  );
}

export default withSignIn(TITLE, PrivilegeScreen);

/**
 * The store name is left out when empty. Benefits are keyed by scene, so a scene should occur once
 * per card.
 */
function PrivilegeCard({ privilege }: { privilege: MemberPrivilege }) {
  return (
    <Card style={styles.card}>
      <View style={styles.head}>
        <View style={styles.nameRow}>
          <Icon name="diamond" size={16} color={colors.star} />
          <Text numberOfLines={1} style={styles.name}>
            {privilege.cardName}
          </Text>
        </View>
        {!!privilege.stadiumName && <Text style={styles.store}>{privilege.stadiumName}</Text>}
      </View>
      <View style={styles.benefits}>
        {privilege.benefits.map((benefit) => (
          <Benefit key={benefit.scene} {...benefit} />
        ))}
      </View>
    </Card>
  );
}

/**
 * The lines serve as their own keys, so within one benefit they have to differ.
 */
function Benefit({ scene, lines }: PrivilegeBenefit) {
  const { icon, tint } = SCENE_LOOK[scene];
  // Adding 1F to the tint sets its opacity: hex 1F is 31 of 255, about 12 percent. This works only
  // for colours written as six hex digits, so a named or rgb colour in SCENE_LOOK would break the
  // tile.
  return (
    <View style={styles.benefit}>
      <View style={[styles.tile, { backgroundColor: `${tint}1F` }]}>
        <Icon name={icon} color={tint} />
      </View>
      <View style={styles.lines}>
        <Text style={textStyles.subtitle}>{scene}</Text>
        {lines.map((line) => (
          <Text key={line} style={textStyles.detailMuted}>{`· ${line}`}</Text>
        ))}
      </View>
    </View>
  );
}

/**
 * Hidden overflow clips the dark head to the card's outline.
 */
const styles = StyleSheet.create({
  card: { overflow: 'hidden' },
  head: { gap: spacing.xs, padding: spacing.lg, backgroundColor: colors.ink },
  nameRow: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  name: { ...textStyles.heading, flex: 1, color: colors.white },
  store: { ...textStyles.caption, color: colors.inkDisabled },
  benefits: { gap: spacing.lg, padding: spacing.lg },
  benefit: { flexDirection: 'row', gap: spacing.md },
  tile: { width: 40, height: 40, alignItems: 'center', justifyContent: 'center', borderRadius: radius.md },
  lines: { flex: 1, gap: 2 },
});
