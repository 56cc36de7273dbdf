/*
 * Splits a list of attachments by isAttachedImage: the images go together, as URLs, to
 * TrialAttachments, and each remaining file gets a button that opens it through useFileLink.
 */
import { Button } from '@/components/ui';
import { Hint } from '@/components/work/kit';
import { TrialAttachments } from '@/components/work/trials/TrialAttachments';
import { isAttachedImage, type EvidenceFile } from '@/lib/work/finance/evidence';

import { useFileLink } from './useFileLink';

/** The applicant's attachments, for whoever decides. */
export function ApplyAttachments({ items }: { items: readonly EvidenceFile[] }) {
  // One link state serves all the buttons, so a single error line under them reports a failed
  // opening, whichever file was pressed.
  const link = useFileLink();

  return (
    <>
      <TrialAttachments urls={items.filter(isAttachedImage).map(({ url }) => url)} />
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
    </>
  );
}
