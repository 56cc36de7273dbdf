import { openLink, openSystemMap } from '@/lib/device/openLink';
import { showAlert } from '@/lib/dialog/alerts';
import { settings } from '@/lib/settings';

interface Destination {
  name?: string | null;
  address?: string | null;
  lat?: number | null;
  lon?: number | null;
}

function linksTo(
  { address, lat, lon }: Destination,
  label: string,
): { amap: string; system: `geo:${string}` } | null {
  if (lat && lon) {
    const name = encodeURIComponent(label);
    return {
      amap: `${settings.navigationBase}/marker?position=${lon},${lat}&name=${name}&coordinate=gaode&src=ralvo`,
      system: `geo:${lat},${lon}?q=${lat},${lon}(${name})`,
    };
  }
  if (!address) return null;
  const keyword = encodeURIComponent(address);
  return { amap: `${settings.navigationBase}/search?keyword=${keyword}`, system: `geo:0,0?q=${keyword}` };
}

async function reportFailure(opening: Promise<boolean>): Promise<void> {
  if (!(await opening)) void showAlert('无法打开地图');
}

/** Looks the name up on a map in the web. */
export const searchOnMap = (name: string) =>
  reportFailure(openLink(`${settings.mapSearchBase}/?q=${encodeURIComponent(name)}`));

/** Lets the member choose the map app that leads to the destination. */
export function openNavigation(destination: Destination): void {
  const label = destination.name || destination.address || '目的地';
  const links = linksTo(destination, label);
  if (!links) return void showAlert('暂无位置信息', '该场馆未提供具体坐标');

  void showAlert('导航到这里', label, [
    { text: '高德地图', onPress: () => reportFailure(openLink(links.amap)) },
    { text: '系统地图', onPress: () => reportFailure(openSystemMap(links.system)) },
    { text: '取消', style: 'cancel' },
  ]);
}
