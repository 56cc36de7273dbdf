/*
 * Draws the two cards of the course form: the terms of the course, and what members see of it. As
 * with other form sections, the caller owns the form, and the fields send their edits up through
 * change. Local state is limited to whether the store sheet is open. Upload activity is reported
 * to the caller, who in turn says when a save is running.
 */
import { useState } from 'react';
import { Text } from 'react-native';

import { Chip, textStyles } from '@/components/ui';
import {
  FilterRow,
  Hint,
  ImageAttachments,
  pickedCountText,
  SwitchRow,
  useStadiumNames,
} from '@/components/work/kit';
import {
  FieldHint,
  FormCard,
  FormInput,
  inputsOf,
  Labeled,
  SideBySide,
  type Editing,
} from '@/components/work/kit/formFields';
import { FormOptionSheet, FormPickerField } from '@/components/work/kit/formPickers';
import { SIGNED_NUMBER } from '@/lib/device/keyboard';
import { COURSE_IMAGE_LIMIT, type CourseForm } from '@/lib/work/classes/courseForm';
import { COURSE_MINUTE_OPTIONS, COURSE_STATE, courseMinuteLabel } from '@/lib/work/classes/labels';
import { useInStorePortal } from '@/lib/work/classes/lookups';
import { labeled } from '@/lib/work/kit/options';
import { useWorkStore } from '@/lib/workSession/workStore';

import { ConfirmTimeField, MinutesField } from './MinutesField';

/**
 * The store field is drawn only outside the in-store portal; there the form's stadiumIds are left
 * as they are.
 */
export function CourseTerms({ form, change }: Editing<CourseForm>) {
  const inStore = useInStorePortal();
  const { bound, whole, decimal } = inputsOf({ form, change });
  // Chip props for one of the two course types. Pressing the selected chip sets the same value
  // again, so a choice can be switched but not cleared.
  const kind = (isPrivate: boolean) => ({
    selected: form.isPrivate === isPrivate,
    onPress: () => change({ isPrivate }),
  });
  // The same pattern for the status chips, which compare with the values in COURSE_STATE.
  const state = (status: number) => ({ selected: form.status === status, onPress: () => change({ status }) });

  // For the display order, keyboardType stands after the spread of bound because the later prop
  // wins; placed before it, a keyboard type coming from bound would replace the signed one.
  return (
    <FormCard>
      <FormInput label="课程名称 *" placeholder="请输入课程名称" maxLength={100} {...bound('name')} />
      <FormInput
        label="显示顺序"
        placeholder="请输入显示顺序（数字越大越靠前）"
        {...bound('sequence')}
        keyboardType={SIGNED_NUMBER}
      />
      {!inStore && <StoresField form={form} change={change} />}
      <SideBySide>
        <FormInput label="开课人数 *" placeholder="开课人数" unit="人" {...whole('courseCount')} />
        <FormInput label="最小开课" placeholder="最小开课人数" unit="人" {...whole('minUseCount')} />
      </SideBySide>
      <MinutesField
        label="开课时长 *"
        options={COURSE_MINUTE_OPTIONS}
        labelOf={courseMinuteLabel}
        value={form.courseMinute}
        onChange={(courseMinute) => change({ courseMinute })}
      />
      <Labeled label="开课类型 *">
        <FilterRow>
          <Chip size="sm" label="私教" {...kind(true)} />
          <Chip size="sm" label="团课" {...kind(false)} />
        </FilterRow>
      </Labeled>
      <ConfirmTimeField value={form.confirmTime} onChange={(confirmTime) => change({ confirmTime })} />
      <SideBySide>
        <FormInput label="课时消耗 *" placeholder="课时消耗" unit="课时" {...decimal('consumeCount')} />
        <FormInput label="教练获得 *" placeholder="教练课时" unit="课时" {...decimal('coachCount')} />
      </SideBySide>
      <SideBySide>
        <FormInput label="单次价格 *" placeholder="单次价格" unit="元" {...decimal('price')} />
        <FormInput label="体验价格 *" placeholder="体验价格" unit="元" {...decimal('experiencePrice')} />
      </SideBySide>
      <FormInput label="课程介绍" placeholder="请输入课程介绍" maxLength={4000} {...bound('content')} />
      <Labeled label="状态 *">
        <FilterRow>
          <Chip size="sm" label="启用" {...state(COURSE_STATE.normal)} />
          <Chip size="sm" label="停用" {...state(COURSE_STATE.stop)} />
        </FilterRow>
      </Labeled>
    </FormCard>
  );
}

/**
 * The field's text and the sheet's options come from different sources. Chosen stores are named
 * through storeNames, with "门店 5" as the fallback for an unnamed id 5, so a store that this person
 * cannot pick is still listed.
 */
function StoresField({ form: { stadiumIds }, change }: Editing<CourseForm>) {
  const [open, setOpen] = useState(false);
  const storeNames = useStadiumNames();
  const stadiums = useWorkStore((s) => s.stadiums);
  // Limits the stores on offer. With own [3, 5] and stadiums 3, 4 and 5, the sheet lists 3 and 5.
  // If it is undefined all stadiums are offered, while an empty array offers none.
  const own = useWorkStore((s) => s.access?.stadiumIds);
  return (
    <>
      <FormPickerField
        label="可用门店"
        value={stadiumIds.map((id) => storeNames.get(id) || `门店 ${id}`).join('、')}
        count={pickedCountText(stadiumIds.length, '家')}
        placeholder="请选择可用门店"
        onPress={() => setOpen(true)}
      />
      <FieldHint>只在勾选的门店展示和排课；不选则不在任何门店展示。</FieldHint>
      <FormOptionSheet
        multiple
        visible={open}
        title="可用门店"
        options={labeled(stadiums.filter(({ id }) => !own || own.includes(id)))}
        selected={stadiumIds}
        emptyText="暂无可选门店"
        onChange={(ids) => change({ stadiumIds: ids })}
        onClose={() => setOpen(false)}
      />
    </>
  );
}

interface CourseLooksProps extends Editing<CourseForm> {
  /**
   * Locks the image field during a save, so the pictures cannot change under it.
   */
  saving: boolean;
  /**
   * Passed on as the image field's onBusy, which lets the caller know about uploads in progress.
   */
  onUploading: (uploading: boolean) => void;
}

/** What members see of the course. */
export function CourseLooks({ form, change, saving, onUploading }: CourseLooksProps) {
  // When detailEditable is false a notice replaces the input, so nothing in this card can change
  // detailText and formatted details are not overwritten with plain text.
  return (
    <FormCard>
      <Text style={textStyles.detailMuted}>课程图片（最多 5 张，第一张作为课程封面）</Text>
      <ImageAttachments
        urls={form.images}
        max={COURSE_IMAGE_LIMIT}
        disabled={saving}
        onBusy={onUploading}
        onChange={(images) => change({ images })}
      />
      {form.detailEditable ? (
        <FormInput
          multiline
          numberOfLines={6}
          label="课程详情"
          placeholder="请输入课程详情"
          value={form.detailText}
          onChangeText={(detailText) => change({ detailText })}
        />
      ) : (
        <Labeled label="课程详情">
          <Hint lines={0}>
            这门课的详情是在网页后台排过版的图文，手机上改会把排版弄丢，所以这里不改，保存时保持原样。需要调整请到网页后台「课程管理」。
          </Hint>
        </Labeled>
      )}
      <SwitchRow
        label="是否隐藏"
        hint="隐藏后，用这门课排的教学计划默认不在用户端列表显示"
        value={form.isHide}
        onChange={(isHide) => change({ isHide })}
      />
      <SwitchRow
        label="开启候补"
        hint="这两项在建班级、排教学计划时默认带出"
        value={form.isAlternate}
        onChange={(isAlternate) => change({ isAlternate })}
      />
    </FormCard>
  );
}
