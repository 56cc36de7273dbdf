import { requireOptionalNativeModule } from 'expo';
import { Linking } from 'react-native';

import { askWithReason } from './askWithReason';
import type { CameraDoor } from './codeCamera.types';

export const camera: CameraDoor = {
  canScanCodes: () => requireOptionalNativeModule('ExpoCamera') !== null,
  async askForCamera() {
    const { Camera } = await import('expo-camera');
    return askWithReason('相机', '用于扫描付款码和券码。', {
      read: Camera.getCameraPermissionsAsync,
      ask: Camera.requestCameraPermissionsAsync,
    });
  },
  openSettings: () => Linking.openSettings(),
};

export const loadCodeCamera = async () => (await import('./CodeCameraView')).CodeCameraView;
