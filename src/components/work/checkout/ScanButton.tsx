/*
 * Asks for camera permission, loads the scanner component on demand and shows it full screen until
 * one code is read. A press runs open, which sets the listening ref before it loads the camera;
 * read, fail and close all clear that ref, so one opening yields at most one result. Messages go
 * up through onError, and this component keeps just the loaded camera and whether permission can
 * still be asked for.
 */
import { useEffect, useRef, useState, type ComponentType } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Button, colors, Layer, LightStatusBar, spacing, textStyles, useRailInsets } from '@/components/ui';
import { onBackground } from '@/lib/device/appState';
import { camera, loadCodeCamera } from '@/lib/device/codeCamera';
import type { CodeCameraProps, CodeType } from '@/lib/device/codeCamera.types';
import { useLatest } from '@/lib/load/useLatest';

export interface CodeKind {
  /** What the messages call it. */
  name: string;
  /**
   * Handed to the camera unchanged, so it decides which codes can be read.
   */
  types: CodeType[];
  button: string;
  aim: string;
  settingsButton: string;
}

interface ScanButtonProps {
  kind: CodeKind;
  disabled?: boolean;
  /** Called once for each opening, with the content trimmed. */
  onScanned: (content: string) => void;
  /** Called with the empty text when another try starts. */
  onError: (message: string) => void;
}

/** Reads one code with the camera. Draws nothing on a device that has none. */
export function ScanButton({ kind, disabled, onScanned, onError }: ScanButtonProps) {
  const [scanner, setScanner] = useState<{ Camera: ComponentType<CodeCameraProps> } | null>(null);
  // Once true, asking again shows no system prompt, so a button to the system settings appears
  // where the platform offers one.
  const [refusedForGood, setRefusedForGood] = useState(false);
  // The camera reports a code many times before it closes.
  const listening = useRef(false);
  const { left, right } = useRailInsets();

  // Clears the ref before the state. A ref changes at once, while the scanner stays mounted until
  // the next render and may still report a code.
  const close = useLatest(() => {
    listening.current = false;
    setScanner(null);
  });
  // Going to the background closes the scanner and also cancels an opening whose camera is still
  // loading.
  useEffect(() => onBackground(close), [close]);

  const fail = useLatest(() => {
    if (!listening.current) return;
    close();
    onError(`相机启动失败，请手动输入${kind.name}。`);
  });

  const read = useLatest((content: string) => {
    // A blank reading is ignored and the camera stays open. " 123 " closes it and arrives as
    // "123".
    if (!listening.current || !content.trim()) return;
    close();
    onScanned(content.trim());
  });

  async function open() {
    onError('');
    // A rejected request becomes null, which is kept apart from a refusal: it gets its own message
    // and leaves refusedForGood as it was.
    const permission = await camera.askForCamera().catch(() => null);
    if (!permission) return onError(`相机暂不可用，请手动输入${kind.name}。`);
    setRefusedForGood(!permission.granted && !permission.canAskAgain);
    if (!permission.granted) return onError(`相机权限未开启，可以手动输入${kind.name}或前往设置开启。`);
    listening.current = true;
    // If close ran during loading, listening is false and the camera is not mounted; a late load
    // failure is silent for the same reason.
    await loadCodeCamera().then((Camera) => listening.current && setScanner({ Camera }), fail);
  }

  if (!camera.canScanCodes()) return null;
  return (
    <>
      <Button title={kind.button} icon="scan-outline" variant="outline" disabled={disabled} onPress={open} />
      {refusedForGood && camera.openSettings && (
        <Button title={kind.settingsButton} variant="ghost" onPress={camera.openSettings} />
      )}
      {scanner && !disabled && (
        <Layer animation="none" label={kind.button} onClose={close}>
          <LightStatusBar />
          <View style={[styles.page, { paddingLeft: left, paddingRight: right }]}>
            <Text style={styles.aim}>{kind.aim}</Text>
            <scanner.Camera types={kind.types} onCode={read} onFailed={fail} />
            <Button title="取消扫码，手动输入" variant="soft" onPress={close} style={styles.cancel} />
          </View>
        </Layer>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, gap: spacing.xl, paddingTop: 56, paddingBottom: 36, backgroundColor: colors.black },
  aim: { ...textStyles.subtitle, color: colors.white, textAlign: 'center' },
  cancel: { alignSelf: 'center' },
});
