/*
 * Lays out the inputs for registering a candidate, all bound to the shared creation draft. The
 * choices supply the recruitment sources and the hiring requests that can be linked, the latter
 * worked out for the store in the scope.
 */
import { Text } from 'react-native';

import { ChipGroup } from '@/components/ui';
import { blockStyles } from '@/components/work/kit';
import { CANDIDATE_POSITIONS } from '@/lib/work/approvals/hrFlow';
import { hiringLinkOptions } from '@/lib/work/hr/creation';

import { DraftField, DraftPick, useDraftField, type SectionFieldsProps } from './draftFields';

/**
 * Value and label are the same text, so what the draft stores is what the user sees.
 */
const textOptions = (texts: readonly string[]) => texts.map((text) => ({ value: text, label: text }));

export function CandidateFields({ form, scope, choices }: SectionFieldsProps) {
  // ChipGroup has no draft-bound wrapper, so its value and onChange come from the hook directly.
  const position = useDraftField(form, 'position');
  // Without any sources, loaded or not, the picker gives way to a free text field. Both write the
  // same draft key.
  const sources = choices.sources.data ?? [];
  return (
    <>
      <DraftField form={form} name="name" label="姓名" />
      <DraftField phone form={form} name="phone" label="手机号" />
      <ChipGroup label="应聘岗位" options={textOptions(CANDIDATE_POSITIONS)} {...position} />
      {sources.length > 0 ? (
        <DraftPick form={form} name="source" label="招聘渠道" options={textOptions(sources)} />
      ) : (
        <DraftField form={form} name="source" label="招聘渠道" />
      )}
      <DraftField form={form} name="referralCode" label="员工推荐码（可选）" />
      <DraftPick
        form={form}
        name="hiringRequestId"
        label="关联招聘需求"
        options={hiringLinkOptions(choices.hiring.data ?? [], scope.stadiumId)}
      />
      <DraftField form={form} name="resume" label="简历摘要（选填）" multiline />
      <Text style={blockStyles.muted}>
        简历文件在登记后到详情里上传（手机端只能传图片，PDF 请在网页端上传）。
      </Text>
    </>
  );
}
