const { mkdirSync, readFileSync, renameSync, writeFileSync } = require('node:fs');
const path = require('node:path');
const subsetFont = require('subset-font');

const { ICONS } = require('../src/lib/theme/icons.ts');

const WHOLE = '@expo/vector-icons/build/vendor/react-native-vector-icons/Fonts/Ionicons.ttf';
const CUT = path.join(__dirname, '../assets/generated/icons.woff2');

/** Cuts the icon font down to the icons of the app. */
async function cutIconFont() {
  const characters = String.fromCodePoint(...Object.values(ICONS));
  const font = await subsetFont(readFileSync(require.resolve(WHOLE)), characters, {
    targetFormat: 'woff2',
    noHinting: true,
  });
  // Builds run side by side, and none may read half a file.
  mkdirSync(path.dirname(CUT), { recursive: true });
  writeFileSync(`${CUT}.${process.pid}`, font);
  renameSync(`${CUT}.${process.pid}`, CUT);
}

module.exports = { WHOLE, CUT, cutIconFont };
