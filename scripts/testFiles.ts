import { globSync } from 'node:fs';

/** A subject has one name in every folder; `work/cards` and `cards` are two subjects. */
const placesOf = (subject: string) => ({
  unit: `src/{lib,components}/${subject}/**/*.test.{ts,tsx}`,
  backend: `backend/{,platform/,services/}${subject}/**/*.test.ts`,
  screens: `e2e/${subject}/**/screens.ts`,
  walks: `e2e/${subject}/**/*.walk.ts`,
});

type Kind = keyof ReturnType<typeof placesOf>;
type TestFiles = Record<Kind, string[]>;

export const hasTests = (subject: string) => globSync(Object.values(placesOf(subject))).length > 0;

export function testFilesOf(subjects: string[]): TestFiles {
  const find = (kind: Kind) => globSync(subjects.map((subject) => placesOf(subject)[kind]));
  return {
    // Always included: this one asks for an example of each new route, whichever subject it belongs to.
    unit: [...find('unit'), 'src/testing/routes.test.ts'],
    backend: find('backend'),
    screens: find('screens'),
    walks: find('walks'),
  };
}
