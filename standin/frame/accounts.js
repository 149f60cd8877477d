import { randomBytes, scryptSync, timingSafeEqual } from 'node:crypto';

const secret = () => randomBytes(16).toString('hex');

export const CODES = {
  unauthorized: 401,
  invalidRefreshToken: 1100,
  invalidAccessToken: 1101,
  expiredAccessToken: 1102,
};

/** Who has an account here, and which device may use it. A device is known by its auth token; what
 * it needs for each call, the access token, is good for a while only. */
export class Accounts {
  constructor({ state, rules, now, refuse }) {
    Object.assign(this, { now, refuse, life: rules.tokenLifeSeconds * 1000 });
    this.people = state.people ??= {};
    this.devices = state.devices ??= {};
    this.passwords = state.passwords ??= {};
  }

  open() {
    const id = `p${Object.keys(this.people).length + 1001}`;
    this.people[id] = {
      id,
      displayName: '',
      email: '',
      twitterId: '',
      mixiId: '',
      facebookId: '',
      appleJwtSub: '',
      regist: false,
      test: false,
      enableClientLogout: false,
      socialImages: {},
    };
    const authToken = secret();
    this.devices[authToken] = { person: id };
    return this.renew(authToken);
  }

  renew(authToken) {
    const device = this.device(authToken);
    device.accessToken = secret();
    device.refreshToken = secret();
    device.expires = this.now + this.life;
    return {
      authToken,
      accessToken: device.accessToken,
      refreshToken: device.refreshToken,
      authorizedProviders: [],
    };
  }

  refresh(refreshToken) {
    const found = Object.entries(this.devices).find(([, one]) => one.refreshToken === refreshToken);
    if (!found) this.refuse(CODES.invalidRefreshToken, 'ログインし直してください。');
    const { authToken, ...rest } = this.renew(found[0]);
    return rest;
  }

  device(authToken) {
    const known = Object.hasOwn(this.devices, String(authToken));
    if (!known) this.refuse(CODES.unauthorized, 'ログインし直してください。');
    return this.devices[authToken];
  }

  /** The person behind the access token of a call. */
  caller(accessToken) {
    const device = Object.values(this.devices).find(
      (one) => accessToken && one.accessToken === accessToken,
    );
    if (!device) this.refuse(CODES.invalidAccessToken, 'ログインし直してください。');
    if (device.expires <= this.now) {
      this.refuse(CODES.expiredAccessToken, 'ログインの期限が切れました。');
    }
    const person = this.people[device.person];
    if (!person) this.refuse(-32603, 'Internal error', `No entity: Person(${device.person})`);
    return person;
  }

  setPassword(person, password) {
    const salt = secret();
    this.passwords[person.id] = { salt, hash: scryptSync(password, salt, 32).toString('hex') };
  }

  /** Gives the device's account an address and a password. No mail is sent: they hold at once. */
  register(authToken, email, password) {
    if (!email || !password) this.refuse(400, '入力が足りません。');
    if (this.owner('email', email)) {
      this.refuse(400, 'そのメールアドレスは使われています。');
    }
    const person = this.link(authToken, 'email', email);
    this.setPassword(person, password);
    return person;
  }

  /** From now on the device plays for the one with that address and password. */
  signIn(authToken, email, password) {
    const device = this.device(authToken);
    const person = email && this.owner('email', email);
    const known = person && this.passwords[person.id];
    const fits =
      known &&
      timingSafeEqual(
        scryptSync(String(password), known.salt, 32),
        Buffer.from(known.hash, 'hex'),
      );
    if (!fits) this.refuse(CODES.unauthorized, 'メールアドレスかパスワードが違います。');
    device.person = person.id;
  }

  /** The one who has linked that account elsewhere. */
  owner(field, value) {
    return Object.values(this.people).find((one) => one[field] === value);
  }

  /** Whether such a link would leave a guest behind, to whom nothing leads back. */
  losesGuest(authToken, field, value) {
    const person = this.people[this.device(authToken).person];
    const owner = this.owner(field, value);
    return Boolean(owner) && owner !== person && !person.enableClientLogout;
  }

  /** Links the device's account to one elsewhere. When that is linked already, the device plays for
   * the one whom it belongs to. */
  link(authToken, field, value) {
    const device = this.device(authToken);
    const owner = this.owner(field, value);
    if (owner) device.person = owner.id;
    const person = this.people[device.person];
    person[field] = value;
    person.enableClientLogout = true;
    return person;
  }
}
