// What comes of a talk. The game names its own rewards, so each of them is bounded here, and larger
// ones are given once: with a step of the story that hasn't been done yet.
import { grow, worth } from './care.js';
import { CHALLENGES, challengeDone, ERRORS, rules } from './players.js';
import { gain, give, infoOf } from './things.js';

const VALUES = ['hungry', 'fatigue', 'clean', 'exp', 'level', 'tolmi', 'kmoney', 'friendPoint',
  'strokePower', 'maxStrokePower', 'strokeBonusTolmi', 'strokeBonusRate', 'maxFriendNum',
  'personalityChangePoint', 'lastNoticeId', 'mile'];
const LINE = 76;
const FLAG = { noTalk: 0, openingDone: 7, done: 10, stamped: 20, boardSize: 9 };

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
  const { player, world, refuse } = game;
  const wrong = () => refuse(ERRORS.GENERAL, '会話の結果が正しくありません。');
  let update;
  try {
    update = unpack(String(text));
  } catch {
    wrong();
  }
  const { script, items, flags, lastNoticeId, personalityChangePoint } = update;
  const newFlags = [...new Set(flags)].filter((flag) => isNew(player, flag));
  const notice = world.tables.noticeInfo.noticeInfoList.find(({ id }) => id === lastNoticeId);
  const isStep = newFlags.length > 0 || player.scripts.includes(script) ||
    lastNoticeId > player.lastNoticeId;
  const { most, mostOnce, kinds, pieces } = rules.talk;
  // The first wages are topped up for those who have little.
  const isHelp = !isStep && update.tolmi > most.tolmi && player.tolmi < mostOnce.tolmi &&
    !player.flags.includes(FLAG.openingDone) && !player.own.isHelped;
  const isTalk = !isStep && !isHelp && !flags.includes(FLAG.noTalk);

  const bounds = isStep || isHelp ? mostOnce : isTalk ? most : {};
  const counted = VALUES.filter((name) => name !== 'personalityChangePoint' && name !== 'lastNoticeId');
  const isTooMuch = counted.some((name) => Math.abs(update[name]) > (bounds[name] ?? 0));
  const areItemsFine = items.length <= kinds && items.every(([, num]) => num > 0 && num <= pieces);
  if (isTooMuch || !areItemsFine || (items.length && !isStep && !isTalk)) wrong();
  if (flags.some((flag) => !rules.talk.flags.includes(flag))) wrong();
  if (lastNoticeId && !notice) wrong();
  for (const [id] of items) infoOf(game, id);

  if (isHelp) player.own.isHelped = true;
  if (isTalk) {
    if (player.talkPoint <= 0) refuse(ERRORS.NO_TALK_POINT, 'いまは話せません。');
    --player.talkPoint;
    ++player.personalityChangePoint;
    if (++player.own.counter.talk >= 5) challengeDone(game, CHALLENGES.talk);
  }
  for (const meter of ['hungry', 'clean', 'fatigue']) {
    player[meter] = Math.max(0, Math.min(100, player[meter] + update[meter]));
  }
  gain(game, 'tolmi', update.tolmi);
  gain(game, 'mile', update.mile);
  if (update.exp > 0) grow(game, worth(game, update.exp));
  for (const item of items) give(game, item);
  if (personalityChangePoint >= 0) player.personalityChangePoint = Math.min(personalityChangePoint, 8);
  const personality = world.tables.miniMaster.personalities.find(({ id }) => {
    return id === update.personalityId;
  });
  if (personality) player.personality = personality.name;
  player.lastNoticeId = Math.max(player.lastNoticeId, lastNoticeId);
  player.scripts = player.scripts.filter((one) => one !== script);
  player.flags.push(...newFlags);
}

/** A stamp on the beginners' board needs its task to be done. */
function isNew({ flags }, flag) {
  const task = flag - FLAG.stamped;
  const isStamp = task >= 1 && task <= FLAG.boardSize;
  return flag !== FLAG.noTalk && !flags.includes(flag) && (!isStamp || flags.includes(FLAG.done + task));
}
