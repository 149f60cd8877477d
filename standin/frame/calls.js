import fs from 'node:fs';
import path from 'node:path';
import { pathToFileURL } from 'node:url';

import { Accounts } from './accounts.js';
import { signatureOf } from './signature.js';

const MOST_ANSWERS = 200; // for each player: more than he gets while a call of his is silent

/** Thrown by a call that says no; the game gets the code, the message and the data. */
class Refusal extends Error {
  constructor(code, message, data) {
    super(message);
    this.code = code;
    this.data = data;
  }
  toJSON() {
    return { code: this.code, message: this.message, data: this.data };
  }
}

function refuse(code, message, data) {
  if (!Number.isInteger(code)) throw new TypeError(`"${message}" is refused with the code ${code}`);
  throw new Refusal(code, message, data);
}

function* filesIn(folder) {
  for (const entry of fs.readdirSync(folder, { withFileTypes: true })) {
    const file = path.join(folder, entry.name);
    if (entry.isDirectory()) yield* filesIn(file);
    else if (entry.name.endsWith('.js')) yield file;
  }
}

async function readService(file) {
  const { rpc = {}, rest = {}, pages = {}, isForDevelopment, isSecret } = await import(pathToFileURL(file));
  const methods = Object.entries(rpc).map(([key, play]) => ({ key, play, ...signatureOf(key) }));
  return { methods, rest, pages, isForDevelopment, isSecret };
}

function methodFor({ methods }, method, params) {
  if (typeof method !== 'string' || !Array.isArray(params)) refuse(-32600, 'Invalid Request');
  const named = methods.filter((one) => one.method === method);
  if (!named.length) refuse(-32601, `Method not found: ${method}`);
  const keys = named.map(({ key }) => key).join(' or ');
  return named.find(({ fits }) => fits(params)) ?? refuse(-32602, `Invalid params: ${keys}`);
}

const json = (value, headers) => ({
  status: 200,
  headers: { 'Content-Type': 'application/json', ...headers },
  body: JSON.stringify(value),
});

/** The services in the folder, by the name that their addresses end with. */
export class Calls {
  files = new Map();
  folders = new Map();

  constructor(folder, house) {
    this.house = house;
    for (const file of filesIn(folder)) {
      const name = path.relative(folder, file).replace(/\.js$/, '').split(path.sep).join('/');
      this.files.set(name, file);
    }
  }

  /** Services are read when one is first asked for, so that the server starts quickly. Those of a
   * folder come together: each may say what a player's record needs. */
  async service(name) {
    if (!this.files.has(name)) return undefined;
    const folder = path.posix.dirname(name);
    if (!this.folders.has(folder)) {
      const beside = [...this.files].filter(([one]) => path.posix.dirname(one) === folder);
      const read = beside.map(async ([one, file]) => [one, await readService(file)]);
      this.folders.set(folder, Promise.all(read).then((all) => new Map(all)));
    }
    return (await this.folders.get(folder)).get(name);
  }

  /** A JSON-RPC 2.0 request to a service. */
  async rpc(name, request, body) {
    const service = await this.service(name);
    if (!service?.methods.length) {
      return { name, answer: () => ({ status: 404, body: `no service ${name}` }) };
    }
    let asked;
    try {
      asked = JSON.parse(body);
    } catch {
      asked = null;
    }
    const { method, params = [], id = null } = asked ?? {};
    const reply = (outcome, call) => {
      return { ...json({ jsonrpc: '2.0', id, ...outcome }, call.headers), status: call.status };
    };
    const play = (call) => {
      return reply({ result: methodFor(service, method, params).play(call, ...params) ?? null }, call);
    };
    const answer = () => this.answer(service, request, play, (error, call) => reply({ error }, call));
    return { name: `${name} ${method}`, answer };
  }

  /** A GET or POST of something below a service, such as "master/items.json". */
  async rest(place, request, url, body) {
    const name = [...this.files.keys()]
      .filter((known) => `${place}/`.startsWith(`${known}/`))
      .sort((a, b) => b.length - a.length)[0];
    const service = await this.service(name);
    const action = `${request.method} ${place.slice((name ?? '').length + 1)}`.trim();
    const fits = (key) => key === action || (key.endsWith('*') && action.startsWith(key.slice(0, -1)));
    const [, handler] = Object.entries(service?.rest ?? {}).find(([key]) => fits(key)) ?? [];
    const play = (call) => {
      call.path = action.replace(/^\w+ ?/, '');
      call.query = Object.fromEntries(url.searchParams);
      call.body = body;
      const result = handler(call);
      if (!Buffer.isBuffer(result)) return json(result ?? null, call.headers);
      const headers = { 'Content-Type': 'application/octet-stream', ...call.headers };
      return { status: 200, headers, body: result };
    };
    const fail = (error, call) => json({ jsonrpc: '2.0', error }, call.headers);
    const answer = () => {
      if (!handler) return { status: 404, body: `nothing at ${place}` };
      return this.answer(service, request, play, fail);
    };
    return { name: `${name ?? ''} ${action}`, answer };
  }

  /** A page for the browser, if there is one; what its form sends comes back to the same address. */
  async page(name, place, request, url, body) {
    const services = await Promise.all([...this.files.keys()].map((one) => this.service(one)));
    const service = services.find(({ pages }) => Object.hasOwn(pages, name));
    if (!service) return undefined;
    const play = (call) => {
      call.path = place;
      call.query = Object.fromEntries(url.searchParams);
      if (request.method === 'POST') call.form = Object.fromEntries(new URLSearchParams(`${body}`));
      call.headers['Content-Type'] = 'text/html; charset=utf-8';
      return { status: 200, headers: call.headers, body: service.pages[name](call) };
    };
    const fail = ({ code, message }) => ({
      status: code >= 400 && code < 600 ? code : 500,
      headers: { 'Content-Type': 'text/plain; charset=utf-8' },
      body: message,
    });
    return { name: `${name} ${place}`, answer: () => this.answer(service, request, play, fail) };
  }

  /** Plays a call, all at once. One that is refused or breaks leaves the whole state as it was. */
  async answer(service, request, play, fail) {
    const { clock, state } = this.house;
    const call = this.call(request, await clock.now());
    try {
      if (service.isForDevelopment && !call.development) {
        refuse(403, '開発用のサーバーでのみ使えます。');
      }
      const reply = service.isSecret ? play(call) : this.once(call, () => play(call));
      state.commit();
      return reply;
    } catch (error) {
      state.rollBack();
      if (error instanceof Refusal) return fail(error, call);
      console.error(error);
      return fail({ code: -32603, message: 'Internal error' }, call);
    }
  }

  /** A game that had no answer sends the call again, with the same key. It's carried out once. */
  once(call, play) {
    const key = call.request['idempotency-key'];
    const isUnable = call.rules.versions?.doesCallsOnce === false; // for a test
    if (!key || !call.token || isUnable) return play();
    const person = call.caller.id;
    const answers = (call.state.answers ??= []);
    const his = answers.filter((one) => one.person === person);
    const known = his.find((one) => one.key === key);
    if (known) return { ...known.reply, headers: { ...known.reply.headers, ...call.headers }, isRepeated: true };
    const reply = play();
    answers.push({ key, person, reply });
    if (his.length >= MOST_ANSWERS) answers.splice(answers.indexOf(his[0]), 1);
    return reply;
  }

  /** What every call gets: who asks, when, and what the server remembers. */
  call(request, trueNow) {
    const { state, rules } = this.house;
    const development = rules.data.development === true;
    // Only cheats move the date, and no game without them is moved along.
    const now = trueNow + (development ? state.data.dateOffset ?? 0 : 0);
    const call = {
      now,
      token: /^OAuth (.+)$/.exec(request.headers.authorization ?? '')?.[1],
      state: state.data,
      rules: rules.data,
      development,
      origin: this.house.origin,
      request: request.headers,
      headers: { 'X-Tolmi-Date': String(now) },
      status: 200,
      refuse,
      keep: () => state.commit(),
      /** From now on the server's date runs on from there; without one, it is the true date again. */
      setDate(date = trueNow) {
        state.data.dateOffset = date - trueNow;
        call.headers['X-Tolmi-Date'] = String(date);
      },
    };
    call.accounts = new Accounts(call);
    // Only calls that ask for it need a login.
    Object.defineProperty(call, 'caller', { get: () => call.accounts.caller(call.token) });
    return call;
  }
}
