import { spawn } from 'node:child_process';
import { createServer, type AddressInfo } from 'node:net';
import { networkInterfaces } from 'node:os';
import { setTimeout as sleep } from 'node:timers/promises';

import { PEOPLE } from '../backend/core/cast.ts';
import { settings } from '../backend/settings.ts';
import { toolEnv } from './shell.ts';

/** The preferred port, or any free one when it is taken. */
function freePort(preferred: number): Promise<number> {
  return new Promise((resolve) => {
    const probe = createServer().once('error', () => resolve(freePort(0)));
    probe.listen(preferred, () => {
      const { port } = probe.address() as AddressInfo;
      probe.close(() => resolve(port));
    });
  });
}

/** What the servers say while they start. It is shown only if one of them fails. */
let startUpTalk: Buffer[] | null = [];

/**
 * Starts a server that ends with this script, and ends this script with it.
 * It gets no terminal, so it offers no keys and leaves the screen alone.
 */
function launch(args: string[], env: Record<string, string>) {
  const server = spawn(process.execPath, args, {
    env: { ...toolEnv, ...env },
    stdio: ['ignore', 'pipe', 'pipe'],
  });
  server.stdout.on('data', (chunk) => (startUpTalk ? startUpTalk.push(chunk) : process.stdout.write(chunk)));
  server.stderr.pipe(process.stderr);
  server.once('close', (code) => {
    process.stdout.write(Buffer.concat(startUpTalk ?? []));
    process.exit(code ?? 1);
  });
  process.once('exit', () => server.kill());
}

async function untilAnswering(url: string) {
  while (!(await fetch(url).catch(() => null))?.ok) await sleep(200);
}

async function untilQuiet() {
  for (let heard; heard !== startUpTalk?.length; await sleep(1000)) heard = startUpTalk?.length;
}

function welcome(appPort: number, backendPort: number): string {
  const lanAddress = Object.values(networkInterfaces())
    .flat()
    .find((address) => address?.family === 'IPv4' && !address.internal)?.address;
  const host = lanAddress ?? '<this machine>';
  const people = Object.values(PEOPLE).map(
    ({ phone, name, about }) => `  ${phone}  ${settings.smsCode}  ${name.padEnd(3, '　')}  ${about}`,
  );
  return `
Ralvo is running. Ctrl+C stops it.

  In a browser   http://localhost:${appPort}
  On a phone     in the same network: http://${host}:${appPort} in its browser,
                 or exp://${host}:${appPort} in Expo Go
  The world      http://localhost:${backendPort}/world (a customer pays, the clock moves, a route fails)

  Phone        Code    Who
${people.join('\n')}

  Ask for the code first, or use the password ${settings.seedPassword} (all but the member with nothing yet).
  Any other phone number signs up as a new member.
`;
}

for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) process.once(signal, () => process.exit(0));

// A signal that reaches only npm ends the shell between us, but never arrives here.
const parent = process.ppid;
setInterval(() => process.ppid !== parent && process.exit(0), 500);

const backendPort = await freePort(settings.port);
const appPort = await freePort(8081);

console.log('Starting the stand-in backend and the development server ...');
launch(['backend/main.ts'], { PORT: String(backendPort) });
launch(['node_modules/expo/bin/cli', 'start', '--port', String(appPort)], {
  EXPO_PUBLIC_STAND_IN_PORT: String(backendPort),
  // A shell may still have the platform's, from a build for production.
  EXPO_PUBLIC_API_BASE: '',
  // Otherwise it downloads a debugger's desktop shell at every start.
  EXPO_UNSTABLE_HEADLESS: '1',
});

await untilAnswering(`http://localhost:${backendPort}/healthz`);
await untilAnswering(`http://localhost:${appPort}/status`);
await untilQuiet();
startUpTalk = null;
console.log(welcome(appPort, backendPort));
