// The post. A letter is kept once, for its sender and its receiver; nobody else learns of it.
import { needs } from '../needs.js';
import { newKey } from '../paging.js';
import { HOUR, rules } from '../players.js';
import { isoDate, isoDateOfPast } from '../records.js';

const DAY = 24 * HOUR;

needs({
  common: { letters: [] },
  onEnter({ common, now }) {
    const oldest = now - rules.mail.keptDays * DAY;
    const opened = {}; // how many, by the receiver
    const isKept = (letter) => {
      if (!letter.opened) return !(letter.expire !== null && letter.expire <= now);
      opened[letter.to] = (opened[letter.to] ?? 0) + 1;
      return letter.created > oldest && opened[letter.to] <= rules.mail.kept;
    };
    common.letters = common.letters.reverse().filter(isKept).reverse(); // the latest stay
  },
});

/** `to` and `from` are players or neighbours; without `from` it is the operators'. `more` is for the
 * receiver's history: `travelGift`. A `stampId` is its first reply. */
export function deliver(game, { to, from, type, title, message = null, items = [], stampId = -1, ...more }) {
  const { common, now } = game;
  const letter = {
    key: newKey(game), type: type ?? (items.length ? 'PRESENT' : 'MESSAGE'),
    to: to.id, from: from?.id ?? null, fromPersonId: from?.personId ?? null,
    // No list has room for more than 28 characters, and in the letter the whole text stands below.
    title: title.replace(/(?<=^.{27}).{2,}/su, '…'),
    message, items: items.map(([id, num]) => [id, num, null]),
    created: now,
    // What a player has given or earned is never lost.
    expire: items.length && !from && !more.certInfoId ? now + rules.mail.giftDays * DAY : null,
    opened: null, // a key, as is `stamped`
    stamped: null, replies: [], read: {},
    ...more,
  };
  common.letters.push(letter);
  if (stampId !== -1) reply(game, letter, from.id, stampId);
  return letter;
}

/** Who answers has seen what came before. */
export function reply(game, letter, sender, stampId) {
  letter.read[sender] = letter.replies.push({ stampId, sender, date: isoDateOfPast(game.now) }) - 1;
  letter.stamped = newKey(game);
  return letter.replies.at(-1);
}

export const markOpened = (game, letter) => void (letter.opened ??= newKey(game));
export const letterOf = ({ common }, key) => common.letters.find((one) => one.key === key);
export const readPosition = (letter, { id }) => letter.read[id] ?? -1;

export function letterRecord({ player }, letter) {
  const { key, type, to, from, fromPersonId, title, message, items, replies, opened, expire } = letter;
  return {
    keyString: key, type, to, from, fromPersonId, title, message, items, replies,
    status: opened ? 'OPENED' : 'UNOPENED',
    _opened: opened, _sent: key, _stampIndex: letter.stamped,
    created: isoDateOfPast(letter.created), expire: expire && isoDate(expire),
    readPosition: readPosition(letter, player),
  };
}
