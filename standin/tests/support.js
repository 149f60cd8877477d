import assert from 'node:assert/strict';
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import readline from 'node:readline';
import { fileURLToPath } from 'node:url';

export const program = fileURLToPath(new URL('../server.js', import.meta.url));

/** A server that ends with the test. Its date stands still until the test moves `now`. */
export async function startServer(test, ...options) {
  const process = spawn('node', [program, '--attached', '--ask-date', '--port', '0', ...options], {
    stdio: ['pipe', 'pipe', 'inherit'],
  });
  const ended = once(process, 'exit');
  const server = { now: Date.parse('2021-06-02T15:00:00+09:00') }; // a Wednesday without seasons
  const address = await new Promise((resolve) => {
    readline.createInterface({ input: process.stdout }).on('line', (line) => {
      if (line === 'date?') process.stdin.write(`${server.now}\n`);
      else resolve(line);
    });
  });
  const post = async (place, body, headers) => {
    const reply = await fetch(address + place, { method: 'POST', body: JSON.stringify(body), headers });
    return reply.json();
  };
  /** `name` is the service and the method. A refusal is thrown, with its code and its data. */
  const call = async (token, name, ...params) => {
    const [service, method] = name.split(' ');
    const headers = token ? { Authorization: `OAuth ${token}` } : {};
    const { result, error } = await post(`/_jsonrpc/${service}`, { method, params }, headers);
    if (error) throw Object.assign(new Error(`${name}: ${error.message}`), error);
    return result;
  };
  Object.assign(server, {
    address,
    pass: (minutes) => void (server.now += minutes * 60_000),
    rules: (rules) => post('/_control/rules', rules),
    call,
    /** Fetches what the game knows by that address. */
    fetch: (known) => fetch(known.replace('http://127.0.0.1', address)),
    /** Makes the calls of a new player, or of the one with that token, to the game's services. */
    async player(token) {
      token ??= (await call(null, 'account publishTokens', 'Tamvelo')).accessToken;
      const play = (name, ...params) => call(token, `tamvelo/${name}`, ...params);
      /** In development only. */
      play.add = (...items) => Promise.all(items.map((item) => {
        return play(typeof item[0] === 'string' ? 'debug addProperty' : 'debug addItem', ...item);
      }));
      play.self = () => play('userData getSelf');
      return Object.assign(play, { token, id: (await play.self()).id });
    },
    stop: () => (process.stdin.end(), ended),
  });
  test.after(server.stop);
  await server.rules({ luck: 0, tokenLifeSeconds: 1e9 });
  return server;
}

/** A job or an outing, at some time in the next 24 hours. */
export const isOpenToday = ({ durations }, now) => {
  return durations.some(({ start, end }) => start < now + 86_400_000 && now < end);
};

export const refused = (call, code) => assert.rejects(call, { code });
export const added = (changes, ...names) => names.map((name) => changes[name]?.[2] ?? 0);
/** Opens all that waits for him. The result is the change record. */
export async function openMail(player) {
  const keys = (await player('message getMessages', null, 50)).map(({ keyString }) => keyString);
  return (await player('message open3', keys, true))[0];
}
export const masterOf = async ({ address }, table) => {
  return (await fetch(`${address}/_rest/tamvelo/master/${table}/1`)).json();
};

/** What the game reports after a talk, packed. */
export function report({ tolmi = 0, points = -1, item, flags = [], personality }) {
  const values = [0, 0, 0, 0, 0, tolmi, 0, 0, 0, 0, 0, 0, 0, points, 0, 0];
  const pair = item ? [item, 1] : [];
  const sum = [...values, ...pair, ...flags].reduce((a, b) => a ^ b);
  const ints = (...all) => Buffer.from(Int32Array.from(all).buffer).swap32();
  const bytes = Buffer.concat([
    ints(17, ...values), Buffer.alloc(2), ints(pair.length / 2, ...pair, flags.length, ...flags, sum),
    ...(personality ? [Buffer.of(1), ints(personality)] : [Buffer.of(0)]),
  ]);
  return bytes.toString('base64').replace(/.{76}/g, '$&\n');
}
