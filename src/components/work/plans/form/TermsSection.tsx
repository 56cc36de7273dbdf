/*
 * Edits the numbers, prices and options of the plan draft, optionally behind a summary line that
 * folds them away. Whether they are open is kept in the form object, so it outlives this component
 * and can be set from outside it. The fields are unmounted while folded, which loses no input
 * because each value is written straight to the draft.
 */
import { useState } from 'react';

import { Card } from '@/components/ui';
import { FormCard, FormInput, inputsOf, SideBySide } from '@/components/work/kit/formFields';
import { Hint, PickRow, Section, SwitchRow } from '@/components/work/kit';
import { ChipSheet } from '@/components/work/plays/ChipSheet';
import { settingsSummary } from '@/lib/work/plans/form';
import { CONFIRM_TIME_OPTIONS } from '@/lib/work/plans/labels';
import { confirmTimeLabel } from '@/lib/work/plans/rules';
import type { PlanForm } from '@/lib/work/plans/usePlanForm';

import { Unfold } from './Unfold';

/** Counts, prices and options; `foldable` puts them behind a line that sums them up. */
export function TermsSection({ form, foldable }: { form: PlanForm; foldable?: boolean }) {
  // Without `foldable` there is no control here to open the fields, so `detailsOpen` must already
  // be true in the form for them to appear.
  const { draft, detailsOpen, setDetailsOpen } = form;
  return (
    <>
      {foldable && (
        <Card padded>
          <Hint lines={0}>{settingsSummary(draft)}</Hint>
          <Unfold
            label={detailsOpen ? '收起详细设置' : '调整人数、课时、价格及其他设置'}
            open={detailsOpen}
            onChange={setDetailsOpen}
          />
        </Card>
      )}
      {detailsOpen && <Terms form={form} />}
    </>
  );
}

/**
 * Has no values of its own: it shows the draft and sends each edit to `change` as a single field.
 * What is local is just whether the confirm-time sheet is open.
 */
function Terms({ form: { draft, change, setting } }: { form: PlanForm }) {
  const [choosing, setChoosing] = useState(false);
  // Each helper takes the name of a draft field and returns the props for its input. Head counts
  // use `whole`; lesson counts and prices use `decimal`, which suits values such as 1.5 lessons.
  // The props are spread last, so they would win over a label or placeholder of the same name.
  const { whole, decimal } = inputsOf({ form: draft, change });
  // The switch that lets coaches manage the plan is withheld from someone working as a coach. The
  // closing hint differs by case: a saved plan keeps its own benefits, points and discounts, while
  // a new one follows its course. In the sheet, `onPick` only writes the draft; hiding it is left
  // to `onClose`.
  return (
    <Section title="人数、课时与价格">
      <FormCard>
        <SideBySide>
          <FormInput label="满班人数 *" placeholder="满班人数" {...whole('totalCount')} />
          <FormInput label="最小开课（人）" placeholder="最小开课人数" {...whole('minUseCount')} />
        </SideBySide>
        <SideBySide>
          <FormInput label="课时消耗 *（课时）" placeholder="每人消耗" {...decimal('consumeCount')} />
          <FormInput label="课时获得 *（课时）" placeholder="教练每节得到" {...decimal('coachCount')} />
        </SideBySide>
        <SideBySide>
          <FormInput label="价格 *（元）" placeholder="课程单价" {...decimal('price')} />
          <FormInput label="体验价格 *（元）" placeholder="体验价格" {...decimal('experiencePrice')} />
        </SideBySide>
        <PickRow
          label="确认时间"
          value={confirmTimeLabel(draft.confirmTime)}
          onPress={() => setChoosing(true)}
        />
        <SwitchRow
          label="是否隐藏"
          hint="隐藏后，用户端列表不显示此计划"
          value={draft.isHide}
          onChange={(isHide) => change({ isHide })}
        />
        <SwitchRow
          label="开启候补"
          value={draft.isAlternate}
          onChange={(isAlternate) => change({ isAlternate })}
        />
        {!setting.asCoach && (
          <SwitchRow
            label="允许教练管理本计划"
            value={draft.coachCanManage}
            onChange={(coachCanManage) => change({ coachCanManage })}
          />
        )}
        <Hint lines={0}>
          {setting.plan
            ? '会员权益、积分规则、折扣保持原设置；需要调整请在网页后台编辑。'
            : '会员权益、积分规则、折扣沿用课程设置；需要更细的配置请在网页后台编辑。'}
        </Hint>
      </FormCard>
      <ChipSheet
        visible={choosing}
        title="确认时间"
        tip="选「开课时」：不检查人数，到开课时间照常开课。选了提前的时间：到那个时间报名人数达到最小开课人数就确认开课，不够就自动取消并给已报名的学员退费。"
        options={CONFIRM_TIME_OPTIONS}
        value={draft.confirmTime}
        onPick={(confirmTime) => change({ confirmTime })}
        onClose={() => setChoosing(false)}
      />
    </Section>
  );
}
