import { randomBytes } from 'node:crypto';

const authUrl = (origin, provider, authToken) => `${origin}/auth/${provider}?authToken=${authToken}`;

/** Its answers hold tokens, so none is kept for a call that comes again. */
export const isSecret = true;

/** The login of an account that waits for the next game. */
function takeWaiting(state) {
  const login = state.waitingLogin;
  delete state.waitingLogin;
  return login;
}

export const rpc = {
  'publishTokens(text?)'({ accounts, state }) {
    const prepared = takeWaiting(state);
    return prepared ? accounts.renew(prepared) : accounts.open();
  },
  'refreshAppTokens(text)'({ accounts, state }, refreshToken) {
    const tokens = accounts.refresh(refreshToken);
    takeWaiting(state); // the device has one that is still good
    return tokens;
  },
  'getAppTokens(text)'({ accounts, state }, authToken) {
    const isKnown = Object.hasOwn(accounts.devices, authToken); // else another copy of the game had it
    return accounts.renew((!isKnown && takeWaiting(state)) || authToken);
  },

  'listAuthProviders(text)'({ accounts, rules, origin }, authToken) {
    const person = accounts.people[accounts.device(authToken).person];
    return Object.keys(rules.providers).map((name) => ({
      name,
      url: authUrl(origin, name, authToken),
      authorized: Boolean(person?.[rules.linkIds[name]]),
      forgotUrl: `${origin}/web/forgot/${name}`,
    }));
  },
  'getAuthUrl(text, key)'({ accounts, rules, origin, refuse }, authToken, provider) {
    accounts.device(authToken);
    if (!rules.providers[provider]) refuse(10000, 'そのようなログイン方法はありません。');
    return authUrl(origin, provider, authToken);
  },
  'sendAuthMail(text, text, text, text)'({ accounts }, authToken, displayName, email, password) {
    accounts.register(authToken, email, password).displayName = displayName;
  },

  'signInWithApple(text, text?, flag)'({ accounts, refuse }, authToken, idToken, register) {
    const known = Object.values(accounts.people).some((one) => one.appleJwtSub === idToken);
    if (!idToken || (!register && !known)) refuse(401, 'このApple IDは登録されていません。');
    accounts.link(authToken, 'appleJwtSub', idToken);
  },
  'loginWithMailPasswordCredentials(text, text?, text?)'({ accounts }, authToken, email, password) {
    accounts.signIn(authToken, email, password);
  },

  'disconnect(key)'({ caller, rules, refuse }, provider) {
    const field = rules.linkIds[provider];
    if (!field) refuse(10000, 'そのようなログイン方法はありません。');
    caller[field] = '';
    // Without any of them left he could never sign in again.
    caller.enableClientLogout = Object.values(rules.linkIds).some((name) => caller[name]);
  },

  publishOnetimeLoginUrl({ caller, state, origin }) {
    const key = randomBytes(16).toString('hex');
    (state.onetimeLogins ??= {})[key] = caller.id;
    return `${origin}/login/${key}`;
  },
};
