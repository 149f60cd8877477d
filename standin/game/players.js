// Who plays, and what time does to him. Players are kept in the state as the game knows them: a
// record of many numbers, with dates in milliseconds. What only the server needs to know of a
// player is in his `own`.
import { dayOf } from './calendar.js';
import { ERRORS } from './errors.js';
import { lasts } from './items.js';
import { needs } from './needs.js';
import { readJson } from './tables.js';

export const MINUTE = 60_000;
export const HOUR = 60 * MINUTE;
export const rules = readJson('rules.json');
const NO_TABLE = 5000; // so that he can put his first one away
const beginner = readJson('beginner.json');

/** [the hour at which the day begins, the count, when it was last touched] */
const dailyCounter = (now) => [0, 0, now];

/** A player on his first day. */
function newPlayer(account, now, world) {
  const first = structuredClone(beginner);
  const kept = Object.entries(first.equipments).filter(([place]) => place.endsWith('Id'))
    .map(([, id]) => id);
  return {
    // Friends tell each other this number; it is typed on a keyboard of digits.
    id: account.id.replace(/\D/g, ''),
    personId: account.id,
    skyfallId: `s${account.id}`,
    pomulName: '', userName: '', message: '', friendMessage: '',
    ...first,
    items: Object.fromEntries([...kept, NO_TABLE].map((id) => [id, [id, 1, now, 0]])),
    wishItemIds: [], wishItemNum: [],
    flags: [], certs: [], scripts: [], stamps: [], stampHistories: [],
    blacklistIds: [], favoUserIds: [], collabUserIds: {},
    work: { workInfoId: 0 }, travel: { travelInfoId: 0 },
    makeItem: { recipeId: 16000, recipeCounter: {} },
    workRanks: Object.fromEntries(opened(world, first.level).map((job) => [job.id, newRank(job)])),
    dailyWorkCounters: [0, 0, now],
    strokeMileCounter: dailyCounter(now),
    decoLayout: {}, museumDonations: [], loginStamps: [], normalDonateKind: 0,
    actionRestriction: { presentMinLevel: 1, friendRequestMinLevel: 1, accessBlockNum: 10 },
    lastNoticeId: 0, kiyakuVersion: world.versions.kiyakuVersion, // accepted at the first start
    created: now, accessed: now,
    own: {
      relations: {},
      counter: { eatSelf: 0, bathSelf: 0, strokeSelf: 0, stroked: 0, wishPresent: 0, talk: 0 },
      since: { hungry: now, clean: now, talkPoint: now },
    },
  };
}

export const newRank = (job) => ({
  workInfoId: job.id, available: true, count: 0, dailyCount: 0, lastWorkDate: null,
});

/** Jobs that one gets by growing alone; the others come with a certificate. */
export const opened = (world, level) => {
  return world.jobs.filter((job) => job.unlocked && job.needLevel <= level);
};

/** The guide sends everybody to the first job, and until that is done there is no other. */
export const isJobOffered = ({ player, world }, id) => {
  return id === world.jobs[0].id || player.flags.includes(FLAGS.firstWork);
};

export const kmoneyOf = (player) => {
  return player.freeKmoney + player.premiumKmoney + player.purchasedKmoney;
};
export const materialsOf = (player, world) => {
  const materials = Object.values(player.items).filter(([id]) => world.fillsBag(id));
  return materials.reduce((sum, [, num]) => sum + num, 0);
};

export const isToday = (date, now, hour = 0) => dayOf(date, hour) === dayOf(now, hour);
export const today = ([hour, count, touched], now) => (isToday(touched, now, hour) ? count : 0);
export const countToday = (counter, now) => [counter[0], today(counter, now) + 1, now];

/** Whole steps that have gone by since the last one; the rest counts for the next. */
export function steps(since, what, now) {
  const length = rules.minutes[what] * MINUTE;
  since[what] = Math.min(since[what], now); // the clock may have been set back
  const count = Math.floor((now - since[what]) / length);
  since[what] += count * length;
  return count;
}

/** From when on something may be done again, and the pause before that. */
const PAUSES = {
  nextStrokeable: 'strokeSelf', availableFreeTolmi: 'freeTolmi', availableFreeRecovery: 'freeRecovery',
  availableReplaceGift: 'replaceGift', availableShortenMakeItem: 'shortenMakeItem',
  availablePetitFriendBadge: 'petitFriendBadge', availableFreeTravel: 'freeTravel',
};

/** After the clock has been set back, nobody waits longer than that. */
function shortenPauses(player, now) {
  const shorten = (target, name, pause) => {
    const latest = now + rules.minutes[pause] * MINUTE;
    if (target[name] > latest) target[name] = latest;
  };
  for (const [name, pause] of Object.entries(PAUSES)) shorten(player, name, pause);
  for (const one of Object.values(player.own.relations)) shorten(one, 'nextStrokeable', 'strokeOther');
  shorten(player, 'nextStrokePowerRecovery', 'strokePower');
}

/** Brings a player from when he was last seen to the present. */
function letTimePass(player, now) {
  const { since } = player.own;
  shortenPauses(player, now);
  player.hungry = Math.max(0, player.hungry - steps(since, 'hungry', now));
  player.clean = Math.max(0, player.clean - steps(since, 'clean', now));
  recoverStrokePower(player, now);
}

/** Only in calls whose answer tells of it: the game doesn't count these by itself, and offers no talk
 * while it knows of none. */
export function recoverTalkPoints({ player, now }) {
  const regained = player.talkPoint + steps(player.own.since, 'talkPoint', now);
  player.talkPoint = Math.max(player.talkPoint, Math.min(rules.talkPoints, regained));
}

/** One point comes back every few minutes, counted from when the first one went. */
export function recoverStrokePower(player, now) {
  const length = rules.minutes.strokePower * MINUTE;
  if (player.strokePower < player.maxStrokePower) player.nextStrokePowerRecovery ??= now + length;
  while (player.nextStrokePowerRecovery <= now && player.strokePower < player.maxStrokePower) {
    ++player.strokePower;
    player.nextStrokePowerRecovery += length;
  }
  if (player.strokePower >= player.maxStrokePower) delete player.nextStrokePowerRecovery;
}

/** The player behind an account, up to date; on his first call he begins to play. */
export function playerOf(account, { state, now }, world) {
  const players = (state.players ??= {});
  const known = Object.values(players).find((one) => one.personId === account.id);
  const player = known ?? newPlayer(account, now, world);
  players[player.id] = player;
  letTimePass(player, now);
  return player;
}

/** A login of whoever played here last. Who hasn't named his creature yet may have come by mistake, and counts
 * only where there is nobody else. */
export function lastLogin({ devices = {}, players = {} }) {
  const named = Object.values(players).filter(({ pomulName }) => pomulName);
  const since = (login) => named.find(({ personId }) => personId === devices[login].person)?.accessed ?? 0;
  return Object.keys(devices).sort((a, b) => since(a) - since(b)).at(-1) ?? '';
}

/** A neighbour has what the player has given him; but food, baths and the like he has used up by the next day. */
function withGifts({ player, world, now }, neighbour) {
  const given = player.own.gifts[neighbour.id];
  if (!given) return neighbour;
  const gifts = Object.values(given).filter(([id, , since]) => isToday(since, now) || lasts(world.info(id) ?? {}));
  const items = { ...neighbour.items, ...Object.fromEntries(gifts.map((gift) => [gift[0], gift])) };
  const wishItemIds = neighbour.wishItemIds.filter((id) => !gifts.some((gift) => gift[0] === id));
  return { ...neighbour, items, wishItemIds, wishItemNum: wishItemIds.map(() => 1) };
}

/** Everybody whom the player can meet: others who play on this server, and the neighbours, who grow
 * while he plays. */
export function others(game) {
  const { player, players, world, now } = game;
  const people = Object.values(players).filter((one) => one.id !== player.id);
  const days = Math.max(0, dayOf(now) - player.own.metNeighbours);
  return [...people, ...world.neighboursAfter(days).map((one) => withGifts(game, one))];
}

/** Another one who plays on this server; undefined for everybody else. */
export const realPlayer = ({ player, players }, id) => {
  return id !== player.id && Object.hasOwn(players, String(id)) ? players[id] : undefined;
};

export function findOther(game, id) {
  const found = others(game).find((one) => one.id === String(id));
  return found ?? game.refuse(ERRORS.NO_USER_DATA, 'そのユーザーはいません。');
}

/** Either of the two has blocked the other. */
export const isBlocked = (one, other) => {
  return Boolean(one.blacklistIds?.includes(other.id) || other.blacklistIds?.includes(one.id));
};

/** Ordinary words make them too where they meet: じゃあ|ほか, 海に行く|し|ね. So behind most hiragana ばか and
 * あほ don't count, and しね only where it stands alone or behind what makes it an order. */
const BAD_WORDS = [
  /(?<![ぁ-ぎぐ-ねばぱひ-ん])(?:ばか|あほ(?:んだら)?)(?![らりん])/,
  /(?:(?<![\p{L}〜～])|(?<=はやく|早く|すぐ|おまえは?|お前は?))しね/u,
];

export function checkText(game, text, most) {
  if (typeof text !== 'string' || text.length > most) {
    game.refuse(ERRORS.GENERAL, `${most}文字以内で入力してください。`);
  }
  const [bad] = BAD_WORDS.flatMap((word) => word.exec(text) ?? []);
  if (bad) game.refuse(ERRORS.NG_WORD, '使えないことばが入っています。', bad);
  return text;
}

/** What a video brings comes again after its pause, for nobody here knows whether it was watched. */
export function takeOffer({ player, now, refuse }, date, pause) {
  if (player[date] > now) refuse(ERRORS.REWARD_LIMIT, 'まだ利用できません。');
  player[date] = now + rules.minutes[pause] * MINUTE;
}

/** Flags that the server turns on. */
export const FLAGS = {
  firstWork: 8, firstTravel: 31, startMake: 33, completeMake: 34, layoutDeco: 35, bagExpanded: 62,
  hideValentineRoom: 40, valentineGuest: 44, agreedMonitoring: 56, twoFriends: 57, voted: 61,
};
export function turnOn({ player }, flag) {
  if (!player.flags.includes(flag)) player.flags.push(flag);
}

/** The steps of the lesson in decorating have flags in a row, and each waits for the one before. */
export const isNextStep = ({ player: { flags } }, flag) => {
  return flags.includes(flag - 1) && !flags.includes(flag);
};
export function takeStep(game, flag) {
  if (isNextStep(game, flag)) turnOn(game, flag);
}

/** The nine tasks of the beginners' board that are done here. Each has a flag. */
export const CHALLENGES = {
  talk: 11, buy: 12, wish: 13, message: 14, request: 15, present: 16, stroke: 17, recover: 18,
  badge: 19,
};
export const isPastOpening = ({ player }) => player.flags.includes(7);
/** They count once the opening is over, which has steps of its own: what was done in it as well. */
needs({ own: { doneEarly: [] } });
export function challengeDone(game, flag) {
  if (isPastOpening(game)) turnOn(game, flag);
  else game.player.own.doneEarly.push(flag);
}
export function endOpening(game) {
  for (const flag of game.player.own.doneEarly.splice(0)) turnOn(game, flag);
}
