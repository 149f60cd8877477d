// What players do with the post: messages, presents and stamps, and who may send them to whom.
import { isDuring, period } from '../calendar.js';
import { ERRORS } from '../errors.js';
import { noteVisit, remember } from './histories.js';
import { lasts } from '../items.js';
import { deliver, letterOf, letterRecord, markOpened, readPosition, reply } from './letters.js';
import { answers, awaitAnswer, giveNeighbour } from './neighbours.js';
import { needs } from '../needs.js';
import { page } from '../paging.js';
import {
  CHALLENGES, challengeDone, checkText, findOther, FLAGS, isBlocked, realPlayer, rules, turnOn,
} from '../players.js';
import { readTable } from '../tables.js';
import { checkRoom, countOf, countsFully, giveAll, infoOf, useUp } from '../things.js';

needs({ own: { chats: [], isThanked: false } });

const NO_STAMP = -1;
const chats = readTable('chats.txt');
/** The game fills it in, so it needs nobody's eye. */
const PRESENT_TEXT = 'プレゼントを送ります。よかったら使って下さい！';
/** What a neighbour may write to a wish that he fulfils, and to his own favourite. */
const GIFT_WORDS = {
  tekipomul: [
    ['ほしいものリスト、見たてき！'],
    ['すきなものを、おすそわけてき。', 'はんぶんこは むずかしいから、まるごとあげるてき。',
      'べ、べつに、あまったわけじゃないてき。', 'ひとつ買ったら、みっつになったてき。ひとつ、どうぞてき。',
      'とちゅうで食べなかったのは、えらいてき？'],
  ],
  others: [
    ['ほしいものリスト、見たよ！', 'さがしていたのは、これですか？'],
    ['わたしの、おきにいりです。おすそわけ。', 'つくりすぎたので、手つだってください。',
      'すきなものは、だれかにあげたくなります。', 'ひと口だけ、あじみをしました。ひと口だけです。',
      'ひとりでひとつより、ふたりでひとつずつ。'],
  ],
};
const NOT_GIVEN = ['ItemInfoInternal', 'ItemInfoPurchase', 'ItemInfoVipShop', 'ItemInfoRecipe',
  'ItemInfoWishRecipe', 'ItemInfoCase', 'ItemInfoExchange'];

// Lists.

const list = (belongs, key) => (game, after, limit) => {
  const letters = game.common.letters.filter((letter) => belongs(letter, game.player));
  return page(letters, (letter) => letter[key], after, limit).map((one) => letterRecord(game, one));
};
const concerns = ({ to, from }, { id }) => to === id || from === id;

export const inbox = list(({ to, opened }, { id }) => to === id && !opened, 'key');
export const opened = list((letter, { id }) => letter.to === id && letter.opened, 'opened');
export const sent = list(({ from, type }, { id }) => from === id && type !== 'REQUEST_RESULT', 'key');
export const stamped = list((letter, player) => {
  return concerns(letter, player) && readPosition(letter, player) < letter.replies.length - 1;
}, 'stamped');

// Sending.

/** Whom the caller may reach. `levelRule` names the setting with which he keeps strangers off. */
export function receiver(game, id, levelRule) {
  const { player, players, refuse } = game;
  const other = findOther(game, id);
  const barred = (message) => refuse(ERRORS.ACTION_RESTRICTION, message);
  if (other.id === 'kuragepomul' || isBlocked(player, other)) barred('このユーザーには送れません。');
  if (player.friendIds.includes(other.id) || !other.actionRestriction) return other;
  const blocks = Object.values(players).filter(({ blacklistIds }) => blacklistIds.includes(player.id));
  if (blocks.length >= other.actionRestriction.accessBlockNum) barred('このユーザーには送れません。');
  const least = other.actionRestriction[levelRule];
  if (player.level < least) barred(`このユーザーに送れるのは、レベル${least}からです。`);
  return other;
}

/** The stamp is one that he has; it becomes the last one used. */
function useStamp({ player, world, refuse }, stampId, isRemembered = true) {
  const stamp = world.tables.noticeInfo.stampInfoList.find(([id]) => id === stampId);
  if (!stamp?.[2] && !player.stamps.includes(stampId)) refuse(ERRORS.GENERAL, 'そのスタンプは使えません。');
  if (isRemembered) player.stampHistories = [...new Set([stampId, ...player.stampHistories])];
}

/** Checks what the player has written, and posts it. */
export function send(game, agrees, letter) {
  const { player, now, refuse } = game;
  const { message, stampId, type } = letter;
  if (agrees) turnOn(game, FLAGS.agreedMonitoring);
  if (message && message !== PRESENT_TEXT) {
    if (player.textInputRestriction > now) refuse(ERRORS.ACTION_RESTRICTION, 'いまは文章を送れません。');
    if (!player.flags.includes(FLAGS.agreedMonitoring)) {
      refuse(ERRORS.NOT_AGREE_MONITORING, 'メッセージを送るには、メッセージ送信規約への同意が必要です。');
    }
    checkText(game, message, rules.mail.text);
  }
  if (stampId !== NO_STAMP) useStamp(game, stampId, type !== 'FRIEND_REQUEST');
  return deliver(game, { from: player, ...letter });
}

export function sendMessage(game, id, message, stampId, agrees) {
  if (!message && stampId === NO_STAMP) game.refuse(ERRORS.GENERAL, 'メッセージを入力してください。');
  const title = message?.split('\n').find((line) => line.trim()) ?? 'スタンプ';
  const letter = send(game, agrees, { to: receiver(game, id), title, message, stampId });
  if (agrees) remember(game, 'AgreeMonitoring', { agree: true });
  awaitAnswer(game, id, 'stamp', letter.key);
  return letter;
}

/** How many of an item are worn, or stand in one of the player's rooms. */
function inUse({ player, world, now }, id) {
  const countIn = ({ equipments, decoLayout }) => {
    const worn = Object.keys(equipments).filter((place) => place.endsWith('Id')).map((place) => equipments[place]);
    return [...worn, ...Object.values(decoLayout).flat().map(([one]) => one)].filter((one) => one === id).length;
  };
  // Once the event is over, nobody can clear its room.
  return Math.max(countIn(player), isDuring(world.valentine, now) ? countIn(player.own.valentine) : 0);
}

export function sendPresent(game, id, message, itemId, num, stampId, agrees) {
  const { player, world, refuse } = game;
  const to = receiver(game, id, 'presentMinLevel');
  const info = infoOf(game, itemId);
  const held = countOf(game, itemId);
  if (NOT_GIVEN.includes(info.type) || info.noGive || held === Infinity || num < 1) {
    refuse(ERRORS.GENERAL, `${info.name}は、プレゼントできません。`);
  }
  // A material in a room is the museum's.
  const spare = world.isMaterial(itemId) ? held : held - inUse(game, itemId);
  const isLast = lasts(info) && held === num; // of such things the giver keeps one
  if (spare < num || isLast) refuse(ERRORS.NO_ITEM, 'アイテムがたりません。');
  const gift = world.info(info.giftItemId ?? itemId);
  if (countOf({ player: to }, gift.id) + num > rules.most.stack) {
    refuse(ERRORS.GENERAL, `相手は、これ以上${gift.name}を所持することはできません。`);
  }
  useUp(game, itemId, num);

  const title = `${gift.name}のプレゼント`;
  const letter = send(game, agrees, { to, title, message, stampId, items: [[gift.id, num]] });
  if (to.wishItemIds.includes(gift.id)) ++player.own.counter.wishPresent;
  if (to.id === 'tekipomul') sendThanks(game, to);
  if (realPlayer(game, id)) noteVisit(game.as(to), player.id, 'PRESENT');
  challengeDone(game, CHALLENGES.present);
  remember(game, 'SendPresent', { targetId: id });
  giveNeighbour(game, id, [gift.id, num]);
  awaitAnswer(game, id, 'stamp', letter.key);
}

/** In his talk he says that it has been sent. */
function sendThanks(game, from) {
  const { player, world } = game;
  if (player.own.isThanked) return;
  player.own.isThanked = true;
  const { title, message, items } = rules.mail.thanks;
  deliver(game, { to: player, from, title, message, items: world.gains(items) });
}

export function agreeToMonitoring(game, agree) {
  const { player } = game;
  if (player.flags.includes(FLAGS.agreedMonitoring) === agree) return;
  player.flags = player.flags.filter((flag) => flag !== FLAGS.agreedMonitoring);
  if (agree) turnOn(game, FLAGS.agreedMonitoring);
  remember(game, 'AgreeMonitoring', { agree });
}

// Receiving.

function hasRoom(game, items) {
  let fits = true;
  checkRoom({ ...game, refuse: () => (fits = false) }, items);
  return fits;
}

/** The result is the keys of those that stay shut. One that is open already gives nothing again. Of a
 * single letter the game has asked whether points may go to waste; of many at once nobody has. */
export function open(game, keys, areMany) {
  const details = [];
  const shut = keys.filter((key) => {
    const letter = letterOf(game, key);
    if (letter?.to !== game.player.id || letter.type === 'FRIEND_REQUEST') return true;
    if (letter.opened) return false;
    const { from: senderId, items, travelGift = false, certInfoId = 0 } = letter;
    if (!hasRoom(game, items) || (areMany && !items.every((item) => countsFully(game, item)))) {
      game.told.materialFull = true;
      return true;
    }
    giveAll(game, items);
    markOpened(game, letter);
    readStamps(game, [key]);
    if (items.length) details.push({ senderId, items, certInfoId, travelGift });
    return false;
  });
  if (details.length) remember(game, 'OpenPresents', { details });
  return shut;
}

// Stamps.

export function sendStamp(game, key, stampId) {
  const { player, refuse } = game;
  const letter = letterOf(game, key);
  if (!letter?.from || !concerns(letter, player)) refuse(ERRORS.GENERAL, 'そのメッセージはありません。');
  receiver(game, letter.to === player.id ? letter.from : letter.to);
  if (letter.replies.length >= rules.mail.replies) refuse(ERRORS.GENERAL, 'これ以上、スタンプは送れません。');
  useStamp(game, stampId);
  return reply(game, letter, player.id, stampId);
}

export function readStamps(game, keys) {
  const letters = keys.map((key) => letterOf(game, key)).filter((one) => one && concerns(one, game.player));
  for (const letter of letters) letter.read[game.player.id] = letter.replies.length - 1;
}

answers({
  stamp(game, neighbour, key) {
    const letter = letterOf(game, key);
    markOpened(game, letter);
    if (letter.replies.length >= rules.mail.replies) return;
    reply(game, letter, neighbour.id, rules.mail.neighbourStamps[letter.type]);
  },
  /** One of the season comes first, and once a year. Of the others he has read each before one comes again. */
  write(game, from) {
    const { player: to, now } = game;
    const current = chats.filter(({ season }) => isDuring(period(season, now), now));
    const his = current.filter((one) => one.from === from.id);
    const isNew = ({ id }) => !to.own.chats.includes(id);
    const remembered = his.some(isNew) ? current : current.filter((one) => one.season || one.from !== from.id);
    to.own.chats = remembered.map(({ id }) => id).filter((id) => to.own.chats.includes(id));
    const chat = his.find((one) => one.season && isNew(one)) ?? his.find(isNew);
    if (!chat) return;
    to.own.chats.push(chat.id);
    deliver(game, { to, from, title: chat.message, message: chat.message });
  },
  /** Something small that the player wishes for or lacks to make it, or else what the neighbour likes best. */
  bring(game, from) {
    const { player: to, world, now } = game;
    const isUsable = (recipe) => isDuring(recipe, now) && (recipe.unlockLevel > 0 || countOf(game, recipe.id) > 0);
    const needed = Object.values(world.tables.itemInfo2.itemInfoMap)
      .filter((one) => to.wishItemIds.includes(one.makeItemId) && isUsable(one))
      .flatMap(({ needItems }) => needItems.filter(([id, num]) => countOf(game, id) < num));
    const isSmall = ({ id, priceTolmi, materialType, rare }) => {
      if (!world.isMaterial(id)) return priceTolmi > 0 && priceTolmi <= rules.mail.smallPresent;
      const isCommon = !materialType && !rare; // and of no season
      return isCommon && to.level >= rules.atelier.level && hasRoom(game, [[id, 1]]);
    };
    const smallOnes = (ids) => ids.map(world.info).filter(isSmall);
    const wished = smallOnes(to.wishItemIds)[0] ?? game.pick(smallOnes(needed.map(([id]) => id)));
    const gift = wished ?? world.info(from.wishItemIds[0]);
    const [forWish, favourite] = GIFT_WORDS[from.id] ?? GIFT_WORDS.others;
    const message = game.pick(wished ? forWish : favourite);
    deliver(game, { to, from, title: `${gift.name}のプレゼント`, message, items: [[gift.id, 1]] });
    noteVisit(game, from.id, 'PRESENT');
  },
});
