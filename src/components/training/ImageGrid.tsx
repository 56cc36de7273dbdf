/*
 * Draws pictures as square thumbnails and, with `previews` set, opens the tapped one in a modal
 * that receives the whole list.
 */
import { useState } from 'react';
import { Pressable } from 'react-native';

import { ImagePreviewModal, Picture, PillWrap, radius } from '@/components/ui';

interface ImageGridProps {
  urls: readonly string[];
  size?: number;
  /** A tap opens the picture in full. */
  previews?: boolean;
}

export function ImageGrid({ urls, size = 100, previews }: ImageGridProps) {
  // The index of the open picture, or null while none is open. Test it against null, as below: the
  // first picture has index 0, which is falsy.
  const [viewed, setViewed] = useState<number | null>(null);
  if (urls.length === 0) return null;
  // The index serves as key because the same address may occur twice.
  const thumbnail = (uri: string, index: number) => (
    <Picture key={index} uri={uri} style={{ width: size, height: size, borderRadius: radius.sm }} />
  );
  return (
    <PillWrap>
      {urls.map((uri, index) =>
        previews ? (
          <Pressable
            key={index}
            role="button"
            aria-label={`查看图片 ${index + 1}`}
            onPress={() => setViewed(index)}
          >
            {thumbnail(uri, index)}
          </Pressable>
        ) : (
          thumbnail(uri, index)
        ),
      )}
      {viewed !== null && <ImagePreviewModal urls={urls} index={viewed} onClose={() => setViewed(null)} />}
    </PillWrap>
  );
}
