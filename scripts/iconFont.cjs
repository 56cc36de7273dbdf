// Cuts the icon font, and its table of names, down to the icons that the source names.
const { globSync, mkdirSync, readFileSync, renameSync, writeFileSync } = require('node:fs');
const path = require('node:path');
const subsetFont = require('subset-font');

const ICONS = '@expo/vector-icons/build/vendor/react-native-vector-icons';
const WHOLE = { font: `${ICONS}/Fonts/Ionicons.ttf`, glyphs: `${ICONS}/glyphmaps/Ionicons.json` };

const ROOT = path.dirname(__dirname);
const CUT = {
  font: path.join(ROOT, 'assets/generated/icons.woff2'),
  glyphs: path.join(ROOT, 'assets/generated/glyphs.json'),
};

function quotedWords(file) {
  const source = readFileSync(path.join(ROOT, file), 'utf8');
  const words = source.match(/(?<=['"])[a-z0-9-]+(?=['"])/g) ?? [];
  // Tab bars put the name of an idle tab's icon together.
  return source.includes('}-outline`') ? words.flatMap((word) => [word, `${word}-outline`]) : words;
}

/** Every quoted word that is an icon's name. Some are meant otherwise, and cost 150 bytes each. */
function glyphsInUse() {
  const files = globSync('src/**/*.{ts,tsx}', { cwd: ROOT, exclude: ['**/*.test.*'] });
  const words = new Set(files.flatMap(quotedWords));
  return Object.fromEntries(Object.entries(require(WHOLE.glyphs)).filter(([name]) => words.has(name)));
}

// Builds run side by side, and none may read half a file.
function writeWhole(file, content) {
  mkdirSync(path.dirname(file), { recursive: true });
  writeFileSync(`${file}.${process.pid}`, content);
  renameSync(`${file}.${process.pid}`, file);
}

async function cutIconFont() {
  const glyphs = glyphsInUse();
  const whole = readFileSync(require.resolve(WHOLE.font));
  const characters = String.fromCodePoint(...Object.values(glyphs));
  writeWhole(CUT.font, await subsetFont(whole, characters, { targetFormat: 'woff2', noHinting: true }));
  writeWhole(CUT.glyphs, JSON.stringify(glyphs));
}

/** The cut file that stands in for a whole one. */
const cutFileFor = (moduleName) => ({ [WHOLE.font]: CUT.font, [WHOLE.glyphs]: CUT.glyphs })[moduleName];

module.exports = { cutIconFont, cutFileFor };
