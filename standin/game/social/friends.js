// How players become friends: by a request in the post, and by notices on the board.
import { ERRORS } from '../errors.js';
import { remember } from './histories.js';
import { deliver, letterOf, markOpened } from './letters.js';
import { receiver, send } from './mail.js';
import { needs } from '../needs.js';
import { answers, awaitAnswer } from './neighbours.js';
import {
  CHALLENGES, challengeDone, checkText, findOther, FLAGS, HOUR, isBlocked, others, realPlayer, rules,
  turnOn,
} from '../players.js';
import { isoDate, isoDateOfPast } from '../records.js';
import { readTable } from '../tables.js';
import { perWorld } from '../world.js';

const DAY = 24 * HOUR;
const NO_LIMIT = -1;
const REQUEST = { type: 'FRIEND_REQUEST', title: 'ぽむる友申請' };

needs({ own: { notice: null } });

// Requests.

const isFull = ({ friendIds, maxFriendNum }) => friendIds.length >= maxFriendNum;
const openRequests = ({ common }, from, to) => common.letters.filter((letter) => {
  return letter.type === REQUEST.type && !letter.opened && letter.from === from.id && letter.to === to.id;
});

function checkPlaces({ player, refuse }, other) {
  if (isFull(player)) refuse(ERRORS.GENERAL, 'これ以上、ぽむる友を増やせません。');
  if (isFull(other)) refuse(ERRORS.GENERAL, `${other.userName}さんは、これ以上ぽむる友を増やせません。`);
}

export function request(game, id, message, isRecruit, agrees, stampId) {
  const { player, refuse } = game;
  const to = receiver(game, id, 'friendRequestMinLevel');
  if (player.friendIds.includes(id)) refuse(ERRORS.GENERAL, 'すでにぽむる友です。');
  if (openRequests(game, player, to).length) refuse(ERRORS.GENERAL, 'すでに申請しています。');
  checkPlaces(game, to);
  const letter = send(game, agrees, { ...REQUEST, to, message, stampId, isRecruit });
  challengeDone(game, CHALLENGES.request);
  if (agrees) remember(game, 'AgreeMonitoring', { agree: true });
  awaitAnswer(game, id, 'accept', letter.key);
  return letter;
}

/** Either may be a neighbour, who keeps no list. */
function befriend(game, asker, asked) {
  for (const [one, other] of [[asker, asked], [asked, asker]]) {
    for (const letter of openRequests(game, one, other)) markOpened(game, letter);
    if (!one.own) continue;
    one.friendIds = [...new Set([...one.friendIds, other.id])];
    if (one.friendIds.length >= 2) turnOn(game.as(one), FLAGS.twoFriends);
  }
  if (!asker.own) return;
  deliver(game, {
    type: 'REQUEST_RESULT', to: asker, from: asked, title: 'ぽむる友になりました',
    message: `${asked.userName}さんが、ぽむる友申請を承認しました。`,
  });
}

function requestToCaller(game, key) {
  const letter = letterOf(game, key);
  const isOwn = letter?.type === REQUEST.type && letter.to === game.player.id;
  return isOwn ? letter : game.refuse(ERRORS.GENERAL, 'その申請はありません。');
}

export function accept(game, key) {
  const { player, refuse } = game;
  const letter = requestToCaller(game, key);
  // The game asks again when it has had no answer.
  if (player.friendIds.includes(letter.from)) return markOpened(game, letter);
  const asker = findOther(game, letter.from);
  if (letter.opened || isBlocked(player, asker)) refuse(ERRORS.GENERAL, 'その申請は、もう承認できません。');
  // The game knows this refusal by its words, and then rejects the request.
  if (isFull(asker) && !isFull(player)) refuse(ERRORS.GENERAL, '相手のぽむる友がいっぱいです');
  checkPlaces(game, asker);
  befriend(game, asker, player);
  if (letter.isRecruit && player.own.notice?.num > 0) --player.own.notice.num;
}

/** The one who asked isn't told. */
export function reject(game, key) {
  const letter = requestToCaller(game, key);
  if (game.player.friendIds.includes(letter.from)) game.refuse(ERRORS.GENERAL, 'もう、ぽむる友になっています。');
  return markOpened(game, letter);
}

// The board.

function noticeBy({ id, level }, now, { below, above, days, ...rest }) {
  const isForAll = below === 0 && above === 0;
  return {
    userDataId: id, level: above,
    _minLevel: isForAll ? 1 : Math.max(1, level + below),
    _maxLevel: isForAll ? rules.board.topLevel : level + above,
    created: isoDateOfPast(now), period: isoDate(now + days * DAY), ...rest,
  };
}

const neighboursNotices = perWorld((world, now) => readTable('board.txt').map((row, i) => {
  const { id, window, strokes: strokeFrequency, num = NO_LIMIT, message } = row;
  const fields = { below: -window, above: window, days: 7, strokeFrequency, message, num };
  return noticeBy(world.neighbours.find((one) => one.id === id), now - (5 + 9 * i) * HOUR, fields);
}));

const isUp = (notice, now) => Boolean(notice) && notice.num !== 0 && now < Date.parse(notice.period);
const suits = (notice, { level }) => notice._minLevel <= level && level <= notice._maxLevel;
const isStranger = ({ player }, other) => !player.friendIds.includes(other.id) && !isBlocked(player, other);

export const ownNotice = ({ player, now }) => (isUp(player.own.notice, now) ? player.own.notice : null);
export const takeDownNotice = ({ player }) => void (player.own.notice = null);

export function putUpNotice(game, below, above, days, strokeFrequency, message, num) {
  const { player, now, refuse } = game;
  const places = player.maxFriendNum - player.friendIds.length;
  if (places <= 0) refuse(ERRORS.GENERAL, 'これ以上、ぽむる友を増やせません。');
  const isSound = below <= 0 && above >= 0 && days >= 2 && days <= 7 &&
    strokeFrequency >= 0 && strokeFrequency <= 4 && (num === NO_LIMIT || (num >= 1 && num <= places));
  if (!isSound) refuse(ERRORS.GENERAL, 'その条件では募集できません。');
  if (message && player.textInputRestriction > now) refuse(ERRORS.ACTION_RESTRICTION, 'いまは文章を書けません。');
  checkText(game, message, rules.board.text);
  const notice = noticeBy(player, now, { below, above, days, strokeFrequency, message, num });
  const reader = others(game).find((one) => {
    const mayAsk = one.level >= player.actionRestriction.friendRequestMinLevel;
    return rules.board.readers.includes(one.id) && isStranger(game, one) && suits(notice, one) && mayAsk;
  });
  player.own.awaited = player.own.awaited.filter(({ what }) => what !== 'answerNotice');
  awaitAnswer(game, reader?.id, 'answerNotice');
  return (player.own.notice = notice);
}

/** Those that are meant for the caller, the latest first. */
export function findNotices(game) {
  const { player, players, now } = game;
  const written = Object.keys(players).map((id) => realPlayer(game, id)?.own.notice);
  return [...written, ...neighboursNotices(game)]
    .filter((notice) => isUp(notice, now) && suits(notice, player))
    .filter(({ userDataId }) => isStranger(game, findOther(game, userDataId)))
    .sort((a, b) => Date.parse(b.created) - Date.parse(a.created));
}

answers({
  accept(game, neighbour, key) {
    const letter = letterOf(game, key);
    if (!letter || letter.opened) return; // his own request was accepted meanwhile
    if (isStranger(game, neighbour) && !isFull(game.player)) befriend(game, game.player, neighbour);
    markOpened(game, letter);
  },
  answerNotice(game, from) {
    const { player: to } = game;
    if (!ownNotice(game) || !isStranger(game, from) || openRequests(game, from, to).length) return;
    deliver(game, { ...REQUEST, to, from, message: '募集を見ました。なかよくしてください！', isRecruit: true });
  },
});
