// The wish list: items, and at the same places how many of each.
import { ERRORS } from '../errors.js';
import { rules } from '../players.js';
import { countOf, infoOf } from '../things.js';

const NOT_WISHED = ['ItemInfoInternal', 'ItemInfoPurchase', 'ItemInfoVipShop', 'ItemInfoGuestCard'];
/** Of decorations and materials one may want more than one has. */
const MANY_WISHED = ['ItemInfoMaterial', 'ItemInfoSmallObj', 'ItemInfoOverWall',
  'ItemInfoOverFloor', 'ItemInfoCeiling'];

export function fulfilWish(player, id, num) {
  const place = player.wishItemIds.indexOf(id);
  if (place < 0 || num <= 0) return;
  player.wishItemNum[place] -= num;
  if (player.wishItemNum[place] <= 0) removeWish(player, id);
}

export function removeWish(player, id) {
  const place = player.wishItemIds.indexOf(id);
  if (place < 0) return;
  player.wishItemIds.splice(place, 1);
  player.wishItemNum.splice(place, 1);
}

const hasEnough = (game, info) => countOf(game, info.id) > 0 && !MANY_WISHED.includes(info.type);

export function wish(game, id, num) {
  const { player } = game;
  const info = infoOf(game, id);
  if (NOT_WISHED.includes(info.type) || !(num >= 1 && num <= rules.most.stack)) {
    game.refuse(ERRORS.GENERAL, 'ほしいものリストに追加できません。');
  }
  if (hasEnough(game, info)) game.refuse(ERRORS.ALREADY_HAVE, 'すでに持っているアイテムです。');
  const place = player.wishItemIds.indexOf(id);
  if (place >= 0) return void (player.wishItemNum[place] = num);
  if (player.wishItemIds.length >= rules.most.wishes) {
    game.refuse(ERRORS.WISHLIST_IS_FULL, 'ほしいものリストがいっぱいです。', rules.most.wishes);
  }
  player.wishItemIds.push(id);
  player.wishItemNum.push(num);
}

/** What can't be wished for is told, by item; the others are added. An item that comes several
 * times is wished for as often. */
export function wishAll(game, ids) {
  const told = {};
  for (const id of new Set(ids)) {
    const info = game.world.info(id);
    if (!info || NOT_WISHED.includes(info.type)) {
      told[id] = 'ほしいものリストに追加できません。';
    } else if (hasEnough(game, info)) {
      told[id] = `${info.name}は、すでに持っているアイテムです。`;
    } else {
      wish(game, id, Math.min(ids.filter((one) => one === id).length, rules.most.stack));
    }
  }
  return told;
}
