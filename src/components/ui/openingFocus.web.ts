import { createContext } from 'react';

import type { InputProps } from './TextField';

export const CameUpContext = createContext(true);

/** A browser focuses a field wherever it stands. */
export const useOpeningFocus = ({ ref, autoFocus }: InputProps): InputProps => ({ ref, autoFocus });
