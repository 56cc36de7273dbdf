/*
 * Goes through a fixed series of states: a button until the files are asked for, then an error
 * with retry, a loading note, a note that there are no files, and finally the list. Images open in
 * FileViewer within the app; other files go to useFileLink. The early returns depend on their
 * order, since each one relies on the cases above it being ruled out.
 */
import { useState } from 'react';

import { Button } from '@/components/ui';
import { Hint } from '@/components/work/kit';
import * as financeReportsApi from '@/lib/work/facades/financeReportsApi';
import { isInvoiceImage, isSecureLink, type EvidenceFile } from '@/lib/work/finance/evidence';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

import { Note } from './blockTexts';
import { FileRow } from './FileRow';
import { FileViewer } from './FileViewer';
import { useFileLink } from './useFileLink';

const THUMBNAIL = { width: 44, height: 52 };

/** The files of an issued invoice. They are large, so they are read only when asked for. */
export function InvoiceFiles({ id }: { id: number }) {
  // Enables the query below and is never set back, so the files stay in view once requested.
  const [asked, setAsked] = useState(false);
  const { data, error, refresh, refreshing } = useWorkQuery(financeReportsApi.invoiceFiles, [id], {
    enabled: asked,
  });
  const [viewed, setViewed] = useState<EvidenceFile | null>(null);
  const link = useFileLink();

  if (!asked) {
    return <Button variant="ghost" size="sm" title="查看已上传的发票文件" onPress={() => setAsked(true)} />;
  }
  // During a retry the old error is passed over, so that without data the loading note appears
  // instead of the failed message.
  if (error && !refreshing) {
    return (
      <>
        <Hint tone="warn">{error}</Hint>
        <Button variant="ghost" size="sm" title="重试" onPress={refresh} />
      </>
    );
  }
  if (!data) return <Note>正在读取发票文件…</Note>;
  const { invoiceFiles: files, invoiceUrl } = data;
  // An empty list has two meanings: with an invoiceUrl a file is known but cannot be read here,
  // without one nothing was uploaded.
  if (files.length === 0) {
    return <Note>{invoiceUrl ? '历史发票文件暂时无法读取' : '还没有上传发票文件'}</Note>;
  }

  return (
    <>
      {files.map((sent, index) => {
        // A lone file with the generic name 发票原件 is shown as 发票文件. The spread makes a copy, so the
        // query's data stays untouched; with two files, both keep their names.
        const file = files.length === 1 && sent.name === '发票原件' ? { ...sent, name: '发票文件' } : sent;
        // Only images reach setViewed, which is why the viewer below can set isImage without a
        // test.
        return isInvoiceImage(file) ? (
          <FileRow
            key={index}
            file={file}
            thumbnail={THUMBNAIL}
            actionText="查看 ›"
            onPress={() => setViewed(file)}
          />
        ) : (
          <FileRow
            key={index}
            file={file}
            actionText={isSecureLink(file) ? '打开原件链接 ›' : '请在网页端查看'}
            onPress={() => link.open(file)}
          />
        );
      })}
      {!!link.error && <Hint tone="warn">{link.error}</Hint>}
      {viewed && (
        <FileViewer isImage file={viewed} closeTitle="关闭" onClose={() => setViewed(null)}>
          {isSecureLink(viewed) && (
            <Button variant="ghost" title="打开原件链接" onPress={() => link.open(viewed)} />
          )}
        </FileViewer>
      )}
    </>
  );
}
