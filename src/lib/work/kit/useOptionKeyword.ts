import { useState } from 'react';

/** A search keyword that is emptied whenever `trigger` changes, as a rule a sheet's open flag. */
export function useOptionKeyword(trigger: unknown): [string, (keyword: string) => void] {
  const [keyword, setKeyword] = useState('');
  const [seen, setSeen] = useState(trigger);
  if (!Object.is(seen, trigger)) {
    setSeen(trigger);
    setKeyword('');
  }
  return [keyword, setKeyword];
}
