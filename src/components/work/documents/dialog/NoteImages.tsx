/*
 * Places a muted line of guidance above the evidence picker and passes everything else straight
 * through to it.
 */
import { Text } from 'react-native';

import { EvidenceFiles } from '@/components/work/finance/EvidenceFiles';
import { blockStyles } from '@/components/work/kit';
import { FINANCE_FILE_WEB_ONLY } from '@/lib/work/documents/labels';
import type { EvidenceFile } from '@/lib/work/finance/evidence';

interface NoteImagesProps {
  hint?: string;
  /**
   * Owned by the caller, which keeps it in the same draft as the text it accompanies.
   */
  value: EvidenceFile[];
  onChange: (images: EvidenceFile[]) => void;
  disabled: boolean;
}

/** The pictures that go with an opinion, a supplement or a remark. */
export function NoteImages({ hint = `App 可附图片；${FINANCE_FILE_WEB_ONLY}`, ...list }: NoteImagesProps) {
  return (
    <>
      <Text style={blockStyles.muted}>{hint}</Text>
      <EvidenceFiles {...list} />
    </>
  );
}
