const { directKitImports } = require('./scripts/directKitImports.cjs');

module.exports = (api) => {
  const isBrowserBuild = api.caller((caller) => caller?.platform === 'web' && !caller.isDev);
  return { presets: ['babel-preset-expo'], plugins: isBrowserBuild ? [directKitImports] : [] };
};
