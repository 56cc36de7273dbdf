import { LinearGradient } from 'expo-linear-gradient';
import { useEffect, useState, type ReactNode } from 'react';
import { Animated, KeyboardAvoidingView, ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { colors, IconButton, PageTitle, spacing } from '@/components/ui';
import { useWideLayout } from '@/lib/navigation/wide';

import { CourtArt } from './CourtArt';

const FADE_MS = 180;
const FORM_WIDTH = 420;

interface LoginPageProps {
  fade: boolean;
  onClose: () => void;
  children: ReactNode;
}

/** The page around the login forms: one column on a phone, beside a picture on a wide window. */
export function LoginPage({ fade, onClose, children }: LoginPageProps) {
  const insets = useSafeAreaInsets();
  const wide = useWideLayout();
  const [opacity] = useState(() => new Animated.Value(fade ? 0 : 1));

  useEffect(() => {
    Animated.timing(opacity, { toValue: 1, duration: FADE_MS, useNativeDriver: false }).start();
  }, [opacity]);

  return (
    <Animated.View style={[styles.page, { opacity }]}>
      <PageTitle text="登录" />
      {wide ? (
        <CourtArt />
      ) : (
        <LinearGradient colors={[colors.primarySoft, colors.surface]} style={styles.wash} />
      )}
      <KeyboardAvoidingView behavior="padding" style={[styles.column, wide && styles.columnWide]}>
        <ScrollView
          keyboardShouldPersistTaps="handled"
          contentContainerStyle={[
            styles.content,
            { paddingTop: insets.top + 88, paddingBottom: insets.bottom + spacing.xxl },
          ]}
        >
          {wide && <View style={styles.lead} />}
          <View style={styles.form}>{children}</View>
        </ScrollView>
      </KeyboardAvoidingView>
      <IconButton
        icon="close"
        label="关闭"
        size={26}
        color={wide ? colors.white : colors.ink}
        hitSlop={10}
        onPress={onClose}
        style={[styles.close, { top: insets.top + spacing.sm }]}
      />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, flexDirection: 'row', backgroundColor: colors.surface },
  wash: { position: 'absolute', top: 0, left: 0, right: 0, height: 320 },
  column: { flex: 1 },
  columnWide: { minWidth: FORM_WIDTH },
  content: { flexGrow: 1, alignItems: 'center', paddingHorizontal: spacing.xxl + spacing.xs },
  // A share of the height rather than centring, so that the fields stay put when the form below them grows.
  lead: { height: '7%' },
  form: { width: '100%', maxWidth: FORM_WIDTH - 40, gap: 14 },
  close: { position: 'absolute', left: spacing.sm },
});
