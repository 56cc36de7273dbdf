import { useState } from 'react';
import { Pressable, StyleSheet } from 'react-native';

import { Button, Picture, radius } from '@/components/ui';
import { FilterRow, Hint } from '@/components/work/kit';
import { isAttachedImage, type EvidenceFile } from '@/lib/work/finance/evidence';

import { FileViewer } from './FileViewer';
import { useFileLink } from './useFileLink';

/** What the applicant attached to a refund. */
export function ApplyAttachments({ items }: { items: readonly EvidenceFile[] }) {
  const [viewed, setViewed] = useState<EvidenceFile | null>(null);
  const link = useFileLink();
  const images = items.filter(isAttachedImage);

  return (
    <>
      <FilterRow>
        {images.map((image, index) => (
          <Pressable
            key={index}
            role="button"
            aria-label={`查看附件 ${index + 1}`}
            onPress={() => setViewed(image)}
          >
            <Picture uri={image.url} style={styles.thumbnail} />
          </Pressable>
        ))}
      </FilterRow>
      {items
        .filter((item) => !isAttachedImage(item))
        .map((item, index) => (
          <Button
            key={index}
            variant="ghost"
            size="sm"
            title={`查看 ${item.name}`}
            onPress={() => link.open(item)}
          />
        ))}
      {!!link.error && <Hint tone="warn">{link.error}</Hint>}
      {viewed && <FileViewer isImage file={viewed} closeTitle="关闭预览" onClose={() => setViewed(null)} />}
    </>
  );
}

const styles = StyleSheet.create({
  thumbnail: { width: 72, height: 72, borderRadius: radius.sm },
});
