// What happens when a player does something. A rule changes his record as it likes; what has become
// other is told to the game as a change record. A rule that refuses leaves nothing behind.
import { awardCertificates } from './certificates.js';
import { isError } from './errors.js';
import { provide } from './needs.js';
import { HOUR, isJobOffered, kmoneyOf, materialsOf, playerOf, recoverStrokePower, recoverTalkPoints } from './players.js';
import { DATES, isoDate } from './records.js';
import { world } from './world.js';

const WEEK = 7 * 24 * HOUR;
const COUNTERS = ['hungry', 'fatigue', 'clean', 'exp', 'level', 'tolmi', 'medal', 'mile',
  'memoriesPoint', 'freeKmoney', 'premiumKmoney', 'purchasedKmoney', 'friendPoint', 'talkPoint',
  'shopLevel', 'strokePower', 'maxStrokePower', 'strokeBonusTolmi', 'strokeBonusRate',
  'maxFriendNum', 'personalityChangePoint', 'collectedItems', 'lastNoticeId', 'strokePowerEx',
  'maxMaterialNum', 'atelierLevel', 'atelierExp', 'atelierNeedExp', 'travelLevel', 'travelExp',
  'travelNeedExp', 'availableRewardVideo', 'kingPoint'];

/** What a rule gets: the player, the world, the time, and how to say no. */
export function enter(call) {
  const { now, state, development, origin, accounts, keep, rules: { luck, challengeCertificates = true } } = call;
  const here = world(now, call.rules);
  const player = playerOf(call.caller, call, here);
  const dice = () => luck ?? Math.random() * 100; // a test may load them
  const game = {
    player, world: here, now, development, origin, accounts, keep, challengeCertificates,
    players: state.players,
    common: (state.common ??= {}),
    files: (state.files ??= {}),
    refuse(code, message, data) {
      if (!isError(code)) throw new Error(`"${message}" is refused with the unknown code ${code}`);
      call.refuse(code, message, data);
    },
    chance: (percent) => dice() < percent,
    pick: (list) => list[Math.min(Math.floor((dice() / 100) * list.length), list.length - 1)],
    /** One of a list of [thing, weight]. */
    draw(weights) {
      let left = (dice() / 100) * weights.reduce((sum, [, weight]) => sum + weight, 0);
      return (weights.find(([, weight]) => (left -= weight) < 0) ?? weights.at(-1))[0];
    },
    gained: {}, // experience, by its meter
    certificatesWait: false, // until the next action
    told: {}, // what the change record says besides
    deed: null, // its entry in the action history
    /** For doing something to another player, of which the caller's change record says nothing. */
    as: (other) => ({ ...game, player: other, gained: {}, told: {}, deed: null }),
  };
  provide(game);
  return game;
}

/** A call that plays a rule. Its answer is the change record, or what `answer` makes of that, of the
 * rule's result and of the game. */
export const action = (rule, answer = (changes) => changes) => (call, ...given) => {
  const game = enter(call);
  const before = structuredClone(game.player);
  recoverTalkPoints(game);
  const result = rule(game, ...given);
  if (!game.certificatesWait) awardCertificates(game);
  recoverStrokePower(game.player, game.now);
  const changes = changesBetween(before, game);
  if (game.deed) game.deed.changeValues = { ...worthKeeping(changes), ...game.deed.changeValues };
  return answer(changes, result, game);
};

/** A call whose answer is the rule's own, for rules that change nothing that a change record tells.
 * Certificates and talk points wait for the next action, which does tell of them. */
export const query = (rule) => (call, ...given) => rule(enter(call), ...given);

function worthKeeping({ additional, ...changes }) {
  return structuredClone(Object.fromEntries(Object.entries(changes).filter(([, value]) => value?.length !== 0)));
}

const added = (before, after) => after.filter((one) => !before.includes(one));

function changesBetween(before, { player, world, now, gained, told }) {
  const changes = {};
  const count = (name, prev, current) => {
    if (current !== prev) changes[name] = [prev, current, current - prev];
  };
  for (const name of COUNTERS) count(name, before[name], player[name]);
  for (const [name, add] of Object.entries(gained)) {
    if (add) changes[name] = [before[name], player[name], add];
  }
  count('kmoney', kmoneyOf(before), kmoneyOf(player));
  count('materialNum', materialsOf(before, world), materialsOf(player, world));

  changes.items = {};
  for (const [id, [, num, since]] of Object.entries(player.items)) {
    const had = before.items[id]?.[1] ?? 0;
    if (num !== had) changes.items[id] = [had, num, num - had, since];
  }
  for (const name of DATES) {
    if (player[name] && player[name] !== before[name]) changes[name] = isoDate(player[name]);
  }
  if (player.personality !== before.personality) changes.personality = player.personality;
  const openJobs = (one) => Object.values(one.workRanks).filter(({ available }) => available)
    .map(({ workInfoId }) => workInfoId).filter((id) => isJobOffered({ player: one, world }, id));
  // A job whose season is far off is his, too, but nobody could find it yet.
  const isNear = (id) => world.jobs.some((job) => job.id === id && job.durations[0].start < now + WEEK);
  return {
    ...changes,
    turnOnFlags: added(before.flags, player.flags),
    turnOffFlags: added(player.flags, before.flags),
    achievedCerts: added(before.certs, player.certs),
    unlockedWorks: added(openJobs(before), openJobs(player)).filter(isNear),
    unlockedStamps: added(before.stamps, player.stamps),
    addScripts: added(before.scripts, player.scripts),
    removeScripts: added(player.scripts, before.scripts),
    ...told,
  };
}
