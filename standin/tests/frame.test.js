import assert from 'node:assert/strict';
import { spawn, spawnSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import { once } from 'node:events';
import fs from 'node:fs';
import http from 'node:http';
import net from 'node:net';
import os from 'node:os';
import path from 'node:path';
import { test } from 'node:test';

import { Calls } from '../frame/calls.js';
import { signatureOf } from '../frame/signature.js';
import { State } from '../frame/state.js';
import { program, report, startServer } from './support.js';

/** It goes with the test. */
function newFolder(t) {
  const folder = fs.mkdtempSync(path.join(os.tmpdir(), 'standin-'));
  t.after(() => fs.rmSync(folder, { recursive: true }));
  return folder;
}

test('a call takes what its key says', () => {
  const cases = [
    ['f', [], [1]],
    ['f(int)', [-3], [], [1, 2], ['1'], [1.5], [2 ** 31], [null]],
    ['f(int, text?)', [1, null], [1], ['a', 1]],
    ['f(key)', ['best'], ['__proto__'], ['constructor'], ['']],
    ['f([[int]], flag)', [[[1], []], true], [[1], true], [[[1]], 1]],
    ['f({id: int, x: int?}?)', [{ id: 1 }], [{ id: 1, x: 'x' }], [{}], [[]]],
  ];
  for (const [key, good, ...bad] of cases) {
    assert.ok(signatureOf(key).fits(good), key);
    for (const params of bad) assert.ok(!signatureOf(key).fits(params), `${key} ${params}`);
  }
  for (const key of ['f(integer)', 'f(int', 'f(int text)', 'f([int)', 'f({id})']) {
    assert.throws(() => signatureOf(key), /no signature/);
  }
});

test('a new service is one file, and leaves nothing behind when it refuses', async (t) => {
  const folder = newFolder(t);
  const from = (name) => new URL(`../game/${name}.js`, import.meta.url);
  fs.writeFileSync(path.join(folder, 'package.json'), '{"type": "module"}');
  fs.writeFileSync(path.join(folder, 'well.js'), `
    import { action, enter, query } from '${from('action')}';
    import { advance } from '${from('activities/levels')}';
    import { needs } from '${from('needs')}';
    import { give } from '${from('things')}';
    export const rpc = {
      join(call) {
        enter(Object.create(call, { caller: { value: call.accounts.people.p1002 } }));
      },
      open: ({ accounts }) => accounts.open().accessToken,
      grow: () => needs({ own: { gifts: 0 }, common: { board: [] } }),
      'gift(int)': action((game, code) => {
        ++game.players[1002].own.gifts;
        give(game.as(game.players[1002]), [1, 1]);
        game.common.board.push(code);
        if (code) game.refuse(code, 'no');
      }),
      look: query(({ players, common }) => [players[1002].own.gifts, players[1002].items[1][1], common.board]),
      'learn(int)': action((game, exp) => advance(game, 'atelier', exp)),
    };`);
  const rules = { data: { tokenLifeSeconds: 60 } };
  const calls = new Calls(folder, { state: new State(), clock: { now: () => 1.6e12 }, rules });
  const headers = {};
  const call = async (method, ...params) => {
    const asked = await calls.rpc('well', { headers }, JSON.stringify({ method, params }));
    const { result, error } = JSON.parse((await asked.answer()).body);
    return error?.code ?? result;
  };
  headers.authorization = `OAuth ${await call('open')}`;
  await call('open');
  await call('join');
  await call('grow'); // as a rule that is written when people play already
  await call('gift', 0);
  assert.equal(await call('gift', 10034), 10034);
  t.mock.method(console, 'error', () => {});
  assert.equal(await call('gift', 10039), -32603, 'there is no such code');
  assert.deepEqual(await call('look'), [1, 1, [0]]);

  const { atelierExp, atelierLevel, atelierNeedExp } = await call('learn', 40);
  assert.deepEqual([atelierExp, atelierLevel, atelierNeedExp], [[0, 0, 40], [1, 2, 1], [40, 100, 60]]);
});

test('what a full disk turns away is kept once there is room', (t) => {
  t.mock.method(console, 'error', () => {});
  let due;
  t.mock.method(globalThis, 'setTimeout', (then) => { due = then; });
  const file = path.join(newFolder(t), 'state.json');
  const before = '{"players": 1, "files": {"a.jpg": "A"}}';
  fs.writeFileSync(file, before);
  fs.symlinkSync('/dev/full', `${file}.new`);

  const state = new State(file);
  state.data.players = 2;
  state.data.files['b.jpg'] = 'B';
  state.commit();
  due();
  assert.equal(fs.readFileSync(file, 'utf8'), before);
  fs.unlinkSync(`${file}.new`);
  due();
  assert.deepEqual(new State(file).data, { players: 2, files: { 'a.jpg': 'A', 'b.jpg': 'B' } });
});

test('no game begins anew beside a state that can\'t be read', (t) => {
  const folder = newFolder(t);
  for (const name of ['state.files.json', 'state.json']) {
    fs.mkdirSync(path.join(folder, name));
    const { status, stderr } = spawnSync('node', [program, '--state', path.join(folder, 'state.json'), '--', 'true']);
    assert.deepEqual([status, fs.readdirSync(folder)], [1, [name]]);
    assert.match(`${stderr}`, /can't be read/);
    fs.rmdirSync(path.join(folder, name));
  }
});

test('the pictures outlast a state that is broken', (t) => {
  t.mock.method(console, 'error', () => {});
  const file = path.join(newFolder(t), 'state.json');
  const play = (data) => {
    const state = new State(file);
    Object.assign(state.data, data);
    state.commit();
    state.save();
  };
  play({ players: 1, files: { 'a.jpg': 'A' } });
  const whole = fs.readFileSync(file);
  fs.writeFileSync(file, '{');
  play({ players: 2 });
  fs.writeFileSync(file, whole);
  assert.deepEqual(new State(file).data, { players: 1, files: { 'a.jpg': 'A' } });
});

test('other sites and hosts are turned away', async (t) => {
  const { address } = await startServer(t);
  const statusWith = async (headers) => {
    const request = http.request(`${address}/_control/trouble`, { method: 'POST', headers });
    return (await once(request.end('[]'), 'response'))[0].resume().statusCode;
  };
  assert.equal(await statusWith({ Origin: new URL(address).origin }), 200);
  assert.equal(await statusWith({ Origin: 'https://example.com' }), 403);
  assert.equal(await statusWith({ Origin: 'null' }), 403);
  assert.equal(await statusWith({ Host: 'localhost.example.com' }), 403);
});

test('a game that was begun elsewhere moves along, once and with its player', async (t) => {
  const folder = newFolder(t);
  const [old, other, home] = ['old.json', 'other.json', 'home/state.json'].map((name) => path.join(folder, name));
  const play = async (...options) => {
    const server = await startServer(t, ...options);
    const { id } = await server.player();
    await server.stop();
    return id;
  };
  await play('--state', old);
  await play('--state', old);
  const otherId = await play('--state', other);
  fs.linkSync(old, `${old}.kept`);
  const login = Object.keys(new State(old).data.devices).at(-1);
  const { text } = await playAt(['--state', home, '--earlier', old], 'bash', '-c', 'echo "login:$POMUL_LOGIN"');
  assert.ok(text.includes(`login:${login}`));
  assert.ok(login in new State(home).data.devices);
  assert.deepEqual([fs.existsSync(old), fs.statSync(home).mode & 0o777], [false, 0o600]);

  fs.renameSync(`${old}.kept`, old); // as if the server had been cut off just before
  await play('--state', home, '--earlier', old);
  assert.ok(!fs.existsSync(old));

  await play('--state', home, '--earlier', other);
  assert.ok(fs.existsSync(other), 'a second one stays where it is');

  const prepared = path.join(folder, 'prepared.json'); // its game isn't told
  assert.equal(await play('--state', prepared, '--earlier', other, '--player', 'novice'), otherId);
});

/** A server that plays with that program: how they ended, and what was printed. */
const playWith = (...command) => playAt([], ...command);
async function playAt(options, ...command) {
  const server = spawn('node', [program, ...options, '--', ...command], { stdio: ['ignore', 'pipe', 'inherit'] });
  const printed = server.stdout.toArray();
  const [code] = await once(server, 'exit');
  return { code, text: Buffer.concat(await printed).toString() };
}

test('a game always knows its server by the same name, and they end together', async () => {
  const { code, text } = await playWith('node', '--input-type=module', '-e', `
    const known = 'http://127.0.0.1', place = process.env.POMUL_SERVER;
    const call = async (method, params, token) => {
      const headers = { Authorization: 'OAuth ' + token };
      const request = { method: 'POST', headers, body: JSON.stringify({ method, params }) };
      return (await (await fetch(place + '/_jsonrpc/account', request)).json()).result;
    };
    const { accessToken } = await call('publishTokens', ['']);
    const login = await call('publishOnetimeLoginUrl', [], accessToken);
    const page = login.replace(known, place) + '?continue=' + encodeURIComponent(new URL('/web/#/inquiry', place));
    console.log(await (await fetch(page)).text());
    process.exit(7);`);
  assert.equal(code, 7);
  assert.match(text, /href="..\/web\/#\/inquiry"/);
});

test('a game that has lost its login learns who played here last', async (t) => {
  const options = ['--state', path.join(newFolder(t), 'state.json')];
  const told = async () => (await playAt(options, 'bash', '-c', 'echo "login:$POMUL_LOGIN"')).text.match(/login:(.*)/)[1];
  assert.equal(await told(), '');
  const playFor = async (name) => {
    const server = await startServer(t, ...options);
    server.now = Date.now();
    const { authToken, accessToken } = await server.call(null, 'account publishTokens', '');
    const player = await server.player(accessToken);
    if (name) await player('userData updatePomulName', name);
    await server.stop();
    return authToken;
  };
  const first = await playFor('ぽむ');
  await playFor(''); // came by mistake
  assert.equal(await told(), first);
  assert.equal(await playFor('ぷる'), await told());
});

test('a server that is killed takes its game with it', async () => {
  const { text } = await playWith('bash', '-c', 'kill -9 $PPID; sleep 3; echo plays on');
  assert.doesNotMatch(text, /plays on/);
});

test('without the key there is nothing', async (t) => {
  const { address } = await startServer(t);
  const [, stranger, key] = /^(.*)\/(\w{32})$/.exec(address);
  const ask = (place) => fetch(stranger + place);
  assert.equal((await ask(`/${key}/_control/state`)).status, 200);
  for (const place of ['/_control/state', '/_jsonrpc/account', '/web/', '/cdn/index.html', '/x/../_control/state',
    '//_control/state', '/%5fcontrol/state', `/${key.replace(/./g, '0')}/_control/state`, `/${key}x/_control/state`]) {
    await assert.rejects(ask(place), place);
  }
});

test('whoever lacks the key may neither send nor hold much', async (t) => {
  const { address, rules } = await startServer(t);
  const ends = (text) => new Promise((resolve) => {
    const socket = net.connect(new URL(address).port, '127.0.0.1', () => socket.write(text));
    socket.on('error', () => {}).on('close', resolve).resume();
  });
  const head = (line) => `${line} HTTP/1.1\r\nHost: localhost\r\n`;
  await ends(`${head('POST /web/')}Content-Length: 99999\r\n\r\n${'x'.repeat(40_000)}`);
  await ends(`${head('GET /web/')}\r\n`.repeat(2));
  await Promise.race(Array.from({ length: 150 }, () => ends('')));
  await rules({});
});

test('the clock that a cheat has moved moves for developers alone', async (t) => {
  const server = await startServer(t, '--development');
  const player = await server.player();
  await player('debug addDate', 24, 0);
  assert.equal(await player('date getDateTime') - server.now, 86_400_000);
  await server.rules({ development: false });
  assert.equal(await player('date getDateTime'), server.now);
});

test('a score has a plain category', async (t) => {
  const server = await startServer(t);
  const { token } = await server.player();
  const put = (category) => {
    const hash = createHash('md5').update(`${token}${category}5`).digest('hex');
    return server.call(token, 'score2 putScore', category, 5, hash);
  };
  assert.equal((await put('best')).rank, 1);
  await assert.rejects(put('__proto__'), { code: -32602 });
});

test('an address and a password that were sent sign another device in', async (t) => {
  const { call } = await startServer(t);
  const [first, second] = [await call(null, 'account publishTokens', ''), await call(null, 'account publishTokens', '')];
  const register = ({ authToken }) => call(null, 'account sendAuthMail', authToken, 'もも', 'a@example.com', 'pw');
  await register(first);
  await assert.rejects(register(second), { code: 400 });
  await call(null, 'account loginWithMailPasswordCredentials', second.authToken, 'a@example.com', 'pw');
  assert.equal((await call(second.accessToken, 'people getSelf')).displayName, 'もも');
});

test('what a player writes to the operators is kept', async (t) => {
  const file = path.join(newFolder(t), 'state.json');
  const server = await startServer(t, '--state', file);
  const send = (text) => fetch(`${server.address}/web/`, { method: 'POST', body: new URLSearchParams({ text }) });
  assert.deepEqual([(await send(' ')).status, (await send('こまった')).status], [400, 200]);
  await server.stop();
  assert.match(fs.readFileSync(file, 'utf8'), /こまった/);
});

test('no answer with tokens is kept for a call that comes again', async (t) => {
  const { address, call } = await startServer(t);
  const { accessToken } = await call(null, 'account publishTokens', '');
  const headers = { Authorization: `OAuth ${accessToken}`, 'Idempotency-Key': 'a' };
  const body = JSON.stringify({ method: 'publishOnetimeLoginUrl' });
  const ask = async () => (await (await fetch(`${address}/_jsonrpc/account`, { method: 'POST', headers, body })).json()).result;
  const [first, second] = [await ask(), await ask()];
  assert.match(first, /login/);
  assert.notEqual(first, second);
});

test('of another player one learns only whether one is blocked oneself', async (t) => {
  const server = await startServer(t);
  const [me, other] = [await server.player(), await server.player()];
  for (const id of [me.id, 'yui']) await other('userData addBlacklist', id);
  const seen = await me('userData getOther', other.id);
  assert.deepEqual([seen.blacklistIds, seen.friendIds, seen.maxFriendNum], [[me.id], ['tekipomul'], 20]);
  assert.ok((await me('userData getOther', 'tekipomul')).friendIds.includes(me.id));
  assert.equal(await me('userData getOther', 'nobody'), null);
});

test('a talk brings little, but in development', async (t) => {
  const server = await startServer(t);
  const me = await server.player();
  const talk = (update) => me('userData talk', report(update));
  const greedy = [{ item: 20002 }, { item: 25000 }, { item: 16024 }, { item: 31004 }, { item: 33007 },
    { points: 9 }, { personality: 7 }, { tolmi: 4e7 }];
  for (const update of greedy) await assert.rejects(talk(update), { code: 10000 });
  await talk({ item: 15000, points: 8 });
  assert.equal((await talk({ personality: 7, points: 0 })).personality, 'positive');

  await server.rules({ development: true });
  assert.equal((await talk({ tolmi: 4e7 })).tolmi[2] >= 4e7, true);
});

test('a step of the story whose answer got lost can be told again, and gives once', async (t) => {
  const me = await (await startServer(t)).player();
  const step = report({ tolmi: 20, flags: [0, 30] });
  assert.ok((await me('userData talk', step)).tolmi);
  for (let i = 0; i < 9; ++i) assert.equal((await me('userData talk', step)).tolmi, undefined);
});
