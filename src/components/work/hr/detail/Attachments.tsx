/*
 * Lists a record's attachments, previews images and uploads new ones. Reading a file goes straight
 * to the API and ends in local preview state, while an upload runs through the detail's action and
 * shares its busy state. Errors from both end up in that same action, so this panel draws none
 * itself.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { Button, Picture } from '@/components/ui';
import { ATTACHMENT_IMAGE_QUALITY, HrPanel, type WorkflowAction } from '@/components/work/kit';
import { pickMedia } from '@/lib/device/pickMedia';
import { errorText } from '@/lib/load/errorText';
import { evidenceOf } from '@/lib/work/finance/evidence';
import { hrAttachmentApi } from '@/lib/work/hr/recordsApi';
import { mayUpload } from '@/lib/work/hr/rules';
import type { HrAttachment, HrRecord } from '@/lib/work/hr/types';
import { useWorkStore } from '@/lib/workSession/workStore';

import { sheetStyles } from '../sheetStyles';

interface AttachmentsProps {
  row: HrRecord;
  files: HrAttachment[];
  /** The detail's own: an upload is one of its changes. */
  action: WorkflowAction;
}

const UPLOAD_FAILED = '上传失败';

export function Attachments({ row, files, action }: AttachmentsProps) {
  const { section, id } = row;
  const uploads = useWorkStore((s) => mayUpload(s.access, row));
  // The image as a data URL; an empty string means no preview is open.
  const [preview, setPreview] = useState('');

  // Content that is not an image is refused by its data URL prefix. The old error is cleared only
  // once a usable image has arrived, and a failure leaves an open preview in place.
  async function show(file: HrAttachment) {
    const data = await hrAttachmentApi.read(section, id, file.id);
    if (!data.startsWith('data:image/')) throw new Error('此文件为 PDF，请在网页版下载查看');
    action.setError('');
    setPreview(data);
  }

  // Picking nothing ends quietly. A picture without a file name is given one from the clock, such
  // as 凭证-1700000000000.jpg.
  async function upload() {
    const [picked] = await pickMedia({ quality: ATTACHMENT_IMAGE_QUALITY, base64: true });
    if (!picked) return;
    const { name, url } = evidenceOf(
      { ...picked, fileName: picked.fileName || `凭证-${Date.now()}.jpg` },
      [],
    );
    await action.run(() => hrAttachmentApi.upload(section, id, { name, data: url }), undefined, {
      saved: '',
      fallback: UPLOAD_FAILED,
    });
  }

  // Covers what happens outside action.run: reading a file, and the picking and preparing that
  // come before an upload.
  const reportAs = (fallback: string) => (error: unknown) => action.setError(errorText(error, fallback));

  // Readers without the right to upload still see existing files. The panel disappears only when
  // there is nothing to list and nothing to add.
  if (files.length === 0 && !uploads) return null;
  return (
    <HrPanel title="归档附件">
      {files.map((file) => (
        <Button
          key={file.id}
          title={file.name}
          icon="document-attach-outline"
          variant="ghost"
          size="sm"
          style={sheetStyles.start}
          onPress={() => show(file).catch(reportAs('加载失败'))}
        />
      ))}
      {uploads && (
        <Button
          title="上传图片凭证"
          variant="outline"
          disabled={action.busy}
          onPress={() => upload().catch(reportAs(UPLOAD_FAILED))}
        />
      )}
      {!!preview && (
        <>
          <Picture
            uri={preview}
            alt="附件预览"
            cachePolicy="memory"
            contentFit="contain"
            style={styles.preview}
          />
          <Button title="关闭预览" variant="ghost" onPress={() => setPreview('')} />
        </>
      )}
    </HrPanel>
  );
}

const styles = StyleSheet.create({
  preview: { width: '100%', height: 300 },
});
