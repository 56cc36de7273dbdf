import { spawn, spawnSync } from 'node:child_process';

export const toolEnv = { ...process.env, EXPO_NO_TELEMETRY: '1', EXPO_OFFLINE: '1' };

interface RunOptions {
  cwd?: string;
  env?: Record<string, string>;
  /** Shows the command's output only when it fails. */
  quiet?: boolean;
}

/** Runs a command line to its end, and throws when it fails. */
export function run(command: string, { cwd, env, quiet }: RunOptions = {}): void {
  const { status, stdout, stderr } = spawnSync(command, {
    shell: true,
    cwd,
    env: { ...toolEnv, ...env },
    stdio: quiet ? 'pipe' : 'inherit',
    encoding: 'utf8',
    maxBuffer: Infinity,
  });
  if (status === 0) return;
  if (quiet) console.error(stdout, stderr);
  throw new Error(`Failed: ${command}`);
}

/** Like `run`, but lets other work go on meanwhile. What a quiet command said is in the error. */
export function runBeside(command: string, { cwd, env, quiet }: RunOptions = {}): Promise<void> {
  const child = spawn(command, {
    shell: true,
    cwd,
    env: { ...toolEnv, ...env },
    stdio: quiet ? ['ignore', 'pipe', 'pipe'] : 'inherit',
  });
  const said: Buffer[] = [];
  for (const stream of [child.stdout, child.stderr]) stream?.on('data', (chunk) => said.push(chunk));
  return new Promise((resolve, reject) => {
    child.once('error', reject);
    child.once('close', (status) => {
      if (status === 0) resolve();
      else reject(new Error(`${Buffer.concat(said)}Failed: ${command}`));
    });
  });
}
