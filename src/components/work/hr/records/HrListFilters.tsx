/*
 * Puts a search field above a strip of status chips and keeps no state. onSubmit carries no text,
 * so the caller must use what it stored from onSearch; a chip reports its status directly, and the
 * leading one reports an empty string.
 */
import { ChipStrip, hrOptions, SearchField } from '@/components/work/kit';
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

export function HrListFilters({
  search,
  onSearch,
  onSubmit,
  status,
  onStatus,
  labels,
  placeholder,
}: HrListFiltersProps) {
  return (
    <>
      <SearchField
        accessibilityLabel="搜索记录"
        placeholder={placeholder}
        value={search}
        onChangeText={onSearch}
        onSearch={onSubmit}
      />
      <ChipStrip
        tone="dark"
        options={[{ value: '', label: '全部' }, ...hrOptions(labels)]}
        value={status}
        onChange={onStatus}
      />
    </>
  );
}
