import { Linking, Platform } from 'react-native';

export const isWebLink = (url: string) => /^https?:\/\/\S/i.test(url.trim());

async function open(url: string): Promise<boolean> {
  try {
    await Linking.openURL(url);
    return true;
  } catch {
    return false;
  }
}

/** Opens http and https only, since links come from outside. Answers whether it opened. */
export const openLink = async (url: string) => isWebLink(url) && open(url.trim());

/** Hands a "geo:" address to a map app. A browser has none, and would only open an empty tab. */
export const openSystemMap = async (address: `geo:${string}`) => Platform.OS !== 'web' && open(address);

const OTHER_APPS = { xiaohongshu: 'xhsdiscover://', douyin: 'snssdk1128://' };

/** Answers whether the app opened. A browser cannot tell, and would leave an empty tab where it is missing. */
export const openOtherApp = async (app: keyof typeof OTHER_APPS) =>
  Platform.OS !== 'web' && open(OTHER_APPS[app]);
