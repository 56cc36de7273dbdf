/*
 * Shows one invoice belonging to a member card. The two ids are read from the route, and once both
 * are usable a single query loads the record that all the blocks are drawn from. The record itself
 * decides what appears: approval steps when it has progress, the files once isIssuedInvoice
 * accepts it, and a waiting note while isOpenInvoice does. When canReapplyInvoice accepts it, a
 * footer button leads on to reapplyHref.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Button, Card, ErrorLine, Loading, spacing, textStyles } from '@/components/ui';
import { FileViewer } from '@/components/work/finance/FileViewer';
import { useFileLink } from '@/components/work/finance/useFileLink';
import { InvoiceSteps } from '@/components/work/invoices/InvoiceSteps';
import { timeWithYear } from '@/components/work/invoices/timeWithYear';
import { blockStyles, Hint, KV, MissingRecord, Pill, SectionCard, WorkScreen } from '@/components/work/kit';
import { usePaneNav, useScreenParams } from '@/lib/navigation/pane';
import { routeId } from '@/lib/read/ids';
import * as cardPayApi from '@/lib/work/facades/cardPayApi';
import { isInlineImage, type EvidenceFile } from '@/lib/work/finance/evidence';
import { reviewerMention } from '@/lib/work/invoices/form';
import { INVOICE_STATUS_TINT } from '@/lib/work/invoices/labels';
import { reapplyHref } from '@/lib/work/invoices/links';
import { canReapplyInvoice, isIssuedInvoice, isOpenInvoice } from '@/lib/work/invoices/rules';
import {
  invoiceDetailSections,
  invoiceFilesOf,
  invoiceStatusText,
  type InvoiceRow,
} from '@/lib/work/invoices/texts';
import type { InvoiceRequest } from '@/lib/work/invoices/types';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useWorkStore } from '@/lib/workSession/workStore';

const TITLE = '发票详情';
const NO_INVOICE = {
  icon: 'alert-circle-outline',
  title: '没有这张发票',
  text: '请从会员卡详情的「发票」里重新进入。',
} as const;

export default function InvoiceDetailScreen() {
  const params = useScreenParams();
  const cardId = routeId(params.cardId);
  const invoiceId = routeId(params.invoiceId);
  // Either id failing to parse is enough to show the missing-record page. Detail can therefore
  // take both as plain numbers, and no request goes out with half a key.
  return cardId && invoiceId ? (
    <Detail cardId={cardId} invoiceId={invoiceId} />
  ) : (
    <MissingRecord title={TITLE} empty={NO_INVOICE} />
  );
}

function Detail({ cardId, invoiceId }: { cardId: number; invoiceId: number }) {
  const nav = usePaneNav();
  const portal = useWorkStore((s) => s.portal);
  const detail = useWorkQuery(cardPayApi.cardInvoice, [cardId, invoiceId]);

  // Loading, error and data are tested separately, not as one chain. The spinner gives way as soon
  // as there is data, and an error line with its retry button can stand above an invoice that is
  // still held. The footer button replaces this page instead of pushing, so the old invoice is not
  // left underneath the new application.
  return (
    <WorkScreen
      title={TITLE}
      onRefresh={detail.refresh}
      refreshing={detail.refreshing}
      footer={
        canReapplyInvoice(detail.data) && (
          <Button fullWidth title="重新申请" onPress={() => nav.replace(reapplyHref(portal, cardId))} />
        )
      }
    >
      {detail.loading && !detail.data && <Loading />}
      <ErrorLine text={detail.error} />
      {!!detail.error && <Button variant="outline" title="重新加载" onPress={detail.reload} />}
      {detail.data && <Sections request={detail.data} />}
    </WorkScreen>
  );
}

/**
 * The label is the React key, so labels must not repeat within one section.
 */
const Rows = ({ rows }: { rows: InvoiceRow[] }) =>
  rows.map(({ label, value }) => <KV key={label} k={label} v={value} />);

function Sections({ request }: { request: InvoiceRequest }) {
  // The first section is merged into the top card and the others get a titled card each. The top
  // card writes the id and status itself and lists that section from its second row on: of three
  // rows, the last two show. The order of sections and rows coming from invoiceDetailSections
  // therefore matters here. With no sections at all, head is undefined and the row list is empty.
  const [head, ...sections] = invoiceDetailSections(request);
  return (
    <>
      <Card padded>
        <View style={[blockStyles.row, styles.head]}>
          <Text selectable numberOfLines={1} style={styles.number}>{`发票编号：${request.id}`}</Text>
          <Pill text={invoiceStatusText(request)} tint={INVOICE_STATUS_TINT[request.status]} />
        </View>
        <Rows rows={head?.rows.slice(1) ?? []} />
      </Card>
      {request.progress.length > 0 && (
        <SectionCard title="审批进度">
          <InvoiceSteps steps={request.progress} timeText={timeWithYear} />
        </SectionCard>
      )}
      {sections.map(({ title, rows }) => (
        <SectionCard key={title} title={title}>
          <Rows rows={rows} />
        </SectionCard>
      ))}
      {isIssuedInvoice(request) && <Files files={invoiceFilesOf(request)} />}
      {isOpenInvoice(request) && (
        <Hint lines={0}>
          {`开票申请已交给${reviewerMention(request.reviewerName)}审核，开好后这里会显示发票号码和文件。`}
        </Hint>
      )}
    </>
  );
}

function Files({ files }: { files: EvidenceFile[] }) {
  const link = useFileLink();
  // The system opens links only: a picture that came inline is shown here.
  const [viewed, setViewed] = useState<EvidenceFile | null>(null);
  // Position is the key, so two files with the same name do not clash. The viewer is mounted only
  // while viewed holds a file, and closing it sets that back to null.
  return (
    <Card padded style={styles.files}>
      {files.map((file, index) => (
        <Button
          key={index}
          fullWidth
          variant="outline"
          title={file.name}
          onPress={() => (isInlineImage(file) ? setViewed(file) : link.open(file))}
        />
      ))}
      {files.length === 0 && <Hint lines={0}>这张发票登记时没有上传发票文件，需要原件请联系财务。</Hint>}
      <ErrorLine text={link.error} />
      {viewed && <FileViewer isImage file={viewed} closeTitle="关闭" onClose={() => setViewed(null)} />}
    </Card>
  );
}

const styles = StyleSheet.create({
  head: { marginBottom: spacing.xs },
  number: { ...textStyles.title, flex: 1 },
  files: { gap: spacing.sm },
});
