import { router } from 'expo-router';
import { create } from 'zustand';

import { keyValueStore, storage } from '@/lib/device/storage';
import { onAskForMember, onSessionEnded } from '@/lib/http/client';
import { isLoginError } from '@/lib/http/refusal';
import {
  clearSession,
  getRefreshToken,
  getSessionNumber,
  getToken,
  loadSession,
  setSession,
} from '@/lib/http/tokens';
import { withTimeLimit } from '@/lib/http/timeLimit';
import { isRecord, record } from '@/lib/read/fields';
import { useWorkStore } from '@/lib/workSession/workStore';

import * as api from './api';
import { claimPendingInvite } from './invites';
import { normalizeLoginMethod, type ChangeDraft, type LoginMethod } from './passwordRules';
import { registerPushToken, unregisterPushToken } from './push';
import { forgetMemberBelongings, onSignOut } from './signOut';
import { parseNewerUser, parseUser, type ProfileChanges, type User } from './user';

const USER_KEY = 'auth_user';
const LAST_PHONE_KEY = 'auth_last_phone';
const LAST_METHOD_KEY = 'auth_last_method';
const CHAT_CACHE_PREFIX = 'chat:';
const FAREWELL_MS = 3000;

export interface LoginResult {
  isNewUser: boolean;
}

interface AuthStore {
  user: User | null;
  /** Until the stored session has been read, no `user` does not mean a guest. */
  hydrated: boolean;
  lastPhone: string;
  lastMethod: LoginMethod;
  isLoggedIn(): boolean;
  hydrate(): Promise<void>;
  sendSms(phone: string): Promise<void>;
  loginSms(phone: string, code: string): Promise<LoginResult>;
  loginPassword(phone: string, password: string): Promise<LoginResult>;
  loginOneTap(token: string): Promise<LoginResult>;
  sendResetSms(phone: string): Promise<void>;
  resetPassword(phone: string, code: string, newPassword: string): Promise<void>;
  fetchHasPassword(): Promise<boolean>;
  sendMyPasswordSms(): Promise<void>;
  changePassword(form: ChangeDraft): Promise<void>;
  /** Never fails; signs out when the backend no longer knows the session. */
  fetchUser(): Promise<void>;
  updateProfile(changes: ProfileChanges): Promise<void>;
  /** The login screen offers the last number again, unless its account is closed for good. */
  logout(options?: { forGood?: boolean }): Promise<void>;
}

const ignore = () => {};

/** A backend that hangs must not keep a member signed in on a phone that they are handing over. */
const briefly = (farewell: () => Promise<void>) => withTimeLimit(FAREWELL_MS, farewell).catch(ignore);

const exchangeWorkAccounts = (force = true) => void useWorkStore.getState().exchange({ force });

function presentToken(isNew = true) {
  exchangeWorkAccounts(isNew);
  void claimPendingInvite();
}

onSignOut(() => storage.removeByPrefix(CHAT_CACHE_PREFIX));

export const useAuthStore = create<AuthStore>((set, get) => {
  let saves = 0;

  const login = async (credentials: api.Credentials) =>
    finishLogin(await api.login(credentials), credentials);

  async function finishLogin(reply: api.Login, credentials: api.Credentials): Promise<LoginResult> {
    const { token, refreshToken, user, isNewUser } = reply;
    await makeRoomFor(user);
    try {
      await setSession(token, refreshToken);
      await keyValueStore.set(USER_KEY, JSON.stringify(user));
    } catch (cause) {
      // Left in memory, the tokens would sign the requests of someone who is shown as a guest.
      await forgetMember();
      throw new Error('无法保存登录状态，请检查设备存储后重试', { cause });
    }
    if (credentials.method === 'onetap') {
      set({ user });
    } else {
      const { phone, method } = credentials;
      await Promise.all([storage.setText(LAST_PHONE_KEY, phone), storage.setText(LAST_METHOD_KEY, method)]);
      set({ user, lastPhone: phone, lastMethod: method });
    }
    void registerPushToken({ prompt: true });
    presentToken();
    return { isNewUser };
  }

  async function makeRoomFor(next: User) {
    if (get().user) return get().logout();
    // If the session could not be read at the start, the last member's data are still here.
    const { userId } = record(await storage.getJson(USER_KEY));
    if (userId && userId !== next.userId) await forgetMember();
  }

  /** Takes a newer record of the member, unless the session that asked for it is over. */
  async function renewUser(session: number, record: object) {
    if (session !== getSessionNumber()) return;
    const user = parseNewerUser(record, get().user);
    set({ user });
    await storage.setJson(USER_KEY, user);
  }

  async function forgetMember() {
    const clearing = clearSession().catch(ignore);
    set({ user: null });
    await Promise.all([clearing, forgetMemberBelongings()]);
    // Removed last: if the app ends before this, the next start finds a member without tokens and clears the rest.
    if (!getToken()) await storage.remove(USER_KEY);
  }

  onSessionEnded(() => void forgetMember());

  return {
    user: null,
    hydrated: false,
    lastPhone: '',
    lastMethod: 'sms',
    isLoggedIn: () => get().user !== null,

    async hydrate() {
      const [session, stored, lastPhone, lastMethod] = await Promise.all([
        loadSession(),
        storage.getJson(USER_KEY),
        storage.getText(LAST_PHONE_KEY),
        storage.getText(LAST_METHOD_KEY),
      ]);
      if (stored && session && !getToken()) await forgetMember();
      set({
        user: getToken() && isRecord(stored) ? parseUser({ ...stored, id: stored.userId }) : null,
        lastPhone: lastPhone ?? '',
        lastMethod: normalizeLoginMethod(lastMethod),
        hydrated: true,
      });
      await useWorkStore.getState().hydrate().catch(ignore);
      const token = getToken();
      if (!token) return;
      void registerPushToken();
      // The profile goes first: it renews a token that ran out overnight, which the claim cannot.
      void get()
        .fetchUser()
        .then(() => presentToken(getToken() !== token));
    },

    sendSms: api.sendSms,
    loginSms: (phone, code) => login({ method: 'sms', phone, code }),
    loginPassword: (phone, password) => login({ method: 'password', phone, password }),
    loginOneTap: (token) => login({ method: 'onetap', token }),
    sendResetSms: api.sendResetSms,
    resetPassword: api.resetPassword,
    fetchHasPassword: api.fetchHasPassword,
    sendMyPasswordSms: api.sendMyPasswordSms,

    async changePassword(form) {
      await api.changePassword(form, getRefreshToken);
      // Staff accounts share the password, so their sessions have just ended.
      exchangeWorkAccounts();
    },

    async fetchUser() {
      const session = getSessionNumber();
      const savesBefore = saves;
      try {
        const profile = await api.getProfile();
        // A profile that was requested before a save lacks what was saved.
        if (profile && saves === savesBefore) await renewUser(session, profile);
      } catch (error) {
        if (isLoginError(error) && session === getSessionNumber()) await forgetMember();
      }
    },

    async updateProfile(changes) {
      const session = getSessionNumber();
      const saved = await api.saveProfile(changes);
      saves += 1;
      await renewUser(session, { ...get().user, ...saved, ...changes });
    },

    async logout({ forGood = false } = {}) {
      await briefly(unregisterPushToken);
      void useWorkStore.getState().clear({ revoke: true }).catch(ignore);
      await briefly(api.logout);
      await forgetMember();
      if (!forGood) return;
      set({ lastPhone: '', lastMethod: 'sms' });
      await Promise.all([LAST_PHONE_KEY, LAST_METHOD_KEY].map(storage.remove));
    },
  };
});

/** For actions of members only: true when one is signed in; a guest is shown the login screen. */
export function requireAuth(): boolean {
  const { hydrated, isLoggedIn } = useAuthStore.getState();
  if (isLoggedIn()) return true;
  if (hydrated) {
    router.push('/login');
  } else {
    const stopWaiting = useAuthStore.subscribe((state) => {
      if (!state.hydrated) return;
      stopWaiting();
      requireAuth();
    });
  }
  return false;
}

/** Who is signed in at this moment, for code outside a component. */
export const currentUserId = () => useAuthStore.getState().user?.userId;

onAskForMember(currentUserId);
