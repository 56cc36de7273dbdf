import { BackHandler } from 'react-native';

/** Android itself has its back key close a modal first. */
export function useBackKey(): void {}

/** Takes Android's back key away from the router. Answers how to give it back. */
export function takeBackKey(onPress: () => void): () => void {
  const subscription = BackHandler.addEventListener('hardwareBackPress', () => {
    onPress();
    return true;
  });
  return () => subscription.remove();
}
