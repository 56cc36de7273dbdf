import { launchImageLibraryAsync } from 'expo-image-picker';

import { pickMedia } from './pickMedia';

jest.mock('expo-image-picker', () => ({ launchImageLibraryAsync: jest.fn() }));
jest.mock('expo-file-system', () => ({
  File: class {
    exists = true;
    size = 2_000_000;
    type: string;
    constructor(uri: string) {
      this.type = uri.replace(/.*\./, 'image/');
    }
  },
}));

test.each([
  ['image/heic', 'IMG_1.HEIC', 'file:///cache/a.jpeg', 'image/jpeg', 'IMG_1.jpeg'],
  ['image/webp', '截图', 'file:///cache/a.webp', 'image/jpeg', '截图.jpeg'],
  ['image/png', 'v1.2.png', 'file:///cache/a.png', 'image/png', 'v1.2.png'],
])('a photo of the type %s is what the phone has made of it', async (type, name, uri, mimeType, fileName) => {
  const original = { width: 4000, height: 3000, mimeType: type, fileName: name, fileSize: 6_000_000 };
  jest
    .mocked(launchImageLibraryAsync)
    .mockResolvedValueOnce({ canceled: false, assets: [{ ...original, uri }] });
  expect(await pickMedia()).toEqual([
    expect.objectContaining({ uri, mimeType, fileName, fileSize: 2_000_000 }),
  ]);
});
