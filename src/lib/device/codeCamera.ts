import { requireOptionalNativeModule } from 'expo';
import { Linking } from 'react-native';

import type { CameraDoor } from './codeCamera.types';

export const camera: CameraDoor = {
  canScanCodes: () => requireOptionalNativeModule('ExpoCamera') !== null,
  askForCamera: async () => (await import('expo-camera')).Camera.requestCameraPermissionsAsync(),
  openSettings: () => Linking.openSettings(),
};

export const loadCodeCamera = async () => (await import('./CodeCameraView')).CodeCameraView;
