import { useWindowDimensions } from 'react-native';

/** How many lines a text may take that has so many at the system's normal font size. */
export const useLines = (lines: number) => Math.ceil(lines * useWindowDimensions().fontScale);
