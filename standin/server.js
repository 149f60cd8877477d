// A small game server for this machine alone, so that the game runs anywhere. README.md says how to
// add calls and content, and how to make it misbehave.
import { spawn } from 'node:child_process';
import { randomBytes, timingSafeEqual } from 'node:crypto';
import fs from 'node:fs';
import http from 'node:http';
import net from 'node:net';
import path from 'node:path';
import { fileURLToPath } from 'node:url';
import { parseArgs } from 'node:util';

import { Calls } from './frame/calls.js';
import { Clock } from './frame/clock.js';
import { Content } from './frame/content.js';
import { Rules } from './frame/rules.js';
import { State } from './frame/state.js';
import { Trouble } from './frame/trouble.js';
import { paperOf } from './game/papers.js';
import { gallery } from './game/gallery.js';
import { lastLogin } from './game/players.js';

// By this address a game knows its server, whichever port and key that has.
const GAMES_NAME = 'http://127.0.0.1';
// Every user of this machine reaches the port. The game is told this, and all that there is lies behind it.
const KEY = randomBytes(16).toString('hex');
const MOST_BYTES = 32 << 20;
const MOST_STRANGERS = 100;
const NOTHING = { status: 404, body: 'There is nothing here.' };

const folder = path.dirname(fileURLToPath(import.meta.url));
const { values: options, positionals: command } = parseArgs({
  allowPositionals: true, // the game, which then plays here; the server ends with it
  options: {
    port: { type: 'string', default: '0' }, // 0 picks a free one
    state: { type: 'string' }, // without it, nothing is kept
    earlier: { type: 'string' }, // a state file whose game moves to the other
    fresh: { type: 'boolean', default: false }, // forget what the state file holds
    content: { type: 'string', default: path.join(folder, 'content') },
    attached: { type: 'boolean', default: false }, // end when the standard input closes
    player: { type: 'string' }, // on a new state, the first game plays as this one of data/players
    'ask-date': { type: 'boolean', default: false }, // the starter says what time it is
    development: { type: 'boolean', default: false }, // cheats are answered
  },
});

const state = new State(options.state, options.fresh);
const clock = new Clock(options['ask-date']);
const rules = new Rules(path.join(folder, 'data/platform.json'));
rules.change({ development: options.development });
const trouble = new Trouble(options['ask-date']);
const content = new Content(options.content, paperOf);
const calls = new Calls(path.join(folder, 'services'), { state, clock, rules, origin: GAMES_NAME });

/** Prepared players are no part of the game's calls: no trouble reaches them. */
async function controlPlayers(what, given) {
  await calls.service('tamvelo/userData'); // and with it all that says what a player has
  const { players } = await import('./game/prepared.js');
  const call = calls.call({ headers: {} }, await clock.now());
  try {
    const answer = JSON.stringify(players[what](call, given));
    state.commit();
    return answer;
  } catch (error) {
    state.rollBack();
    throw error;
  }
}

/** The game's login had another name, but it learns who played last. A prepared player's game doesn't, so his
 * account waits for it. */
async function moveIn(earlier) {
  if (!earlier.data.people) return;
  const { mtimeMs } = fs.statSync(earlier.file);
  if (!state.data.people) {
    // Nothing is written before the account waits, or a game cut off here would be without its player.
    state.data = JSON.parse(earlier.committed.replace(/http:\/\/127\.0\.0\.1:\d+/g, GAMES_NAME));
    state.data.movedIn = mtimeMs;
    if (options.player) await controlPlayers('readmit');
    state.commit();
    state.save();
  } else if (state.data.movedIn !== mtimeMs) {
    return console.error(`${earlier.file} holds another game. It moves in when ${options.state} is gone.`);
  }
  // When the server was cut off here, or the disk was full, the next start does it.
  if (!state.isStuck) [earlier.file, earlier.besides].forEach((file) => fs.rmSync(file, { force: true }));
}
if (options.earlier) await moveIn(new State(options.earlier));
if (options.player && !state.data.people) {
  await controlPlayers('prepare', { name: options.player, onNextDevice: true });
}

async function bodyOf(request) {
  const parts = [];
  let size = 0;
  for await (const part of request) {
    size += part.length;
    if (size > MOST_BYTES) throw new Error('the body is too long');
    parts.push(part);
  }
  return Buffer.concat(parts);
}

/** What is asked for: a name by which trouble can be made for it, and how to answer it. */
async function find(request, url, body) {
  const [, area, ...rest] = url.pathname.split('/');
  const place = rest.join('/');
  if (area === '_jsonrpc') return calls.rpc(place, request, body);
  if (area === '_rest') return calls.rest(place, request, url, body);
  if (area === 'cdn' || area === 'bucket') {
    return { name: url.pathname, answer: () => content.file(place) };
  }
  if (area === 'profileImage') {
    const chosen = state.data.people?.[rest[0]]?.profileImage?.split('/cdn/')[1];
    const own = `profile/${rest[0]}.png`; // the neighbours have one
    const picture = chosen ?? (content.has(own) ? own : 'profile/player.png');
    return { name: url.pathname, answer: () => content.file(picture) };
  }
  const page = await calls.page(area, place, request, url, body);
  return page ?? { name: url.pathname, answer: () => NOTHING };
}

/** Any page in the browser can send requests to this machine, but not under our name. */
function isForeign({ host, origin }) {
  if (!/^(127\.0\.0\.1|localhost)(:\d+)?$/.test(host ?? '')) return true;
  return origin !== undefined && origin !== `http://${host}`;
}

/** What an address asks for behind the key, or nothing. */
function placeBehindKey(address) {
  const [, key, ...rest] = address.split('/');
  const given = Buffer.from(key ?? '');
  return given.length === KEY.length && timingSafeEqual(given, Buffer.from(KEY)) ? `/${rest.join('/')}` : undefined;
}

async function serve(request, response) {
  if (isForeign(request.headers)) {
    return response.writeHead(403, { Connection: 'close' }).end('This server is not for you.');
  }
  const place = placeBehindKey(request.url);
  if (!place) return response.writeHead(404).end(NOTHING.body); // a browser also asks for "/favicon.ico"
  const url = new URL(GAMES_NAME + place);
  const body = await bodyOf(request);
  if (url.pathname === '/_control/rules') {
    rules.change(JSON.parse(body));
    return response.writeHead(200, { Connection: 'close' }).end('{}');
  }
  if (url.pathname.startsWith('/_control/players/')) {
    const answer = await controlPlayers(path.basename(url.pathname), JSON.parse(body));
    return response.writeHead(200, { Connection: 'close' }).end(answer);
  }
  if (url.pathname === '/_control/state') {
    if (request.method === 'POST') state.replace(`${body}`);
    return response.writeHead(200, { Connection: 'close' }).end(state.committed);
  }
  if (url.pathname === '/_control/undrawn') {
    const names = content.undrawn(gallery(Date.now()).map(({ file }) => file));
    return response.writeHead(200, { Connection: 'close' }).end(names.join('\n'));
  }
  if (url.pathname.startsWith('/_control/')) {
    return trouble.control(url.pathname, request.method, body, response);
  }
  await trouble.deliver(await find(request, url, body), response);
}

const server = http.createServer((request, response) => {
  serve(request, response).catch((error) => {
    console.error(error);
    if (response.headersSent) return response.destroy();
    response.writeHead(500).end(String(error.message));
  });
});
server.keepAliveTimeout = 60_000;

const strangers = new Set(); // connections on which no key has come
/** Whoever doesn't begin with the key is cut off here: thousands of his requests in one go, or odd ones, would take up
 * the game's time. */
const door = net.createServer({ noDelay: true }, (socket) => {
  strangers.add(socket);
  socket.on('error', () => {}).on('close', () => strangers.delete(socket));
  // Too many would use up the memory and all that this process may open. Each goes with a reset, since what is only
  // closed here keeps its port for as long as the stranger likes.
  setTimeout(() => strangers.size > MOST_STRANGERS && strangers.delete(socket) && socket.resetAndDestroy(), 1000);
  socket.once('data', (first) => {
    if (!placeBehindKey(`${first.subarray(0, 100)}`.split(' ')[1] ?? '')) return socket.resetAndDestroy();
    strangers.delete(socket);
    socket.pause().unshift(first);
    server.emit('connection', socket);
    socket.resume();
  });
});

function end(code = 0) {
  state.save();
  process.exit(code);
}
let game;
for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) {
  process.on(signal, () => (game ? game.kill(signal) : end()));
}
if (options.attached) process.stdin.on('end', () => end()).on('error', () => end()).resume();

door.listen(Number(options.port), '127.0.0.1', () => {
  const address = `${GAMES_NAME}:${door.address().port}/${KEY}`;
  // What a player's terminal shows may end up in a log that others read.
  if (!command.length || options.development) process.stdout.write(`${address}\n`);
  if (!command.length) return;
  // Even when this server is killed it ends, or the next game would write over its files.
  const login = state.data.waitingLogin ? '' : lastLogin(state.data); // for a game that has lost its own
  const place = { stdio: 'inherit', env: { ...process.env, POMUL_SERVER: address, POMUL_LOGIN: login } };
  game = spawn('setpriv', ['--pdeathsig', 'TERM', ...command], place);
  game.on('exit', (code) => end(code ?? 1));
});
