const { env } = process;

export const settings = {
  /** 0 takes any free port. */
  port: Number(env.PORT ?? 4000),
  /** The folder of the browser build that is served beside the APIs. */
  appDir: env.APP_DIR ?? 'dist',
  /** The stand-in sends no text messages: every code that it "sends" is this one. */
  smsCode: env.SMS_CODE ?? '123456',
  /** The password of the seeded people. The newcomer has none yet. */
  seedPassword: env.SEED_PASSWORD ?? 'Ralvo@2026',
  /** What the speech service and the model ask for. The app sends it unless it is given another. */
  serviceToken: env.SERVICE_TOKEN ?? '0'.repeat(48),
  /** Any number makes replies late and uneven, in a way of its own. */
  slowLine: Number(env.SLOW_LINE ?? 0),
  /** "first" loses the first answer to each change, "late" also lets it take three seconds more. */
  lostAnswers: env.LOST_ANSWERS ?? '',
  accessTokenLifeMs: Number(env.ACCESS_TOKEN_SECONDS ?? 7200) * 1000,
};
