import { Image } from 'react-native';

import type { Portrait } from '@/lib/caddie/types';

const PORTRAITS = {
  caddie_1: require('../../../assets/mock/caddies/caddie_1.webp'),
  caddie_2: require('../../../assets/mock/caddies/caddie_2.webp'),
  caddie_3: require('../../../assets/mock/caddies/caddie_3.webp'),
  caddie_4: require('../../../assets/mock/caddies/caddie_4.webp'),
  caddie_5: require('../../../assets/mock/caddies/caddie_5.webp'),
  caddie_6: require('../../../assets/mock/caddies/caddie_6.webp'),
};

export function CaddiePortrait({ portrait, size }: { portrait: Portrait; size: number }) {
  return <Image source={PORTRAITS[portrait]} style={{ width: size, height: size, borderRadius: size / 2 }} />;
}
