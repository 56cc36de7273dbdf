import { randomBytes } from 'node:crypto';

import { settings } from '../settings.ts';
import { MINUTE, now } from './clock.ts';

export interface TokenPair<Owner> {
  owner: Owner;
  accessToken: string;
  refreshToken: string;
  openedAt: number;
  accessExpiresAt: number;
  /** The refresh token that bought this pair. */
  boughtWith?: string;
}

const secret = () => randomBytes(24).toString('base64url');

/** The sessions of one kind of account. An access token runs out; a refresh token buys one new pair. */
class Sessions<Owner> {
  #pairs: TokenPair<Owner>[] = [];

  open(owner: Owner, boughtWith?: string): TokenPair<Owner> {
    const openedAt = now();
    const pair = {
      owner,
      accessToken: secret(),
      refreshToken: secret(),
      openedAt,
      accessExpiresAt: openedAt + settings.accessTokenLifeMs,
      boughtWith,
    };
    this.#pairs.push(pair);
    return pair;
  }

  ownerOf(accessToken: string): Owner | undefined {
    return this.#pairs.find((pair) => pair.accessToken === accessToken && pair.accessExpiresAt > now())
      ?.owner;
  }

  /** For a minute the same token buys the same pair again: the first reply may have been lost. */
  refresh(refreshToken: string): TokenPair<Owner> | undefined {
    const bought = this.#pairs.find(
      (pair) => pair.boughtWith === refreshToken && now() - pair.openedAt < MINUTE,
    );
    if (bought) return bought;
    const used = this.#pairs.find((pair) => pair.refreshToken === refreshToken);
    this.revoke((pair) => pair === used);
    return used && this.open(used.owner, refreshToken);
  }

  revoke(test: (pair: TokenPair<Owner>) => boolean): void {
    this.#pairs = this.#pairs.filter((pair) => !test(pair));
  }

  expireAccessTokens(): void {
    for (const pair of this.#pairs) pair.accessExpiresAt = 0;
  }
}

/** Owned by a member's id. */
export const memberSessions = new Sessions<number>();

export const staffSessions = new Sessions<{ memberId: number; staffId: number }>();
