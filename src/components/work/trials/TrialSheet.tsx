import { useState } from 'react';

import { Button, Sheet, showAlert, TextField } from '@/components/ui';
import { useAction } from '@/lib/load/useAction';
import * as trialsApi from '@/lib/work/facades/trialsApi';
import { FEEDBACK_TEXTS } from '@/lib/work/trials/labels';
import type { FeedbackField, TrialRecord } from '@/lib/work/trials/types';

interface TrialSheetProps {
  /** Null hides the sheet. */
  trial: TrialRecord | null;
  field: FeedbackField;
  onClose: () => void;
  onSaved: (saved: Partial<Pick<TrialRecord, FeedbackField | 'feedbackAt'>>) => void;
}

export function TrialSheet({ trial, ...props }: TrialSheetProps) {
  return trial && <OpenSheet key={`${trial.id} ${props.field}`} trial={trial} {...props} />;
}

function OpenSheet({ trial, field, onClose, onSaved }: TrialSheetProps & { trial: TrialRecord }) {
  const [typed, setTyped] = useState(trial[field]);
  const { busy, run } = useAction();
  const { label, placeholder, save: saveText } = FEEDBACK_TEXTS[field];

  function save() {
    const content = typed.trim();
    if (!content) return void showAlert('请先填写反馈内容');
    void run({
      request: () => trialsApi.updateTrial(trial.id, { [field]: content }),
      onDone(saved) {
        onSaved({ [field]: saved[field] || content, feedbackAt: saved.feedbackAt || trial.feedbackAt });
        onClose();
      },
      onError: '保存失败',
    });
  }

  return (
    <Sheet
      visible
      placement="center"
      title={trial.trialNickname || trial.trialPhone}
      onClose={onClose}
      footer={<Button title={saveText} fullWidth loading={busy} onPress={save} />}
    >
      <TextField
        multiline
        label={label}
        placeholder={placeholder}
        maxLength={4000}
        value={typed}
        onChangeText={setTyped}
      />
    </Sheet>
  );
}
