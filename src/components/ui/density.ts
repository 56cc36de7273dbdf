import { createContext, use } from 'react';

type Density = 'normal' | 'compact';

/** The workbench sets "compact" for everything inside it. */
export const DensityContext = createContext<Density>('normal');

export const useCompact = () => use(DensityContext) === 'compact';
