import { useWindowDimensions } from 'react-native';

// Sizes for texts, given for the normal font size. The system's font size may be larger.

/** How wide a column of texts has to be. */
export const useTextWidth = (width: number) => width * useWindowDimensions().fontScale;

/** Whether the letters are too large for two columns of texts. */
export const useOneColumn = () => useWindowDimensions().fontScale > 1.3;

/** How many lines a text may take. */
export const useLines = (lines: number) => Math.ceil(lines * useWindowDimensions().fontScale);
