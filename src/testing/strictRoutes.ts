// The app hides a link whose screen is missing, which would hide a mistyped address as well. Here that throws.
jest.mock('@/lib/navigation/routes', () => {
  const routes = jest.requireActual<typeof import('@/lib/navigation/routes')>('@/lib/navigation/routes');
  const { ROUTES_TO_COME } = require('./routesToCome');

  const hasRoute: typeof routes.hasRoute = (href) => {
    if (routes.hasRoute(href)) return true;
    if (routes.isAmong(ROUTES_TO_COME, href)) return false;
    throw new Error(`${JSON.stringify(href)} is neither a route nor in src/testing/routesToCome.ts`);
  };
  return { ...routes, hasRoute };
});
