/*
 * Shows a card that opens the workbench, naming one staff account, its role and the workspaces it
 * can use. Everything comes from the work store, so the card takes no props and redraws when the
 * accounts or the active account change. A member without accounts sees nothing.
 */
import { router } from 'expo-router';
import { StyleSheet, Text, View } from 'react-native';

import { Card, colors, Icon, radius, spacing, textStyles } from '@/components/ui';
import { formatNumber } from '@/lib/format/number';
import { useScreensAhead } from '@/lib/navigation/nextScreens';
import { accountWorkspaces, roleLabel, WORKSPACE_LABEL } from '@/lib/workSession/workspaces';
import { selectActiveAccount, useWorkStore } from '@/lib/workSession/workStore';

/** The way into the workbench, for members who are also staff. */
export function WorkbenchCard() {
  const accounts = useWorkStore((state) => state.accounts);
  // Falls back to the first account while none is active. With an empty list this is undefined,
  // which leads to the early return below.
  const account = useWorkStore(selectActiveAccount) ?? accounts[0];
  // Has to stay above the early return, since React needs the same hooks in the same order on each
  // render. Without an account it gets an empty list, so no screen is named.
  useScreensAhead(account ? ['/work'] : []);
  if (!account) return null;

  // The number counts all the accounts, including the one named: with three of them the line ends
  // in "等 3 家商户", and with one nothing is added.
  const others = accounts.length > 1 ? ` 等 ${formatNumber(accounts.length)} 家商户` : '';
  const workspaces = accountWorkspaces(account).map((key) => WORKSPACE_LABEL[key]);

  return (
    <Card padded role="button" aria-label="工作台" onPress={() => router.push('/work')} style={styles.card}>
      <View style={styles.plate}>
        <Icon name="briefcase" size={22} color={colors.white} />
      </View>
      <View style={styles.texts}>
        <View style={styles.titleRow}>
          <Text style={textStyles.heading}>工作台</Text>
          <Text style={styles.role}>{roleLabel(account.role)}</Text>
        </View>
        <Text numberOfLines={1} style={textStyles.detailMuted}>
          {account.businessName + others}
        </Text>
        <Text numberOfLines={1} style={textStyles.captionFaint}>
          {workspaces.join(' · ')}
        </Text>
      </View>
      <Icon name="chevron-forward" size={18} color={colors.inkTertiary} />
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  plate: {
    width: 46,
    height: 46,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.md,
    backgroundColor: colors.primary,
  },
  texts: { flex: 1, gap: 2 },
  titleRow: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  role: {
    ...textStyles.tag,
    paddingHorizontal: spacing.sm,
    paddingVertical: 2,
    borderRadius: radius.pill,
    color: colors.primary,
    backgroundColor: colors.primarySoft,
  },
});
