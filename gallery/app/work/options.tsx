import { useState } from 'react';

import {
  CheckSquare,
  ChipOptionGroup,
  FilterRow,
  hrOptions,
  MemberOptionSheet,
  OptionSearch,
  OptionSheet,
  PickedCount,
  PickRow,
} from '@/components/work/kit';

import { announce, Section, Specimen } from '../../Section';

const CHANNELS = ['到店咨询', '老会员推荐', '地推', '公众号'].map((name, id) => ({ id, name }));
const TAGS = hrOptions({ new: '新客', family: '亲子', renewal: '待续费', sleeping: '沉睡会员' });

export default function Options() {
  const [keyword, setKeyword] = useState('');
  return (
    <Section title="选项">
      <Specimen name="OptionSearch, CheckSquare, PickedCount" onCard>
        <OptionSearch value={keyword} onChangeText={setKeyword} />
        <FilterRow>
          <CheckSquare checked />
          <CheckSquare checked={false} />
          <CheckSquare checked disabled />
          <PickedCount count={3} unit="人" />
          <PickedCount active count={1200} />
        </FilterRow>
      </Specimen>
      <Specimen name="ChipOptionGroup" onCard>
        <ChipOptionGroup options={CHANNELS} selected={[1]} onPress={announce('渠道')} />
        <ChipOptionGroup disabled options={CHANNELS} selected={[1]} onPress={announce('渠道')} />
        <ChipOptionGroup options={[]} selected={[]} onPress={announce('渠道')} />
      </Specimen>
      <Specimen name="OptionSheet" onCard>
        <Channel label="来源渠道" options={CHANNELS} />
        <Channel label="加载中" options={[]} loading />
        <Channel label="没有选项" options={[]} />
      </Specimen>
      <Tags />
    </Section>
  );
}

function Channel({ label, ...list }: { label: string; options: typeof CHANNELS; loading?: boolean }) {
  const [open, setOpen] = useState(false);
  const [ids, setIds] = useState<number[]>([]);
  return (
    <>
      <PickRow
        label={label}
        value={CHANNELS.find(({ id }) => id === ids[0])?.name}
        onPress={() => setOpen(true)}
      />
      <OptionSheet
        {...list}
        visible={open}
        title={label}
        value={ids}
        onChange={setIds}
        onClose={() => setOpen(false)}
      />
    </>
  );
}

function Tags() {
  const [open, setOpen] = useState(false);
  const [values, setValues] = useState(['family']);
  const names = TAGS.filter(({ value }) => values.includes(value)).map(({ label }) => label);
  return (
    <Specimen name="MemberOptionSheet multiple">
      <PickRow card label="标签" value={names.join('、')} onPress={() => setOpen(true)} />
      <MemberOptionSheet
        multiple
        visible={open}
        title="选择标签"
        options={TAGS}
        values={values}
        onConfirm={setValues}
        onClose={() => setOpen(false)}
      />
    </Specimen>
  );
}
