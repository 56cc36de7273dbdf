import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import {
  AppHeader,
  Button,
  Loading,
  Screen,
  spacing,
  textStyles,
  type AppHeaderProps,
} from '@/components/ui';
import { requireAuth, useAuthStore } from '@/lib/session/authStore';

interface OwnListPageProps extends Pick<AppHeaderProps, 'title' | 'back'> {
  hint: string;
  signInText: string;
  children: (owner: number) => ReactNode;
}

/** The frame of the drafts and of the submitted posts. Each member gets a list of their own. */
export function OwnListPage({ title, back, hint, signInText, children }: OwnListPageProps) {
  const hydrated = useAuthStore((state) => state.hydrated);
  const owner = useAuthStore((state) => state.user?.userId);
  return (
    <Screen header={<AppHeader title={title} back={back} />}>
      <Text style={styles.hint}>{hint}</Text>
      <View key={owner} style={styles.body}>
        {!hydrated && <Loading />}
        {hydrated && !owner && <Button title={signInText} onPress={requireAuth} style={styles.signIn} />}
        {!!owner && children(owner)}
      </View>
    </Screen>
  );
}

export function ReloadNotice({ error, onReload }: { error: string; onReload: () => void }) {
  if (!error) return null;
  return (
    <View role="alert" style={styles.notice}>
      <Text style={styles.error}>{error}</Text>
      <Button title="重新加载" variant="soft" size="sm" onPress={onReload} />
    </View>
  );
}

const styles = StyleSheet.create({
  hint: {
    ...textStyles.captionFaint,
    lineHeight: 18,
    paddingHorizontal: spacing.lg,
    paddingVertical: spacing.md,
  },
  body: { flex: 1 },
  signIn: { marginHorizontal: spacing.lg },
  notice: { alignItems: 'center', gap: spacing.sm, padding: spacing.lg },
  error: { ...textStyles.error, textAlign: 'center' },
});
