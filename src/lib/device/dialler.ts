import { Linking } from 'react-native';

/** Answers whether a dialler opened. */
export const openDialler = (url: `tel:${string}`): Promise<boolean> =>
  Linking.openURL(url).then(
    () => true,
    () => false,
  );
