import { Platform } from 'react-native';

/** For a scroll area that holds nothing to press: not every browser's keyboard could reach it otherwise. */
export const scrolledByKeys = Platform.OS === 'web' && ({ tabIndex: 0 } as const);
