/*
 * Shows a check-in QR code in a modal layer and follows it through its phases. The target props go
 * to useCheckinCode, which hands back a state and a renew function; the component keeps no state
 * of its own. CodeFace draws the inside of the box from that state, while the lines and buttons
 * below it are picked from the phase. Pressing the backdrop or the bottom button calls onClose,
 * and the caller then turns visible off.
 */
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';

import {
  Backdrop,
  Button,
  colors,
  Icon,
  Layer,
  QrCodeView,
  radius,
  spacing,
  textStyles,
  useRailInsets,
  withAlpha,
} from '@/components/ui';
import { useCheckinCode, type CheckinState, type CheckinTarget } from '@/lib/checkin/useCheckinCode';

/**
 * Side of both the code and the box around it. The box keeps 220 by 220 in every phase, so the
 * card does not jump when a spinner or a message takes the place of the code.
 */
const CODE_SIZE = 220;

interface CheckinQrModalProps extends CheckinTarget {
  visible: boolean;
  title?: string;
  onClose: () => void;
  /** The device has accepted the code. */
  onSigned?: () => void;
}

export function CheckinQrModal({
  visible,
  title = '到店签到',
  onClose,
  onSigned,
  ...target
}: CheckinQrModalProps) {
  // Padding by the rail insets centres the card in the space between the rails, not in the whole
  // window.
  const rails = useRailInsets();
  // The rest object target is new on each render, so only its fields tell whether the target has
  // changed, never its identity.
  const { state, renew } = useCheckinCode(target, visible, onSigned);
  const { phase } = state;

  return (
    <Layer visible={visible} label={title} onClose={onClose}>
      <View style={[styles.window, { paddingLeft: rails.left, paddingRight: rails.right }]}>
        <Backdrop onPress={onClose} />
        <View style={styles.card}>
          <Text role="heading" style={styles.title}>
            {title}
          </Text>
          <View aria-live="polite" style={styles.box}>
            <CodeFace state={state} />
          </View>
          {phase === 'showing' && <Text style={styles.hint}>请将二维码对准场馆签到设备</Text>}
          {(phase === 'expired' || phase === 'error') && (
            <Button title="刷新二维码" icon="refresh" fullWidth onPress={renew} />
          )}
          <Button
            title={phase === 'done' ? '完成' : '关闭'}
            variant={phase === 'done' ? 'primary' : 'outline'}
            fullWidth
            onPress={onClose}
          />
        </View>
      </View>
    </Layer>
  );
}

function CodeFace({ state }: { state: CheckinState }) {
  switch (state.phase) {
    case 'loading':
      return <ActivityIndicator aria-label="加载中" color={colors.primary} />;
    case 'done':
      return (
        <>
          <Icon name="checkmark-circle" size={84} color={colors.teal} />
          <Text style={styles.done}>签到成功</Text>
        </>
      );
    case 'error':
      return (
        <>
          <Icon name="alert-circle" size={56} color={colors.accent} />
          <Text style={styles.hint}>{state.error}</Text>
        </>
      );
    // Every remaining phase draws the code. When it has expired, the code stays mounted under a
    // nearly opaque veil, and the refresh button outside the box calls renew.
    default:
      return (
        <>
          <QrCodeView value={state.code} size={CODE_SIZE} />
          {state.phase === 'expired' && (
            <View style={styles.veil}>
              <Text style={styles.title}>二维码已过期</Text>
            </View>
          )}
        </>
      );
  }
}

/**
 * The veil is absolute with inset 0 and so fills the box, its parent, which is exactly as large as
 * the code.
 */
const styles = StyleSheet.create({
  window: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  card: {
    width: 300,
    alignItems: 'center',
    gap: spacing.md,
    padding: spacing.xl,
    borderRadius: radius.xl,
    backgroundColor: colors.surface,
  },
  title: { ...textStyles.heading, textAlign: 'center' },
  box: {
    width: CODE_SIZE,
    height: CODE_SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.sm,
  },
  hint: { ...textStyles.detailMuted, textAlign: 'center' },
  done: { ...textStyles.headline, color: colors.teal },
  veil: {
    position: 'absolute',
    inset: 0,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: withAlpha(colors.white, 0.92),
  },
});
