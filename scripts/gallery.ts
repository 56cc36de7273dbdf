import { run } from './shell.ts';

console.log("Building the kits' gallery into .cache/gallery ...");
run('expo export --platform web --output-dir .cache/gallery', {
  env: { APP_ROOT: 'gallery/app' },
  quiet: true,
});

if (process.argv.includes('--serve')) run('node backend/main.ts', { env: { APP_DIR: '.cache/gallery' } });
