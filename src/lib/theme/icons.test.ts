import whole from '@expo/vector-icons/build/vendor/react-native-vector-icons/glyphmaps/Ionicons.json';

import { ICONS } from './icons';

test('every icon is listed with its character in the font', () => {
  expect(whole).toMatchObject(ICONS);
});
