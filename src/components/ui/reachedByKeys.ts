import { Platform } from 'react-native';

/** For what is dragged: a browser's keyboard reaches only what a press is for. */
export const reachedByKeys = Platform.OS === 'web' && ({ tabIndex: 0 } as const);
