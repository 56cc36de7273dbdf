/*
 * Shows a contract's page over the whole screen, with a hint to hand the device to the customer
 * and a retry when the page fails to load. The url is the open state: the modal mounts its page
 * only while there is one, and both the header's back and the layer's own close report through
 * `onClose`. Nothing here learns whether the customer signed.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import {
  AppHeader,
  Button,
  colors,
  ErrorLine,
  Layer,
  spacing,
  textStyles,
  useRailInsets,
} from '@/components/ui';
import { PrivatePage } from '@/lib/device/PrivatePage';

interface ContractSignModalProps {
  /** Null closes it. */
  url: string | null;
  onClose: () => void;
}

/** The customer signs in person, on the staff member's device. */
export function ContractSignModal({ url, onClose }: ContractSignModalProps) {
  // Keyed by url, so a second contract starts with a fresh attempt count and no leftover error.
  return url ? <SignPage key={url} url={url} onClose={onClose} /> : null;
}

function SignPage({ url, onClose }: { url: string; onClose: () => void }) {
  // `attempt` is the web page's key: a retry goes from 0 to 1 and so mounts a new page that loads
  // again. A failure keeps the number, so the error line appears without a remount.
  const [{ attempt, failed }, setLoad] = useState({ attempt: 0, failed: false });
  const { bottom } = useSafeAreaInsets();
  const { left, right } = useRailInsets();
  return (
    <Layer animation="slide" label="合同签署" onClose={onClose}>
      <View style={styles.page}>
        <AppHeader compact back title="合同签署" onBack={onClose} />
        <View style={[styles.content, { paddingBottom: bottom, paddingLeft: left, paddingRight: right }]}>
          <Text style={styles.hint}>请将手机交给客户本人阅读并签字，签完后点左上角返回。</Text>
          {failed && (
            <View style={styles.failure}>
              <ErrorLine text="合同加载失败" />
              <Button
                title="重新加载"
                variant="outline"
                size="sm"
                onPress={() => setLoad({ attempt: attempt + 1, failed: false })}
              />
            </View>
          )}
          <PrivatePage
            key={attempt}
            url={url}
            label="电子合同"
            onFailed={() => setLoad({ attempt, failed: true })}
          />
        </View>
      </View>
    </Layer>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.surface },
  content: { flex: 1 },
  hint: {
    ...textStyles.caption,
    padding: spacing.sm,
    color: colors.primary,
    textAlign: 'center',
    backgroundColor: colors.primarySoft,
  },
  failure: { alignItems: 'center', gap: spacing.sm, padding: spacing.md },
});
