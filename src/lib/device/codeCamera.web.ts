import type { CameraDoor } from './codeCamera.types';

export const camera: CameraDoor = {
  // A browser gives its camera only to https and localhost.
  canScanCodes: () => typeof navigator.mediaDevices?.getUserMedia === 'function',
  async askForCamera() {
    try {
      const stream = await navigator.mediaDevices.getUserMedia({ video: true });
      stream.getTracks().forEach((track) => track.stop());
      return { granted: true, canAskAgain: true };
    } catch (error) {
      if (error instanceof DOMException && error.name === 'NotAllowedError') {
        return { granted: false, canAskAgain: true };
      }
      throw error;
    }
  },
  openSettings: null,
};

export async function loadCodeCamera() {
  const [view, decoder] = await Promise.all([import('./CodeCameraView'), import('./codeDecoder.web')]);
  decoder.serveOwnDecoder();
  return view.CodeCameraView;
}
