import { useEffect, useRef } from 'react';
import { View, type ScrollViewInstance } from 'react-native';

import { Chip, ChipRow, spacing } from '@/components/ui';
import { hrOptions, SearchField } from '@/components/work/kit';
import type { Vocabulary } from '@/lib/work/hr/labels';

interface HrListFiltersProps {
  search: string;
  onSearch: (text: string) => void;
  onSubmit: () => void;
  status: string;
  onStatus: (status: string) => void;
  labels: Vocabulary;
  placeholder: string;
}

const scrollTo = (strip: ScrollViewInstance | null, chipStart: number, animated: boolean) =>
  strip?.scrollTo({ x: Math.max(0, chipStart - spacing.md), animated });

export function HrListFilters({
  search,
  onSearch,
  onSubmit,
  status,
  onStatus,
  labels,
  placeholder,
}: HrListFiltersProps) {
  const strip = useRef<ScrollViewInstance>(null);
  const starts = useRef(new Map<string, number>());

  useEffect(() => {
    const start = starts.current.get(status);
    if (start !== undefined) scrollTo(strip.current, start, true);
  }, [status]);

  function place(value: string, start: number) {
    if (value === status && !starts.current.has(value)) scrollTo(strip.current, start, false);
    starts.current.set(value, start);
  }

  return (
    <>
      <SearchField
        accessibilityLabel="搜索记录"
        placeholder={placeholder}
        value={search}
        onChangeText={onSearch}
        onSearch={onSubmit}
      />
      <ChipRow ref={strip}>
        {[{ value: '', label: '全部' }, ...hrOptions(labels)].map(({ value, label }) => (
          <View key={value} onLayout={({ nativeEvent }) => place(value, nativeEvent.layout.x)}>
            <Chip
              size="sm"
              tone="dark"
              label={label}
              selected={value === status}
              onPress={() => onStatus(value)}
            />
          </View>
        ))}
      </ChipRow>
    </>
  );
}
