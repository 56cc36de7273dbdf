// The bundler's cache is shared by every build and checkout on a machine. It knows a file's text, the routes'
// root and the environment variables that were compiled in. Whatever else goes into a compiled file is
// therefore declared as such a variable: one result is kept for each of its values, and nothing is ever cleared.
const { createHash } = require('node:crypto');
const { readFileSync } = require('node:fs');

const { addCacheVary } = require('babel-preset-expo/build/cache-vary');

const variable = (name) => `RALVO_INPUT_${name}`;

/** For the bundler's configuration, before its workers start. */
function declareInput(name, value) {
  process.env[variable(name)] = JSON.stringify(value);
}

/** For a Babel plugin: the value of an input, to which the file in hand is tied from now on. */
function dependOn(pass, name) {
  addCacheVary(pass, { scheme: 'env', name: variable(name) });
  return JSON.parse(process.env[variable(name)] ?? 'null');
}

function declareAppConfig(projectRoot) {
  declareInput('APP_CONFIG', require('expo/config').getConfig(projectRoot).exp);
}

/** A Babel plugin: a browser gets app.config.ts written into one file of expo-constants. */
const dependOnAppConfig = () => ({
  pre({ code }) {
    if (code.includes('process.env.APP_MANIFEST')) dependOn(this, 'APP_CONFIG');
  },
});

const PLUGINS = [
  './cacheInputs.cjs',
  './directImports.cjs',
  'babel-plugin-react-compiler/package.json',
  'babel-preset-expo/package.json',
];

/** Changes with the Babel plugins themselves, which may alter any file. */
const pluginsVersion = () =>
  PLUGINS.reduce((hash, file) => hash.update(readFileSync(require.resolve(file))), createHash('sha1')).digest(
    'hex',
  );

module.exports = { declareAppConfig, declareInput, dependOn, dependOnAppConfig, pluginsVersion };
