import { cpSync, mkdirSync, mkdtempSync, readFileSync, rmSync, symlinkSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';

import { findBrowser } from '../e2e/support/browser.ts';
import { run } from './shell.ts';

export interface Step {
  title: string;
  /** Throws when the step fails. */
  run(): void;
  /** For a step that runs tests: how many passed and failed, from its runner's report. */
  count?(): { passed: number; failed: number };
}

const REPORTS = path.resolve('.cache/reports');
rmSync(REPORTS, { recursive: true, force: true });
mkdirSync(REPORTS, { recursive: true });

const reportFile = (name: string) => path.join(REPORTS, name);
const readReport = (name: string) => readFileSync(reportFile(name), 'utf8');

const jestStep = (title: string, config: string): Step => ({
  title,
  run: () => run(`jest --config ${config} --json --outputFile "${reportFile(`${config}.json`)}"`),
  count() {
    const report = JSON.parse(readReport(`${config}.json`));
    return { passed: report.numPassedTests, failed: report.numFailedTests };
  },
});

function prebuildInScratchFolder() {
  const scratch = mkdtempSync(path.join(tmpdir(), 'ralvo-prebuild-'));
  try {
    for (const entry of ['package.json', 'app.config.ts', 'assets']) {
      cpSync(entry, path.join(scratch, entry), { recursive: true });
    }
    symlinkSync(path.resolve('node_modules'), path.join(scratch, 'node_modules'), 'junction');
    run('expo prebuild --platform android --no-install', { cwd: scratch, quiet: true });
  } finally {
    rmSync(scratch, { recursive: true, force: true });
  }
}

function ensureBrowser() {
  if (findBrowser()) return;
  if (process.platform !== 'linux' || process.getuid?.() !== 0) {
    throw new Error(
      'Install Chromium or Chrome (Debian: apt-get install chromium fonts-noto-cjk), or set CHROME_PATH.',
    );
  }
  console.log('Installing Chromium and Chinese fonts ...');
  run('apt-get update && apt-get install -y chromium fonts-noto-cjk', {
    env: { DEBIAN_FRONTEND: 'noninteractive' },
    quiet: true,
  });
}

export const QUICK_STEPS: Step[] = [
  { title: 'Lint', run: () => run('oxlint --deny-warnings && prettier --check --log-level warn .') },
  { title: 'Types', run: () => run('tsc --noEmit && tsc --project tsconfig.node.json') },
  jestStep('Unit tests of the app', 'jest.config.js'),
  {
    title: 'Unit tests of the backend',
    run: () =>
      run(
        'node --test --test-reporter=spec --test-reporter-destination=stdout ' +
          `--test-reporter=tap --test-reporter-destination="${reportFile('backend.tap')}" "backend/**/*.test.ts"`,
      ),
    count() {
      const total = (name: string) =>
        Number(new RegExp(`^# ${name} (\\d+)$`, 'm').exec(readReport('backend.tap'))?.[1]);
      return { passed: total('pass'), failed: total('fail') };
    },
  },
];

export const SLOW_STEPS: Step[] = [
  { title: 'Browser build', run: () => run('node scripts/build.ts') },
  { title: 'Kit gallery build', run: () => run('npm run build:gallery', { quiet: true }) },
  {
    title: 'Android bundle (Hermes)',
    run: () => run('expo export --platform android --output-dir .cache/android', { quiet: true }),
  },
  jestStep('Every screen, drawn with the Android files', 'jest.screens.config.js'),
  { title: 'Android project (prebuild)', run: prebuildInScratchFolder },
  {
    title: 'Walks in a browser, and the bytes of the first screen',
    run() {
      ensureBrowser();
      run('playwright test --config e2e --reporter list,json', {
        env: { PLAYWRIGHT_JSON_OUTPUT_FILE: reportFile('walks.json') },
      });
    },
    count() {
      const { stats } = JSON.parse(readReport('walks.json'));
      return { passed: stats.expected + stats.flaky, failed: stats.unexpected };
    },
  },
];
