const { dependOnAppConfig } = require('./scripts/cacheInputs.cjs');
const { directImports } = require('./scripts/directImports.cjs');

module.exports = (api) => {
  const isBrowser = api.caller((caller) => caller?.platform === 'web');
  const isDev = api.caller((caller) => caller?.isDev);
  const plugins = [isBrowser && dependOnAppConfig, isBrowser && !isDev && directImports];
  return { presets: ['babel-preset-expo'], plugins: plugins.filter(Boolean) };
};
