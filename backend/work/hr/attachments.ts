import { refuse } from '../../core/refusal.ts';
import type { Staff } from '../../core/staff.ts';
import type { Call, Routes } from '../../http/subject.ts';
import { addEvent, type HistoryEvent, type StoredFile } from '../approvals/events.ts';
import { inlineImage } from '../documents/files.ts';

/** A record that keeps files. A file's id is its place among them, from 1. */
interface Filed {
  staff: Staff;
  files: StoredFile[];
  events: HistoryEvent[];
}

export const fileRows = (files: readonly StoredFile[]) =>
  files.map(({ name }, index) => ({ id: index + 1, name }));

/** `toRead` and `toAdd` find the record of the path, or refuse the caller. */
export const attachmentRoutes = (
  base: `/${string}`,
  toRead: (call: Call) => Filed,
  toAdd: (call: Call) => Filed,
): Routes => ({
  [`GET ${base}/:id/attachments`]: (call: Call) => fileRows(toRead(call).files),

  [`GET ${base}/:id/attachments/:fileId`]: (call: Call) => ({
    data: toRead(call).files[call.int('fileId') - 1]?.url ?? refuse('附件不存在', 404),
  }),

  [`POST ${base}/:id/attachments`](call: Call) {
    const { staff, files, events } = toAdd(call);
    const file = inlineImage(call.text('name').trim() || '凭证', call.text('data'));
    if (files.some(({ url }) => url === file.url)) refuse('这张图片已经上传过了');
    files.push(file);
    addEvent(events, staff.id, 'attach', `上传附件：${file.name}`);
  },
});
