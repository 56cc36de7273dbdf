import qrcode from 'qrcode-generator';

/** The encoder takes one byte from each character. */
const utf8Bytes = (value: string) =>
  encodeURIComponent(value).replace(/%(..)/g, (_, hex: string) => String.fromCharCode(parseInt(hex, 16)));

/** The rows of a QR code at level M, dark modules true. Null for an empty text, and for one that fits no symbol. */
export function qrMatrix(value: string): boolean[][] | null {
  if (!value) return null;
  try {
    const symbol = qrcode(0, 'M');
    symbol.addData(utf8Bytes(value));
    symbol.make();
    const side = { length: symbol.getModuleCount() };
    return Array.from(side, (_, row) => Array.from(side, (__, column) => symbol.isDark(row, column)));
  } catch {
    return null;
  }
}
