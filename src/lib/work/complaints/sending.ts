import { sendOnce } from '@/lib/http/sendOnce';
import * as reviewsApi from '@/lib/work/facades/reviewsApi';

import { COMPLAINT_STATUS_AFTER_REPLY, complaintReplies, complaintStatusText } from './rules';

export const markComplaint = (id: number, status: number) =>
  sendOnce(
    reviewsApi.processComplaint(id, { status, action: `标记为${complaintStatusText(status)}` }),
    async () => (await reviewsApi.complaint(id)).status === status,
  );

export const addComplaintReply = (id: number, content: string, imgs: string[]) =>
  sendOnce(
    reviewsApi.processComplaint(id, {
      action: '回复',
      content,
      ...(imgs.length > 0 && { imgs }),
      status: COMPLAINT_STATUS_AFTER_REPLY,
    }),
    async () => complaintReplies((await reviewsApi.complaint(id)).processes).at(-1)?.content === content,
  );
