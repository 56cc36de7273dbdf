import { spawn } from 'node:child_process';

export const toolEnv = { ...process.env, EXPO_NO_TELEMETRY: '1', EXPO_OFFLINE: '1' };

interface RunOptions {
  cwd?: string;
  env?: Record<string, string>;
  /** Holds the command's output back; it is in the error when the command fails. */
  quiet?: boolean;
}

/** Runs a command line to its end, and rejects when it fails. */
export function run(command: string, { cwd, env, quiet }: RunOptions = {}): Promise<void> {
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
