/*
 * Decides which face of the trial offer to show from two loads, the visitor's application at this
 * venue and their cards. While either is loading an empty box holds the space. After that
 * membership is tested first, then an existing application, and whoever has neither gets the
 * offer.
 */
import { router, type Href } from 'expo-router';
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { colors, Icon, radius, spacing, textStyles } from '@/components/ui';
import { getMyCards } from '@/lib/cards/api';
import { isStoreMember } from '@/lib/cards/offers';
import { useLoad } from '@/lib/load/useLoad';
import { requireAuth, useAuthStore } from '@/lib/session/authStore';
import { getTrialStatus } from '@/lib/trial/api';
import { trialsChanged } from '@/lib/trial/changes';

import { ActionPill } from './Tag';

/** Of all its faces, so that nothing below moves when it is known who looks. */
const HEIGHT = 56;

/** The offer of a trial class, or why this member needs none. */
export function TrialBlock({ stadiumId }: { stadiumId: number }) {
  // Both loads depend on this id, so a change of account asks again, although neither request
  // takes the id as an argument. Signed out it is undefined, and the loads stay disabled.
  const userId = useAuthStore((state) => state.user?.userId);
  const enabled = userId !== undefined;
  const application = useLoad(() => getTrialStatus(stadiumId), [stadiumId, userId], {
    enabled,
    reloadOn: trialsChanged,
  });
  const cards = useLoad(() => getMyCards(), [userId], { enabled });
  // Nothing is offered until it is known whether the visitor is a member here or has applied already.
  if (application.loading || cards.loading) return <View style={styles.quiet} />;

  // Membership goes before the application, so a member who once applied sees the member note and
  // not the progress link. Missing card data counts as no cards.
  if (isStoreMember(cards.data ?? [], stadiumId)) {
    return (
      <View style={styles.quiet}>
        <Icon name="checkmark-circle" size={16} color={colors.teal} />
        <Text style={textStyles.captionMuted}>您已是本店会员，无需预约体验课</Text>
      </View>
    );
  }

  // Undefined when there is no data, which counts as not applied and leads to the offer.
  const applied = application.data?.exists;
  const href: Href = {
    pathname: applied ? '/trial/status' : '/trial/apply',
    params: { sid: String(stadiumId) },
  };

  // Only the offer calls requireAuth, because a signed-out visitor can see it. The progress row
  // needs loaded application data, and that is requested only with a user id.
  return applied ? (
    <TrialRow title="已申请体验课" hint="点击查看进度，教练会联系你安排" onPress={() => router.push(href)}>
      <Icon name="chevron-forward" size={16} color={colors.inkTertiary} />
    </TrialRow>
  ) : (
    <TrialRow
      title="预约体验课"
      hint="教练 1 对 1 指导 · 名额有限，留下联系方式即可"
      onPress={() => requireAuth() && router.push(href)}
    >
      <ActionPill>立即预约</ActionPill>
    </TrialRow>
  );
}

interface TrialRowProps {
  title: string;
  hint: string;
  onPress: () => void;
  children: ReactNode;
}

function TrialRow({ title, hint, onPress, children }: TrialRowProps) {
  return (
    <Pressable role="button" onPress={onPress} style={styles.block}>
      <View style={styles.texts}>
        <View style={styles.head}>
          <Text style={textStyles.title}>{title}</Text>
          {children}
        </View>
        <Text style={textStyles.microMuted}>{hint}</Text>
      </View>
    </Pressable>
  );
}

/**
 * The offer has HEIGHT as a minimum, so it can grow when its hint wraps. The quiet faces have it
 * as a fixed height.
 */
const styles = StyleSheet.create({
  block: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: HEIGHT,
    paddingVertical: spacing.xs,
    paddingHorizontal: spacing.md,
    borderRadius: radius.md,
    backgroundColor: colors.primarySoft,
  },
  quiet: { height: HEIGHT, flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  texts: { flex: 1, gap: 2 },
  head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
});
