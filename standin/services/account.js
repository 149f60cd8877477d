import { randomBytes } from 'node:crypto';

const authUrl = (origin, provider, authToken) => `${origin}/auth/${provider}?authToken=${authToken}`;

/** Its answers hold tokens, so none is kept for a call that comes again. */
export const isSecret = true;

export const rpc = {
  'publishTokens(text?)'({ accounts, state }) {
    const prepared = state.waitingLogin;
    delete state.waitingLogin;
    return prepared ? accounts.renew(prepared) : accounts.open();
  },
  'refreshAppTokens(text)': ({ accounts }, refreshToken) => accounts.refresh(refreshToken),
  'getAppTokens(text)': ({ accounts }, authToken) => accounts.renew(authToken),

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
