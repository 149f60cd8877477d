// Wonder goods: used up at once, with an effect of their own.
import { ERRORS } from './errors.js';
import { remember } from './social/histories.js';
import { CHALLENGES, challengeDone, rules, takeOffer } from './players.js';
import { refill, stockOf } from './shops/shop.js';
import { extend, infoOf, useUp } from './things.js';

export const WONDERS = {
  20000: (game) => refill(game),
  20001: (game) => startEffect(game, 'friendBadgeExpire'),
  20002: ({ player }) => void (player.fatigue = 0),
  20003: (game) => startEffect(game, 'happyFlowerExpire'),
  20005: (game) => grant(game, 'enablePetitFriendBadge'),
  20006: (game) => grant(game, 'enableFreeTravel'),
};
const FRIEND_BADGE = 20001;
/** What videos give now and then without an item, and from when on they do again. */
export const FREE = {
  20005: ['availablePetitFriendBadge', 'petitFriendBadge'],
  20006: ['availableFreeTravel', 'freeTravel'],
};

function startEffect(game, date) {
  if (game.player[date] > game.now) game.refuse(ERRORS.ALREADY_USING, 'まだ効果が続いています。');
  extend(game, date, rules.wonderHours);
}

function grant(game, name) {
  if (game.player[name]) game.refuse(ERRORS.ALREADY_USING, 'まだ使っていないものがあります。');
  game.player[name] = true;
}

export function useWonder(game, id, isFree) {
  if (!WONDERS[infoOf(game, id, 'ItemInfoFushigi').id]) game.refuse(ERRORS.GENERAL, 'ここでは使えません。');
  if (isFree) {
    takeOffer(game, ...(FREE[id] ?? game.refuse(ERRORS.GENERAL, 'アイテムが必要です。')));
  } else {
    useUp(game, id);
  }
  if (id === FRIEND_BADGE) challengeDone(game, CHALLENGES.badge);
  const shop = WONDERS[id](game);
  remember(game, 'UseFushigi', { shop: shop && stockOf(shop) });
  return shop;
}
