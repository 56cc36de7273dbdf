import { Platform } from 'react-native';

/** For what can be dragged: a browser's keyboard otherwise reaches only what can be pressed. */
export const reachedByKeys = Platform.OS === 'web' && ({ tabIndex: 0 } as const);
