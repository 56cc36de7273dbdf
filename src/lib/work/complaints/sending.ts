import { sendNew } from '@/lib/http/sendOnce';
import * as reviewsApi from '@/lib/work/facades/reviewsApi';

import { complaintStatusText } from './labels';
import { COMPLAINT_STATUS_AFTER_REPLY } from './rules';

export const markComplaint = (id: number, status: number) =>
  reviewsApi.processComplaint(id, { status, action: `标记为${complaintStatusText(status)}` });

export function addComplaintReply(id: number, content: string, imgs: string[]) {
  return sendNew(
    async () => (await reviewsApi.complaint(id)).processes,
    () =>
      reviewsApi.processComplaint(id, {
        action: '回复',
        content,
        ...(imgs.length > 0 && { imgs }),
        status: COMPLAINT_STATUS_AFTER_REPLY,
      }),
    (added) => added.find((entry) => entry.content === content),
  );
}
