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
let firstRead: Promise<void> | undefined;
const inStorage = inTurn();

export const getToken = () => pair.token;
export const getRefreshToken = () => pair.refreshToken;

/** Changes with every sign-in and sign-out, not with a refresh: how late replies tell that they are late. */
export const getSessionNumber = () => sessionNumber;

async function readStoredPair() {
  const [token, refreshToken] = await Promise.all([secrets.get(TOKEN_KEY), secrets.get(REFRESH_TOKEN_KEY)]);
  if (sessionNumber === 0) pair = { token: token ?? '', refreshToken: refreshToken ?? '' };
}

/** The pair, once the stored one has been read. Storage that cannot be read holds no session. */
export async function loadSession(): Promise<TokenPair> {
  await (firstRead ??= inStorage(readStoredPair).catch(() => {}));
  return pair;
}

/** Gives the running session a new pair. */
export function renewSession(token: string, refreshToken: string): Promise<void> {
  pair = { token, refreshToken };
  return inStorage(async () => {
    await Promise.all([secrets.set(TOKEN_KEY, token), secrets.set(REFRESH_TOKEN_KEY, refreshToken)]);
  });
}

export function setSession(token: string, refreshToken: string): Promise<void> {
  sessionNumber += 1;
  return renewSession(token, refreshToken);
}

export function clearSession(): Promise<void> {
  sessionNumber += 1;
  pair = NO_TOKENS;
  return inStorage(async () => {
    await Promise.all([secrets.remove(TOKEN_KEY), secrets.remove(REFRESH_TOKEN_KEY)]);
  });
}
