import { StyleSheet, Text, View } from 'react-native';

import { colors, Icon, radius, spacing, textStyles, type IconName } from '@/components/ui';

export function IconDisc({ icon, plain }: { icon: IconName; plain?: boolean }) {
  return (
    <View style={[styles.disc, { backgroundColor: plain ? colors.surfaceAlt : colors.primarySoft }]}>
      <Icon name={icon} size={15} color={plain ? colors.inkSecondary : colors.primary} />
    </View>
  );
}

export function InfoRow({
  icon,
  label,
  value,
  last,
}: {
  icon?: IconName;
  label: string;
  value: string;
  last?: boolean;
}) {
  return (
    <View style={[styles.info, !last && styles.divided]}>
      {icon && <IconDisc icon={icon} />}
      <Text style={[textStyles.detailMuted, { width: icon ? 70 : 90 }]}>{label}</Text>
      <Text selectable numberOfLines={2} style={styles.value}>
        {value}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  disc: { width: 28, height: 28, alignItems: 'center', justifyContent: 'center', borderRadius: radius.pill },
  info: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  divided: {
    paddingBottom: spacing.md,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: colors.border,
  },
  value: { ...textStyles.label, flex: 1, textAlign: 'right' },
});
