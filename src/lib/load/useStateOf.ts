import { useState, type Dispatch, type SetStateAction } from 'react';

/** `useState` that returns to `initial` whenever `owner` changes. */
export function useStateOf<T>(owner: unknown, initial: T): [T, Dispatch<SetStateAction<T>>] {
  const [value, setValue] = useState(initial);
  const [seen, setSeen] = useState(owner);
  if (!Object.is(seen, owner)) {
    setSeen(owner);
    setValue(initial);
  }
  return [value, setValue];
}
