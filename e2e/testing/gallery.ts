import { existsSync } from 'node:fs';
import path from 'node:path';

import { Backend } from './Backend.ts';
import { test as appTest } from './test.ts';

const BUILD = '.cache/gallery';

/** Walks through the kits' gallery: the backend serves its build in place of the app. */
export const test = appTest.extend({
  async backend({ browserName: _ }, run) {
    if (!existsSync(path.resolve(import.meta.dirname, '../..', BUILD))) {
      throw new Error('The gallery is not built: npm run build:gallery');
    }
    const backend = await Backend.start({ APP_DIR: BUILD, GALLERY: '1' });
    await run(backend);
    backend.stop();
  },
});
