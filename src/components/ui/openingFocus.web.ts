import { createContext } from 'react';

import type { InputProps } from './TextField';

export const CameUpContext = createContext(true);

/** A browser can focus a field anywhere. */
export const useOpeningFocus = ({ ref, autoFocus }: InputProps): InputProps => ({ ref, autoFocus });
