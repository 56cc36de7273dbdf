import { BackHandler } from 'react-native';

/** Does nothing: Android closes an open modal with its back key by itself. */
export function useBackKey(): void {}

/** Takes Android's back key away from the router. Answers how to give it back. */
export function takeBackKey(onPress: () => void): () => void {
  const subscription = BackHandler.addEventListener('hardwareBackPress', () => {
    onPress();
    return true;
  });
  return () => subscription.remove();
}

/** Only a browser can reload a screen and forget those beneath it. */
export const backBeforeReload = (): boolean => false;
