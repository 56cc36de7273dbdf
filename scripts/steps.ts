import { mkdirSync, mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { availableParallelism, totalmem } from 'node:os';
import path from 'node:path';

import { findBrowser } from '../e2e/testing/browser.ts';
import { checkAndroidProject } from './androidProject.ts';
import { run } from './shell.ts';
import { testFilesOf } from './testFiles.ts';

export interface Step {
  title: string;
  /** Rejects when the step fails. */
  run(): Promise<void>;
  /** For a step that runs tests: how many passed and failed, from its runner's report. */
  count?(): { passed: number; failed: number };
  /** Steps before it in its lane, without which there is no point in running it. */
  needs?: Step[];
}

/** Steps that run one after the other, beside those of the other lanes. */
export type Lane = Step[];

/** What a test runner takes on: these files or, without any, all that it finds. */
interface Share {
  workers: number;
  files?: string[];
}

mkdirSync('.cache', { recursive: true });
const REPORTS = path.resolve(mkdtempSync('.cache/reports-'));
process.once('exit', () => rmSync(REPORTS, { recursive: true, force: true }));

const reportFile = (name: string) => path.join(REPORTS, name);
const readReport = (name: string) => readFileSync(reportFile(name), 'utf8');
const quoted = (files: string[]) => files.map((file) => `"${file.replaceAll('\\', '/')}"`).join(' ');

const command = (title: string, line: string, env?: Record<string, string>): Step => ({
  title,
  run: () => run(line, { quiet: true, env }),
});

const lint = command(
  'Lint',
  'oxlint --deny-warnings && prettier --check --cache --cache-location .cache/prettier --log-level warn .',
);
const types = command('Types', 'tsc --noEmit && tsc --project tsconfig.node.json');
const browserBuild = (appDir: string) => command('Browser build', `node scripts/build.ts ${appDir}`);
const androidBundle = command(
  'Android bundle (Hermes)',
  'expo export --platform android --output-dir .cache/android',
);
const androidProject: Step = { title: 'Android project (prebuild)', run: checkAndroidProject };

const jestStep = (title: string, config: string, { workers, files }: Share): Step => ({
  ...command(
    title,
    `jest --config ${config} --maxWorkers ${workers} --json --outputFile "${reportFile(`${config}.json`)}"` +
      (files ? ` --runTestsByPath ${quoted(files)}` : ''),
  ),
  count() {
    const report = JSON.parse(readReport(`${config}.json`));
    return { passed: report.numPassedTests, failed: report.numFailedTests };
  },
});

const unitTests = (share: Share) => jestStep('Unit tests of the app', 'jest.config.js', share);
const everyScreen = (share: Share) =>
  jestStep('Every screen, drawn with the Android files', 'jest.screens.config.js', share);

const backendTests = ({ workers, files = ['{backend,scripts}/**/*.test.ts'] }: Share): Step => ({
  ...command(
    'Unit tests of the backend and the build',
    `node --test --test-concurrency=${workers} ` +
      `--test-reporter=./scripts/backendReport.ts --test-reporter-destination=stdout ` +
      `--test-reporter=tap --test-reporter-destination="${reportFile('backend.tap')}" ${quoted(files)}`,
    // Every file loads the whole backend.
    { NODE_COMPILE_CACHE: '.cache/backend' },
  ),
  count() {
    const total = (name: string) =>
      Number(new RegExp(`^# ${name} (\\d+)$`, 'm').exec(readReport('backend.tap'))?.[1]);
    return { passed: total('pass'), failed: total('fail') };
  },
});

async function ensureBrowser() {
  if (findBrowser()) return;
  const packages = 'chromium chromium-headless-shell fonts-noto-cjk fonts-noto-color-emoji';
  if (process.platform !== 'linux' || process.getuid?.() !== 0) {
    throw new Error(`Install Chromium or Chrome (Debian: apt-get install ${packages}), or set CHROME_PATH.`);
  }
  console.log('Installing Chromium, with fonts for Chinese and emoji ...');
  await run(`apt-get update && apt-get install -y ${packages}`, {
    env: { DEBIAN_FRONTEND: 'noninteractive' },
    quiet: true,
  });
}

/** The build, then the walks through it. Only the walks show their progress: they take longest. */
function browserLane(appDir: string, { workers, files }: Share): Lane {
  const build = browserBuild(appDir);
  const walks: Step = {
    title: 'Walks in a browser',
    needs: [build],
    async run() {
      await ensureBrowser();
      await run(
        `playwright test --config e2e --workers ${workers} --reporter list,json ` +
          `--output test-results/${path.basename(appDir)} ${quoted(files ?? [])}`,
        { env: { APP_DIR: appDir, PLAYWRIGHT_JSON_OUTPUT_FILE: reportFile('walks.json') } },
      );
    },
    count() {
      const { stats } = JSON.parse(readReport('walks.json'));
      return { passed: stats.expected + stats.flaky, failed: stats.unexpected };
    },
  };
  return [build, walks];
}

const WORKER_BYTES = 2 * 2 ** 30;
const memory = Math.min(totalmem(), process.constrainedMemory() || Infinity);
const capacity = Math.min(availableParallelism(), memory / WORKER_BYTES);

/** This part of the workers that the machine's processors and memory can carry. */
const part = (fraction: number): Share => ({ workers: Math.max(1, Math.floor(capacity * fraction)) });

export function lanesForAll(quick: boolean): Lane[] {
  if (quick) return [[lint, types, backendTests(part(1 / 4))], [unitTests(part(3 / 4))]];
  return [
    [lint, types, backendTests(part(1 / 8)), androidProject, androidBundle],
    [unitTests(part(3 / 8)), everyScreen(part(3 / 8))],
    browserLane('dist', part(1 / 2)),
  ];
}

/** With few workers and a build of its own, so that other work on the machine goes on undisturbed. */
export function lanesForSubjects(subjects: string[], quick: boolean): Lane[] {
  const { unit, backend, screens, walks } = testFilesOf(subjects);
  const over = (files: string[], steps: (share: Share) => Step | Lane) =>
    files.length > 0 ? [steps({ workers: 2, files })].flat() : [];

  const checks = [lint, types, ...over(backend, backendTests)];
  if (quick) return [checks, over(unit, unitTests)];
  const appDir = `.cache/builds/${subjects.join('+').replaceAll('/', '-')}`;
  return [
    [...checks, ...over(unit, unitTests), ...over(screens, everyScreen)],
    over(walks, (share) => browserLane(appDir, share)),
  ];
}
