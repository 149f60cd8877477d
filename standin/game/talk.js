// What comes of a talk. The game names its own rewards, so each of them is bounded here, and larger
// ones are given once: with a step of the story that hasn't been done yet.
import { grow, isGrownUp, levelUp, worth } from './care.js';
import { ERRORS } from './errors.js';
import { needs } from './needs.js';
import { CHALLENGES, challengeDone, endOpening, isPastOpening, rules } from './players.js';
import { gain, give, giveAll, infoOf } from './things.js';

const VALUES = ['hungry', 'fatigue', 'clean', 'exp', 'level', 'tolmi', 'kmoney', 'friendPoint',
  'strokePower', 'maxStrokePower', 'strokeBonusTolmi', 'strokeBonusRate', 'maxFriendNum',
  'personalityChangePoint', 'lastNoticeId', 'mile'];
const AMOUNTS = VALUES.filter((name) => !['personalityChangePoint', 'lastNoticeId'].includes(name));
const GIFTS = ['ItemInfoFood', 'ItemInfoBath', 'ItemInfoMaterial', 'ItemInfoFushigi', 'ItemInfoEvent',
  'ItemInfoClothes', 'ItemInfoCd', 'ItemInfoFloor', 'ItemInfoWall', 'ItemInfoTable', 'ItemInfoObj',
  'ItemInfoSmallObj', 'ItemInfoOverWall', 'ItemInfoOverFloor', 'ItemInfoCeiling'];
const LINE = 76;
const FLAG = { noTalk: 0, openingDone: 7, done: 10, stamped: 20, boardSize: 9 };

const giftsOf = (world, steps) => steps.flatMap((flag) => world.gains(rules.talk.gifts[flag]));
needs({
  /** Who took a step before it brought anything gets that, too. */
  onEnter(game) {
    const { world, player: { flags, items } } = game;
    giveAll(game, giftsOf(world, flags).filter(([id]) => !items[id]));
  },
});

/** The packed form: numbers of 32 bits, the highest byte first, as Base64 in lines. */
function unpack(text) {
  const lines = text.match(/[^\n]+\n?/g) ?? [];
  if (lines.slice(0, -1).some((line) => line.length !== LINE + 1)) throw new RangeError('lines');
  const bytes = Buffer.from(text, 'base64');
  let at = 0;
  let sum = 0;
  const int = () => bytes.readInt32BE((at += 4) - 4);
  const summed = () => {
    const value = int();
    sum ^= value;
    return value;
  };
  const list = (read) => Array.from({ length: Math.min(int(), bytes.length) }, read);

  if (int() !== VALUES.length + 1) throw new RangeError('values');
  const update = Object.fromEntries(VALUES.map((name) => [name, summed()]));
  const length = bytes.readUInt16BE(at);
  update.script = bytes.toString('utf8', at + 2, (at += 2 + length));
  update.items = list(() => [summed(), summed()]);
  update.flags = list(summed);
  if (int() !== sum) throw new RangeError('sum');
  if (bytes.readUInt8(at++)) update.personalityId = int();
  if (at !== bytes.length) throw new RangeError('length');
  return update;
}

export function talk(game, text) {
  const { player, world } = game;
  const update = read(game, text);
  let kind = kindOf(player, update);
  if (kind === 'again' && !game.development) return;
  if (kind === 'again' || !isHonest(game, update, kind)) {
    kind = game.development ? 'cheat' : wrong(game);
  }
  if (kind === 'help') player.own.isHelped = true;
  if (kind === 'talk') countTalk(game);

  for (const meter of ['hungry', 'clean', 'fatigue']) {
    player[meter] = Math.max(0, Math.min(100, player[meter] + update[meter]));
  }
  gain(game, 'tolmi', update.tolmi);
  gain(game, 'mile', update.mile);
  if (update.exp > 0) grow(game, worth(game, update.exp));
  const gifts = update.items.map(([id, num]) => [infoOf(game, id).id, num]);
  // What a step brings is needed for the next one, however full the bag is.
  if (kind === 'step') giveAll(game, gifts);
  else for (const gift of gifts) give(game, gift);
  if (update.personalityChangePoint >= 0) {
    player.personalityChangePoint = update.personalityChangePoint;
  }
  const { personalities } = world.tables.miniMaster;
  const personality = personalities.find(({ id }) => id === update.personalityId);
  if (personality) player.personality = personality.name;
  player.lastNoticeId = Math.max(player.lastNoticeId, update.lastNoticeId);
  player.scripts = player.scripts.filter((one) => one !== update.script);
  const steps = newFlags(player, update);
  player.flags.push(...steps);
  giveAll(game, giftsOf(world, steps));
  if (isPastOpening(game)) endOpening(game);
  if (kind === 'cheat') cheat(game, update);
}

/** What no script asks for. */
function cheat(game, update) {
  gain(game, 'freeKmoney', update.kmoney);
  for (let more = update.level; more > 0 && !isGrownUp(game); --more) levelUp(game);
  for (const name of ['friendPoint', 'strokePower', 'maxStrokePower', 'strokeBonusTolmi',
    'strokeBonusRate', 'maxFriendNum']) {
    gain(game, name, update[name]);
  }
}

const wrong = ({ refuse }) => refuse(ERRORS.GENERAL, '会話の結果が正しくありません。');

function read(game, text) {
  try {
    return unpack(String(text));
  } catch {
    return wrong(game);
  }
}

/** A step of the story comes once. So does the help after the first work. A device that has forgotten it,
 * or got no answer, may ask again, and gets nothing. What is neither costs a talk, or else brings
 * nothing. */
function kindOf(player, update) {
  const { mostOnce } = rules.talk;
  const isStep = newFlags(player, update).length > 0 || player.scripts.includes(update.script) ||
    update.lastNoticeId > player.lastNoticeId;
  if (isStep) return 'step';
  const isBeginner = !player.flags.includes(FLAG.openingDone);
  if (isBeginner && update.tolmi === mostOnce.tolmi) return player.own.isHelped ? 'again' : 'help';
  if (update.flags.some((flag) => flag !== FLAG.noTalk)) return 'again';
  return update.flags.length > 0 ? 'nothing' : 'talk';
}

function isHonest(game, update, kind) {
  const { most, mostOnce, kinds, pieces, flags, personalityPoints } = rules.talk;
  const bounds = { step: mostOnce, help: mostOnce, talk: most, nothing: {} }[kind];
  const isFine = ([id, num]) => {
    const { type, priceKmoney, priceRareItems, rare } = infoOf(game, id);
    const isDear = priceKmoney > 0 || priceRareItems || rare > 0;
    return GIFTS.includes(type) && (kind === 'step' || !isDear) && num > 0 && num <= pieces;
  };
  const { noticeInfoList } = game.world.tables.noticeInfo;
  const { lastNoticeId } = update;
  const isOut = !lastNoticeId || noticeInfoList.some(({ id, startDate, needLv }) => {
    return id === lastNoticeId && startDate <= game.now && needLv <= game.player.level;
  });
  // The creature becomes another one in the story, or when it has been talked to enough.
  const mayChange = kind === 'step' || game.player.personalityChangePoint >= personalityPoints;
  const mostPoints = kind === 'nothing' ? game.player.personalityChangePoint : personalityPoints;
  return isOut &&
    (update.personalityId === undefined || mayChange) &&
    update.personalityChangePoint <= mostPoints &&
    AMOUNTS.every((name) => Math.abs(update[name]) <= (bounds[name] ?? 0)) &&
    update.items.length <= (kind === 'step' || kind === 'talk' ? kinds : 0) &&
    update.items.every(isFine) &&
    update.flags.every((flag) => flags.includes(flag));
}

function countTalk(game) {
  const { player, refuse } = game;
  if (player.talkPoint <= 0) refuse(ERRORS.NO_TALK_POINT, 'いまは話せません。');
  --player.talkPoint;
  if (player.personalityChangePoint < rules.talk.personalityPoints) ++player.personalityChangePoint;
  if (++player.own.counter.talk >= 5) challengeDone(game, CHALLENGES.talk);
}

const newFlags = (player, { flags }) => [...new Set(flags)].filter((flag) => isNew(player, flag));

/** A stamp on the beginners' board needs its task to be done. */
function isNew({ flags }, flag) {
  const task = flag - FLAG.stamped;
  const isStamp = task >= 1 && task <= FLAG.boardSize;
  if (isStamp && !flags.includes(FLAG.done + task)) return false;
  return flag !== FLAG.noTalk && !flags.includes(flag);
}
