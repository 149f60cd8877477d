import fs from 'node:fs';
import path from 'node:path';
import { pathToFileURL } from 'node:url';

import { Accounts } from './accounts.js';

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

const refuse = (code, message, data) => {
  throw new Refusal(code, message, data);
};

function* filesIn(folder) {
  for (const entry of fs.readdirSync(folder, { withFileTypes: true })) {
    const file = path.join(folder, entry.name);
    if (entry.isDirectory()) yield* filesIn(file);
    else if (entry.name.endsWith('.js')) yield file;
  }
}

const json = (value, headers) => ({
  status: 200,
  headers: { 'Content-Type': 'application/json', ...headers },
  body: JSON.stringify(value),
});

/** The services in the folder, by the name that their addresses end with. */
export class Calls {
  static async find(folder, house) {
    const calls = new Calls();
    calls.house = house;
    calls.services = new Map();
    for (const file of filesIn(folder)) {
      const name = path.relative(folder, file).replace(/\.js$/, '').split(path.sep).join('/');
      calls.services.set(name, await import(pathToFileURL(file)));
    }
    return calls;
  }

  /** A JSON-RPC 2.0 request to a service. */
  rpc(name, request, body) {
    const service = this.services.get(name);
    if (!service?.rpc) return { name, answer: () => ({ status: 404, body: `no service ${name}` }) };
    let asked;
    try {
      asked = JSON.parse(body);
    } catch {
      asked = null;
    }
    const { method, params = [], id = null } = asked ?? {};
    const answer = async () => {
      const call = await this.call(request);
      const reply = (outcome) => json({ jsonrpc: '2.0', id, ...outcome }, call.headers);
      try {
        if (typeof method !== 'string' || !Array.isArray(params)) refuse(-32600, 'Invalid Request');
        if (!Object.hasOwn(service.rpc, method)) refuse(-32601, `Method not found: ${method}`);
        return reply({ result: (await service.rpc[method](call, ...params)) ?? null });
      } catch (error) {
        return reply({ error: this.reason(error) });
      } finally {
        this.house.state.changed();
      }
    };
    return { name: `${name} ${method}`, answer };
  }

  /** A GET or POST of something below a service, such as "master/items.json". */
  rest(place, request, url, body) {
    const name = [...this.services.keys()]
      .filter((known) => `${place}/`.startsWith(`${known}/`))
      .sort((a, b) => b.length - a.length)[0];
    const action = `${request.method} ${place.slice((name ?? '').length + 1)}`.trim();
    const handlers = Object.entries(this.services.get(name)?.rest ?? {});
    const fits = (key) => key === action || (key.endsWith('*') && action.startsWith(key.slice(0, -1)));
    const handler = handlers.find(([key]) => fits(key));
    const answer = async () => {
      if (!handler) return { status: 404, body: `nothing at ${place}` };
      const call = await this.call(request);
      call.query = Object.fromEntries(url.searchParams);
      call.body = body;
      try {
        const result = await handler[1](call);
        if (!Buffer.isBuffer(result)) return json(result ?? null, call.headers);
        const headers = { 'Content-Type': 'application/octet-stream', ...call.headers };
        return { status: 200, headers, body: result };
      } catch (error) {
        return json({ jsonrpc: '2.0', error: this.reason(error) }, call.headers);
      } finally {
        this.house.state.changed();
      }
    };
    return { name: `${name ?? ''} ${action}`, answer };
  }

  hasPage(name) {
    return [...this.services.values()].some(({ pages }) => pages && Object.hasOwn(pages, name));
  }

  /** A page for the browser; what its form sends comes back to the same address. */
  page(name, place, request, url, body) {
    const { pages } = [...this.services.values()].find((one) => one.pages?.[name]);
    const answer = async () => {
      const call = await this.call(request);
      call.path = place;
      call.query = Object.fromEntries(url.searchParams);
      if (request.method === 'POST') call.form = Object.fromEntries(new URLSearchParams(`${body}`));
      const headers = { 'Content-Type': 'text/html; charset=utf-8', ...call.headers };
      try {
        return { status: 200, headers, body: pages[name](call) };
      } catch (error) {
        const { code, message } = this.reason(error);
        headers['Content-Type'] = 'text/plain; charset=utf-8';
        return { status: code >= 400 && code < 600 ? code : 500, headers, body: message };
      } finally {
        this.house.state.changed();
      }
    };
    return { name: `${name} ${place}`, answer };
  }

  /** What every call gets: who asks, when, and what the server remembers. */
  async call(request) {
    const now = await this.house.clock.now();
    const call = {
      now,
      token: /^OAuth (.+)$/.exec(request.headers.authorization ?? '')?.[1],
      state: this.house.state.data,
      rules: this.house.rules.data,
      origin: `http://${request.headers.host}`,
      request: request.headers,
      headers: { 'X-Tolmi-Date': String(now) },
      refuse,
    };
    call.accounts = new Accounts(call);
    // Only calls that ask for it need a login.
    Object.defineProperty(call, 'caller', { get: () => call.accounts.caller(call.token) });
    return call;
  }

  reason(error) {
    if (error instanceof Refusal) return error;
    console.error(error);
    return { code: -32603, message: 'Internal error' };
  }
}
