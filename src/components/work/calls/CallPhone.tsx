/*
 * Shows a phone number beside a CallButton for the same number. With a member id the number is a
 * link to that member's page, whose address depends on the current portal.
 */
import { router } from 'expo-router';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { spacing, textStyles } from '@/components/ui';
import { CallButton } from '@/components/work/leads/CustomerPhone';
import { memberHref } from '@/lib/work/members/links';
import { useWorkStore } from '@/lib/workSession/workStore';

/**
 * A memberId of null or 0 counts as no member. The number is then plain selectable text, which is
 * what lets a user long-press and copy it, as the copyFailed message suggests.
 */
export function CallPhone({ phone, memberId }: { phone: string; memberId: number | null }) {
  const portal = useWorkStore((s) => s.portal);
  return (
    <View style={styles.row}>
      {memberId ? (
        <Pressable
          role="link"
          aria-label={`${phone}，查看客户详情`}
          onPress={() => router.push(memberHref(portal, memberId))}
        >
          <Text style={textStyles.link}>{phone}</Text>
        </Pressable>
      ) : (
        <Text selectable style={textStyles.detail}>
          {phone}
        </Text>
      )}
      <CallButton phone={phone} title={phone} copyFailed="复制失败，请长按号码手动复制" />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
});
