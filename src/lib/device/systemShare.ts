import { Share } from 'react-native';

import type { ShareMessage, SystemShare } from './systemShare.types';

export const openSystemShare: SystemShare = async (title, message) => {
  await Share.share({ title, message }).catch(() => {});
  return true;
};

export const SHARE_DISMISSED: string = Share.dismissedAction;

export const shareMessage: ShareMessage = (message) => Share.share({ message });
