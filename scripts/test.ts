import { parseArgs } from 'node:util';

import { toolEnv } from './shell.ts';
import { lanesForAll, lanesForSubjects, type Lane, type Step } from './steps.ts';
import { hasTests } from './testFiles.ts';

// A shell may still have the platform's, from a build for production. No test may reach that.
Object.assign(toolEnv, { EXPO_PUBLIC_API_BASE: '' });

interface Result {
  step: Step;
  ok: boolean;
  seconds: number;
  passed: number;
  failed: number;
}

const line = ({ ok, step, seconds }: Result) => `${ok ? '✓' : '✗'} ${step.title} (${seconds} s)`;

function countOf(step: Step) {
  try {
    return step.count?.();
  } catch {
    return undefined; // The runner never came to write its report.
  }
}

/** A step without tests counts as one; a step that fails counts as a failure whatever its report says. */
async function perform(step: Step, earlier: Result[]): Promise<Result> {
  console.log(`▶ ${step.title}`);
  const startedAt = Date.now();
  let ok = true;
  try {
    const lacking = earlier.find((result) => !result.ok && step.needs?.includes(result.step));
    if (lacking) throw new Error(`Not run, since it needs: ${lacking.step.title}`);
    await step.run();
  } catch (error) {
    console.error(`\n✗ ${step.title}\n${error instanceof Error ? error.message : error}\n`);
    ok = false;
  }
  const { passed, failed } = countOf(step) ?? { passed: Number(ok), failed: 0 };
  const seconds = Math.round((Date.now() - startedAt) / 1000);
  return { step, ok, seconds, passed, failed: ok ? failed : Math.max(1, failed) };
}

async function performLane(lane: Lane): Promise<Result[]> {
  const results: Result[] = [];
  for (const step of lane) results.push(await perform(step, results));
  return results;
}

const { values, positionals: subjects } = parseArgs({
  options: { quick: { type: 'boolean', default: false } },
  allowPositionals: true,
});

const unknown = subjects.filter((subject) => !hasTests(subject));
if (unknown.length > 0) {
  console.error(
    `No tests for ${unknown.join(', ')}. A subject is named like its folders: mall, work/home, ...`,
  );
  process.exit(1);
}

const lanes = subjects.length > 0 ? lanesForSubjects(subjects, values.quick) : lanesForAll(values.quick);
const results = (await Promise.all(lanes.map(performLane))).flat();
const sum = (outcome: 'passed' | 'failed') => results.reduce((total, result) => total + result[outcome], 0);

console.log(`\n${results.map(line).join('\n')}`);
console.log(`\n${sum('passed')} passed, ${sum('failed')} failed`);
process.exitCode = sum('failed') > 0 ? 1 : 0;
