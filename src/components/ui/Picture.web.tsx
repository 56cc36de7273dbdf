import { decode } from 'blurhash';
import { useState, type CSSProperties } from 'react';
import { StyleSheet, View } from 'react-native';

import { colors } from '@/lib/theme/tokens';

import type { PictureProps } from './Picture.types';

/** A browser caches, crops and defers pictures by itself. */
export function Picture({ uri, style, ...image }: PictureProps) {
  return <View style={[styles.box, style]}>{!!uri && <Content key={uri} uri={uri} {...image} />}</View>;
}

function Content(props: PictureProps & { uri: string }) {
  const { uri, alt = '', contentFit = 'cover', placeholder, blurRadius, transition, onLoad, onError } = props;
  const [failed, setFailed] = useState(false);

  // Enlarged, since a blur thins out towards the picture's edges.
  const blur = !!blurRadius && { filter: `blur(${blurRadius}px)`, scale: 1.15 };

  return (
    <>
      {placeholder && (
        <div style={{ ...FILL, background: `url(${blurOf(placeholder.blurhash)}) 0 / 100% 100%` }} />
      )}
      {!failed && (
        <img
          alt={alt}
          loading="lazy"
          decoding="async"
          draggable={false}
          src={uri}
          style={{ ...FILL, objectFit: contentFit, ...blur }}
          onLoad={({ currentTarget: image }) => {
            // A list loads its pictures before they are in sight. Fading those in would make scrolling slower by a
            // quarter.
            if (transition && isOnScreen(image)) image.animate({ opacity: [0, 1] }, transition);
            onLoad?.({ source: { width: image.naturalWidth, height: image.naturalHeight } });
          }}
          onError={() => {
            setFailed(true);
            onError?.();
          }}
        />
      )}
    </>
  );
}

function isOnScreen(element: Element): boolean {
  const { top, bottom } = element.getBoundingClientRect();
  return bottom > 0 && top < window.innerHeight;
}

const BLUR_SIDE = 16;
const blurs = new Map<string, string>();

function blurOf(hash: string): string {
  const known = blurs.get(hash);
  if (known) return known;
  const canvas = Object.assign(document.createElement('canvas'), { width: BLUR_SIDE, height: BLUR_SIDE });
  const pixels = new ImageData(BLUR_SIDE, BLUR_SIDE);
  pixels.data.set(decode(hash, BLUR_SIDE, BLUR_SIDE));
  canvas.getContext('2d', { willReadFrequently: true })?.putImageData(pixels, 0, 0);
  const blur = canvas.toDataURL();
  blurs.set(hash, blur);
  return blur;
}

const FILL: CSSProperties = { position: 'absolute', inset: 0, width: '100%', height: '100%' };

const styles = StyleSheet.create({
  box: { overflow: 'hidden', backgroundColor: colors.surfaceAlt },
});
