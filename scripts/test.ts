import { QUICK_STEPS, SLOW_STEPS, type Step } from './steps.ts';

function attempt<T>(work: () => T): { value: T } | null {
  try {
    return { value: work() };
  } catch (error) {
    console.error(error instanceof Error ? error.message : error);
    return null;
  }
}

/** A step without tests counts as one; a step that fails counts as a failure whatever its report says. */
function perform(step: Step) {
  console.log(`\n▶ ${step.title}`);
  const startedAt = Date.now();
  const ok = attempt(step.run) !== null;
  const { passed, failed } = (step.count && attempt(step.count)?.value) ?? { passed: Number(ok), failed: 0 };
  const seconds = Math.round((Date.now() - startedAt) / 1000);
  return { title: step.title, ok, seconds, passed, failed: ok ? failed : Math.max(1, failed) };
}

const steps = process.argv.includes('--quick') ? QUICK_STEPS : [...QUICK_STEPS, ...SLOW_STEPS];
const results = steps.map(perform);
const sum = (outcome: 'passed' | 'failed') => results.reduce((total, result) => total + result[outcome], 0);

console.log();
for (const { ok, title, seconds } of results) console.log(`${ok ? '✓' : '✗'} ${title} (${seconds} s)`);
console.log(`\n${sum('passed')} passed, ${sum('failed')} failed`);
process.exitCode = sum('failed') > 0 ? 1 : 0;
