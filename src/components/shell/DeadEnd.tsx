import { StyleSheet, Text, View } from 'react-native';

import { AppHeader, Button, colors, Icon, radius, spacing, textStyles, type IconName } from '@/components/ui';

interface Props {
  icon: IconName;
  title: string;
  text: string;
  action: string;
  onAction: () => void;
}

/** Stands in for a screen that cannot be shown, and offers a way on. */
export function DeadEnd({ icon, title, text, action, onAction }: Props) {
  return (
    <View style={styles.page}>
      <AppHeader back transparent />
      <View style={styles.body}>
        <View style={styles.disc}>
          <Icon name={icon} size={40} color={colors.primary} />
        </View>
        <Text role="heading" style={styles.title}>
          {title}
        </Text>
        <Text style={styles.text}>{text}</Text>
        <Button title={action} onPress={onAction} style={styles.action} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.bg },
  body: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    padding: spacing.xxxl,
    paddingBottom: 120,
  },
  disc: {
    width: 88,
    height: 88,
    borderRadius: radius.pill,
    backgroundColor: colors.primarySoft,
    alignItems: 'center',
    justifyContent: 'center',
  },
  title: { ...textStyles.headline, marginTop: spacing.xl },
  text: { ...textStyles.bodyMuted, marginTop: spacing.sm, lineHeight: 22, textAlign: 'center' },
  action: { marginTop: spacing.xxl, minWidth: 160, alignSelf: 'center' },
});
