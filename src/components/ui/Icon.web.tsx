// The build swaps the font and its table for ones cut to the names in the source: scripts/iconFont.cjs.
import glyphs from '@expo/vector-icons/build/vendor/react-native-vector-icons/glyphmaps/Ionicons.json';
import { lazy, Suspense } from 'react';
import { StyleSheet } from 'react-native';
import htmlElement from 'react-native-web/dist/exports/createElement';

import { colors } from '@/lib/theme/tokens';

import type { IconProps } from './Icon.types';

const FAMILY = 'icons';
const fontUrl: string = require('@expo/vector-icons/build/vendor/react-native-vector-icons/Fonts/Ionicons.ttf');
document.fonts.add(new FontFace(FAMILY, `url("${fontUrl}")`, { display: 'block' }));

// A name that stands nowhere in the source, put together or sent by the backend, brings the whole font.
const AnyIcon = lazy(() => import('@expo/vector-icons/Ionicons'));

/** Hidden from screen readers: a glyph is a character, and would enter the name of the control around it. */
export function Icon({ name, size = 20, color = colors.ink, style }: IconProps) {
  if (!(name in glyphs)) {
    return (
      <Suspense>
        <AnyIcon aria-hidden name={name} size={size} color={color} style={style} />
      </Suspense>
    );
  }
  // A list row holds up to ten icons, and a `Text` costs several times as much as a bare element.
  const props = { 'aria-hidden': true, style: [styles.glyph, { fontSize: size, color }, style] };
  return htmlElement('span', { ...props, children: String.fromCodePoint(glyphs[name]) });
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
