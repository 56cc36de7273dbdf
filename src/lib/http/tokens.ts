import { startAnew } from '@/lib/device/appRun';
import { secrets } from '@/lib/device/secrets';
import { inTurn } from '@/lib/load/inTurn';

interface TokenPair {
  token: string;
  refreshToken: string;
}

const TOKEN_KEY = 'auth_token';
const REFRESH_TOKEN_KEY = 'auth_refresh_token';
const NO_TOKENS: TokenPair = { token: '', refreshToken: '' };

let pair = NO_TOKENS;
let sessionNumber = 0;
let firstRead: Promise<boolean> | undefined;
const inStorage = inTurn();

export const getToken = () => pair.token;
export const getRefreshToken = () => pair.refreshToken;

/**
 * Changes with every sign-in and sign-out, but not with a renewal. Shows whether a late reply belongs to an earlier
 * session.
 */
export const getSessionNumber = () => sessionNumber;

async function readStoredPair() {
  const [token, refreshToken] = await Promise.all([secrets.get(TOKEN_KEY), secrets.get(REFRESH_TOKEN_KEY)]);
  if (sessionNumber === 0) pair = { token: token ?? '', refreshToken: refreshToken ?? '' };
}

/** The pair, once the stored one has been read. Null when it cannot be read: it may still be there next time. */
export async function loadSession(): Promise<TokenPair | null> {
  firstRead ??= inStorage(readStoredPair).then(
    () => true,
    () => false,
  );
  return (await firstRead) || pair.token ? pair : null;
}

/** Gives the running session a new pair. */
export function renewSession(token: string, refreshToken: string): Promise<void> {
  pair = { token, refreshToken };
  return inStorage(async () => {
    await Promise.all([secrets.set(TOKEN_KEY, token), secrets.set(REFRESH_TOKEN_KEY, refreshToken)]);
  });
}

export function setSession(token: string, refreshToken: string): Promise<void> {
  // Other tabs take a new token for a sign-in only if the old one was removed first.
  clearSession().catch(() => {});
  return renewSession(token, refreshToken);
}

export function clearSession(): Promise<void> {
  sessionNumber += 1;
  pair = NO_TOKENS;
  return inStorage(async () => {
    await Promise.all([secrets.remove(TOKEN_KEY), secrets.remove(REFRESH_TOKEN_KEY)]);
  });
}

/** The tabs of a browser share what is stored: one renews the session for all, and signs in or out for all. */
function follow(key: string, field: keyof TokenPair): void {
  secrets.watch(key, (value) => {
    if (value !== null && pair.token) {
      pair = { ...pair, [field]: value };
      return;
    }
    sessionNumber += 1;
    pair = NO_TOKENS;
    startAnew();
  });
}

follow(TOKEN_KEY, 'token');
follow(REFRESH_TOKEN_KEY, 'refreshToken');
