/*
 * Photographs an element and decodes the QR code in it. The PNG goes back into the page as base64,
 * where a canvas turns it into the pixels that `jsqr` reads. Without a code the result is
 * 'unreadable', not an error.
 */
import type { Locator } from '@playwright/test';
import jsqr from 'jsqr';

/** Reads the code off the screen, as a camera does. */
export async function scanQrCode(picture: Locator): Promise<string> {
  const photo = await picture.screenshot({ animations: 'disabled' });
  const { pixels, width, height } = await picture.page().evaluate(async (base64) => {
    const image = await createImageBitmap(await (await fetch(`data:image/png;base64,${base64}`)).blob());
    const canvas = new OffscreenCanvas(image.width, image.height).getContext('2d')!;
    canvas.drawImage(image, 0, 0);
    const { data } = canvas.getImageData(0, 0, image.width, image.height);
    return { pixels: data, width: image.width, height: image.height };
  }, photo.toString('base64'));
  return jsqr.default(Uint8ClampedArray.from(pixels), width, height)?.data ?? 'unreadable';
}
