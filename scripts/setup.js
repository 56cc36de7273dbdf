// Installs what is missing. Plain JavaScript: this is the one script that runs on the machine's own Node,
// before the Node 24 among our packages is there to run the others.
import { spawnSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import { existsSync, readFileSync, writeFileSync } from 'node:fs';

const STAMP = 'node_modules/.installed-from';
const wanted = createHash('sha256').update(readFileSync('package-lock.json')).digest('hex');

if (!existsSync(STAMP) || readFileSync(STAMP, 'utf8') !== wanted) {
  console.log('Installing packages, about a minute the first time ...');
  const { npm_node_execpath: node, npm_execpath: npm } = process.env;
  const { status } = spawnSync(node, [npm, 'ci', '--include=dev', '--loglevel=error'], { stdio: 'inherit' });
  if (status !== 0) process.exit(1);
  writeFileSync(STAMP, wanted);
}
