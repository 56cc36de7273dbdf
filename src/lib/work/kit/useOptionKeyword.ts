import { useState } from 'react';

/** A search keyword that starts anew whenever `trigger` changes, as a rule a sheet's open flag. */
export function useOptionKeyword(trigger: unknown, initial = ''): [string, (keyword: string) => void] {
  const [keyword, setKeyword] = useState(initial);
  const [seen, setSeen] = useState(trigger);
  if (!Object.is(seen, trigger)) {
    setSeen(trigger);
    setKeyword(initial);
  }
  return [keyword, setKeyword];
}
