import { Dimensions } from 'react-native';

const windowWidth = Dimensions.get('window').width;

/** The cover of venue and club rows, sized once for the window that the app started in. */
export const LIST_COVER_W = windowWidth >= 390 ? 148 : Math.max(112, Math.round(windowWidth * 0.34));
export const LIST_COVER_H = Math.round((LIST_COVER_W * 99) / 148);
