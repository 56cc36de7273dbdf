import { run } from './shell.ts';

console.log('Building the browser app into dist/ ...');
// Settings are compiled into the bundler's cache: without --clear a build could keep those of the last one.
run('expo export --platform web --clear', { quiet: true });
