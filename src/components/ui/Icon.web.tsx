import { StyleSheet } from 'react-native';
import htmlElement from 'react-native-web/dist/exports/createElement';

import { ICONS } from '@/lib/theme/icons';
import { colors } from '@/lib/theme/tokens';

import type { IconProps } from './Icon.types';

const FAMILY = 'icons';
// A build gets it cut to the icons of the app: scripts/iconFont.cjs.
const fontUrl: string = require('@expo/vector-icons/build/vendor/react-native-vector-icons/Fonts/Ionicons.ttf');
document.fonts.add(new FontFace(FAMILY, `url("${fontUrl}")`, { display: 'block' }));

/** Hidden from screen readers: a glyph is a character, and would enter the name of the control around it. */
export function Icon({ name, size = 20, color = colors.ink, style }: IconProps) {
  // A list row holds up to ten icons, and a `Text` costs several times as much as a bare element.
  const props = { 'aria-hidden': true, style: [styles.glyph, { fontSize: size, color }, style] };
  return htmlElement('span', { ...props, children: String.fromCodePoint(ICONS[name]) });
}

const styles = StyleSheet.create({
  glyph: {
    position: 'relative',
    boxSizing: 'border-box',
    fontFamily: FAMILY,
    fontWeight: 'normal',
    fontStyle: 'normal',
    userSelect: 'none',
  },
});
