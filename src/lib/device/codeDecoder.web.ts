import { prepareZXingModule } from 'barcode-detector';

const overrides = { locateFile: () => require('zxing-wasm/reader/zxing_reader.wasm') as string };

/** A browser without a reader of its own would otherwise fetch the decoder from an outside host. */
export const serveOwnDecoder = () => prepareZXingModule({ overrides });
