import { CameraView } from 'expo-camera';
import { StyleSheet } from 'react-native';

import type { CodeCameraProps } from './codeCamera.types';

export function CodeCameraView({ types, onCode, onFailed }: CodeCameraProps) {
  return (
    <CameraView
      facing="back"
      barcodeScannerSettings={{ barcodeTypes: types }}
      onBarcodeScanned={({ data }) => onCode(data)}
      onMountError={onFailed}
      style={styles.camera}
    />
  );
}

const styles = StyleSheet.create({
  camera: { flex: 1 },
});
