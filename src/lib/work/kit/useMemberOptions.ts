import { useState } from 'react';

import { errorText } from '@/lib/load/errorText';
import { useLoad } from '@/lib/load/useLoad';

import type { LabeledOption, NamedOption } from './options';

type Loader = () => Promise<readonly NamedOption[] | null | undefined>;

interface Outcome {
  options: LabeledOption<number>[];
  error: string;
}

async function loadOptions(loader: Loader): Promise<Outcome> {
  try {
    const named = (await loader()) ?? [];
    return { options: named.map(({ id, name }) => ({ value: id, label: name || `编号 ${id}` })), error: '' };
  } catch (error) {
    return { options: [], error: errorText(error, '选项加载失败，请返回后重试') };
  }
}

/**
 * Loads a sheet's choices each time `enabled` turns on. They are kept while it is off, since the form still shows the
 * name of the choice.
 */
export function useMemberOptions(enabled: boolean, loader: Loader): Outcome & { loading: boolean } {
  const [{ options, error }, keep] = useState<Outcome>({ options: [], error: '' });
  const { loading } = useLoad(() => loadOptions(loader), [], { enabled, onLoaded: keep });
  return { options, loading, error: loading ? '' : error };
}
