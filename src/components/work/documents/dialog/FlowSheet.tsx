import type { ReactNode } from 'react';
import { View } from 'react-native';

import { Button, Sheet } from '@/components/ui';
import { HrFeedback, type WorkflowAction } from '@/components/work/kit';
import type { FinanceDocument } from '@/lib/work/documents/types';
import * as documentsApi from '@/lib/work/facades/documentsApi';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

import { documentStyles } from '../documentStyles';

export interface FlowChangeProps {
  document: FinanceDocument;
  /** The dialog's action, which still shows the outcome after the sheet is closed. */
  action: WorkflowAction;
  onClose: () => void;
}

/** Those who may join the chain of a document. */
export const useFlowPeople = (id: number) => useWorkQuery(documentsApi.flowPeople, [id], { cached: true });

interface FlowSheetProps extends Omit<FlowChangeProps, 'document'> {
  title: string;
  maxHeightRatio?: number;
  confirmTitle: string;
  ready: boolean;
  send: () => Promise<unknown>;
  /** Why there is nobody to choose from. */
  loadError: string;
  children: ReactNode;
}

/** The frame of a sheet that changes who approves a document. */
export function FlowSheet({
  confirmTitle,
  ready,
  send,
  loadError,
  action,
  onClose,
  children,
  ...sheet
}: FlowSheetProps) {
  const { busy, error, run } = action;
  const footer = (
    <View style={documentStyles.stack}>
      <View style={documentStyles.buttons}>
        <Button
          variant="outline"
          title="取消"
          disabled={busy}
          onPress={onClose}
          style={documentStyles.grow}
        />
        <Button
          title={confirmTitle}
          disabled={busy || !ready}
          onPress={() => run(send, onClose)}
          style={documentStyles.grow}
        />
      </View>
      <HrFeedback error={error || loadError} />
    </View>
  );
  return (
    <Sheet {...sheet} visible placement="center" footer={footer} sending={busy} onClose={onClose}>
      <View style={documentStyles.stack}>{children}</View>
    </Sheet>
  );
}
