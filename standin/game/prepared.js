// Players who are further than their first day, for tests and for trying things out.
// data/players/README.md says how they are written down.
import { randomBytes } from 'node:crypto';

import { enter } from './action.js';
import { levelUp } from './care.js';
import { awardCertificates } from './certificates.js';
import { kmoneyOf, lastLogin } from './players.js';
import { filesOf, readJson } from './tables.js';
import { giveAll } from './things.js';

const UNITS = { s: 1000, m: 60_000, h: 3_600_000, d: 86_400_000 };
const claimed = new Map();

/** From now on that key of a prepared player's files goes to the rule. */
export const prepares = (key, rule) => void claimed.set(key, rule);

prepares('level', (game, level) => {
  const { fatigue } = game.player;
  while (game.player.level < level) levelUp(game);
  Object.assign(game.player, { level, fatigue });
});

for (const what of ['atelier', 'travel']) {
  prepares(`${what}Level`, ({ player, world }, level) => {
    player[`${what}Level`] = level;
    player[`${what}NeedExp`] = world.versions[`${what}NeedExp`][level] ?? 0;
  });
}

prepares('items', (game, texts) => {
  for (const [id, num] of game.world.gains([texts].flat().join(' '))) {
    giveAll(game, [[id, num]]); // for what a first piece brings
    if (game.player.items[id]) game.player.items[id][1] = num;
  }
});

const isObject = (value) => value?.constructor === Object;

function layOver(under, over) {
  for (const [key, value] of Object.entries(over)) {
    if (isObject(value) && isObject(under[key])) layOver(under[key], value);
    else under[key] = value;
  }
}

/** Puts ids and dates in the place of their short forms. */
function spelledOut(game, value) {
  if (Array.isArray(value)) return value.map((one) => spelledOut(game, one));
  if (isObject(value)) return Object.fromEntries(spelledOut(game, Object.entries(value)));
  if (typeof value !== 'string') return value;
  if (value === '@me') return game.player.id;
  if (value.startsWith('@')) return game.world.item(value.slice(1)).id;
  const [, count, unit] = /^([-+]\d+)([smhd])$/.exec(value) ?? [];
  return unit ? game.now + count * UNITS[unit] : value;
}

function apply(game, data) {
  const { common = {}, ...fields } = spelledOut(game, data);
  layOver(game.common, common);
  for (const [key, value] of Object.entries(fields)) {
    if (claimed.has(key)) claimed.get(key)(game, value);
    else layOver(game.player, { [key]: value });
  }
}

/** Or his first action would bring them all at once. */
function settleCertificates(game) {
  const trial = game.as(structuredClone(game.player));
  const letters = [...game.common.letters];
  awardCertificates(trial);
  game.common.letters = letters;
  game.player.certs = trial.player.certs;
  game.player.workRanks = trial.player.workRanks;
}

const enterAs = (call, login) => {
  const caller = call.accounts.people[call.accounts.device(login).person];
  return enter(Object.create(call, { caller: { value: caller } }));
};

function awaitDevice({ state, accounts }, person) {
  state.waitingLogin = randomBytes(16).toString('hex');
  accounts.devices[state.waitingLogin] = { person };
}

export const preparedNames = () => filesOf('players').filter((name) => !name.includes('.'));

/** What /_control/players does. A player is named by the `login` that `prepare` answers with. */
export const players = {
  /** With `onNextDevice`, the next game that asks for a new account gets his. */
  prepare(call, { name, changes = {}, onNextDevice }) {
    if (!preparedNames().includes(name)) {
      throw new Error(`There is no player "${name}", but ${preparedNames().join(', ')}.`);
    }
    const { authToken: login } = call.accounts.open();
    const game = enterAs(call, login);
    for (const file of filesOf(`players/${name}`)) {
      if (file !== 'device.json') apply(game, readJson(`players/${name}/${file}`));
    }
    apply(game, changes);
    settleCertificates(game);
    if (onNextDevice) awaitDevice(call, game.player.personId);
    return { login, id: game.player.id };
  },

  /** The next game that asks for a new account gets that of whoever played here last. */
  readmit(call) {
    awaitDevice(call, call.accounts.devices[lastLogin(call.state)].person);
    return {};
  },

  change(call, { login, changes }) {
    apply(enterAs(call, login), changes);
    return {};
  },

  record(call, { login }) {
    const { player } = enterAs(call, login);
    return { ...player, kmoney: kmoneyOf(player) };
  },

  item: (call, { login, name }) => enterAs(call, login).world.item(name),
  tokens: (call, { login }) => call.accounts.renew(login),
};
