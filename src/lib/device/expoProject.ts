import Constants from 'expo-constants';

/** The build's project at Expo, which delivers pushes and takes metrics. Empty in a build without either. */
export const expoProjectId: string =
  Constants.expoConfig?.extra?.eas?.projectId || Constants.easConfig?.projectId || '';
