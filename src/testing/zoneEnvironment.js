const ReactNativeEnvironment = require('@react-native/jest-preset/jest/react-native-env');

/** Runs a test file on a device in the zone of its `@timeZone`: a test's own `process.env` is only a copy. */
module.exports = class ZoneEnvironment extends ReactNativeEnvironment {
  constructor(config, context) {
    super(config, context);
    this.homeZone = process.env.TZ;
    process.env.TZ = context.docblockPragmas.timeZone;
  }

  async teardown() {
    process.env.TZ = this.homeZone;
    await super.teardown();
  }
};
