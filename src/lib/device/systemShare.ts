import { Share } from 'react-native';

import type { SystemShare } from './systemShare.types';

export const openSystemShare: SystemShare = async (title, message) => {
  await Share.share({ title, message }).catch(() => {});
  return true;
};
