// The fields of the play form that choose from something loaded.
import { useState } from 'react';

import { Button, Chip, Loading, PickList, Sheet, TextAction, TextField } from '@/components/ui';
import { FilterRow, Hint, PickRow } from '@/components/work/kit';
import {
  applyPlayType,
  locksCourts,
  playTypeLine,
  playTypesFor,
  togglePlaySpace,
  typePlaySpaceName,
  type PlayCourt,
  type PlayForm,
} from '@/lib/work/plays/form';
import type { PlayType } from '@/lib/work/plays/types';

/**
 * A list as its loader left it. An empty `error` means that nothing failed, so empty `rows` mean
 * "none exist" only when `loading` is false and `error` is empty.
 */
export interface Loaded<Row> {
  rows: readonly Row[];
  loading: boolean;
  error: string;
}

/**
 * The form belongs to the caller. `onChange` gets a whole new form, never a patch, and the fields
 * keep only whether their list is open.
 */
interface FieldProps {
  form: PlayForm;
  onChange: (form: PlayForm) => void;
  onRetry: () => void;
}

const NO_TYPES = '本门店还没有约球类型。类型是必选的，请先在网页后台「约球设置」里添加类型，再回来添加约球。';

export function TypeField({
  form,
  types,
  saving,
  onChange,
  onRetry,
}: FieldProps & { types: Loaded<PlayType>; saving: boolean }) {
  const [open, setOpen] = useState(false);
  // Only the types that `playTypesFor` allows for the store are offered, but the chosen one is
  // looked up among all loaded rows. A type that is no longer offered here therefore still shows
  // its name.
  const usable = playTypesFor(types.rows, form.stadiumId);
  const chosen = types.rows.find(({ id }) => id === form.typeId);
  // Keeps a list that is loading or has failed from being read as complete. With `typeId` 7 and no
  // rows yet, the field shows the loading text; only after a clean load without type 7 does it say
  // that the type was discontinued.
  const isSettled = !types.loading && !types.error;
  const unnamed = isSettled && form.typeId ? '原类型已停用，请重新选择' : '请选择类型';

  // An id that is null or not among the offered types leaves the form as it is. A match goes
  // through `applyPlayType`, which sets more than the id.
  function pick(typeId: number | null) {
    const type = usable.find(({ id }) => id === typeId);
    if (type) onChange(applyPlayType(form, type));
  }

  return (
    <>
      <PickRow
        card
        required
        label="类型"
        value={chosen?.name}
        placeholder={types.loading ? '正在加载约球类型…' : unnamed}
        disabled={types.loading || saving || usable.length === 0}
        onPress={() => setOpen(true)}
      />
      {!!types.error && (
        <Button
          variant="outline"
          size="sm"
          title={`约球类型加载失败：${types.error}，点击重试`}
          onPress={onRetry}
        />
      )}
      {isSettled && usable.length === 0 ? (
        <Hint lines={0}>{NO_TYPES}</Hint>
      ) : (
        !chosen && <Hint>选择类型后自动带出名称、人数、价格、确认时间和候补设置</Hint>
      )}
      <PickList
        visible={open}
        title="选择约球类型"
        options={usable.map((type) => ({ value: type.id, label: type.name, sub: playTypeLine(type) }))}
        value={form.typeId}
        searchable
        searchPlaceholder="搜索约球类型"
        matches={({ label }, keyword) => label.includes(keyword)}
        noMatchText="没有匹配的类型"
        onPick={pick}
        onClose={() => setOpen(false)}
      />
    </>
  );
}

/**
 * The place can be typed or ticked, and both ways pass the loaded courts to a helper that returns
 * the new form. The sheet holds no draft: each tick changes the form at once, so the button in its
 * footer merely closes it.
 */
export function PlaceField({ form, courts, onChange, onRetry }: FieldProps & { courts: Loaded<PlayCourt> }) {
  const [open, setOpen] = useState(false);
  const close = () => setOpen(false);
  // Used twice, under the field and inside the sheet, so a failed load can be repeated from
  // either. Without an error it is `false` and draws nothing.
  const retry = !!courts.error && (
    <Button variant="outline" size="sm" title={`场地加载失败：${courts.error}，点击重试`} onPress={onRetry} />
  );

  return (
    <>
      <TextField
        label={locksCourts(form) ? '开设地点 *' : '开设地点'}
        placeholder="输入开设地点"
        value={form.spaceName}
        onChangeText={(text) => onChange(typePlaySpaceName(form, text, courts.rows))}
        right={<TextAction label="选择" accessibilityLabel="选择场地" onPress={() => setOpen(true)} />}
      />
      {retry}
      {locksCourts(form) && <Hint>当前锁场方式需要从场地里选（可多选），手输的地点不会锁场。</Hint>}
      <Sheet
        visible={open}
        title="选择开设场地"
        onClose={close}
        footer={<Button fullWidth title="完成" onPress={close} />}
      >
        {courts.loading && <Loading />}
        {retry}
        {!courts.loading && !courts.error && courts.rows.length === 0 && (
          <Hint>{form.stadiumId ? '本门店暂无场地' : '请先选择门店'}</Hint>
        )}
        <FilterRow>
          {courts.rows.map(({ id, name }) => (
            <Chip
              key={id}
              checkbox
              label={name}
              selected={form.spaceIds.includes(id)}
              onPress={() => onChange(togglePlaySpace(form, id, courts.rows))}
            />
          ))}
        </FilterRow>
      </Sheet>
    </>
  );
}
