import { run } from './shell.ts';

console.log("Building the kits' gallery into .cache/gallery ...");
await run('expo export --platform web --output-dir .cache/gallery', {
  env: { RALVO_ROUTES: 'gallery/app' },
  quiet: true,
});

if (process.argv.includes('--serve')) {
  await run('node backend/main.ts', { env: { APP_DIR: '.cache/gallery', GALLERY: '1' } });
}
