// The town's shop, which has other things for each player each morning. A slot is sold as a whole.
import { dayOf, startOfDay } from '../calendar.js';
import { ERRORS } from '../errors.js';
import { remember } from '../social/histories.js';
import { lasts } from '../items.js';
import { pay } from './money.js';
import { needs } from '../needs.js';
import { CHALLENGES, challengeDone, rules } from '../players.js';
import { isoDate } from '../records.js';
import { checkRoom, countOf, equip, give, isEquipment } from '../things.js';
import { eventGoods } from '../events/valentine.js';

const HELD = -1;

needs({ own: { shop: null } });

const DECORATIONS = ['ItemInfoSmallObj', 'ItemInfoOverWall', 'ItemInfoOverFloor', 'ItemInfoCeiling'];
const allGoods = ({ world }) => Object.values(world.tables.itemInfo2.itemInfoMap)
  .filter(({ unlockShopLevel, priceTolmi }) => unlockShopLevel > 0 && priceTolmi > 0);
const opening = (day) => isoDate(startOfDay(day, rules.shop.opens));

const slotOf = (info, index, num, unlockLevel) => ({
  index, itemInfoId: info.id, num, unlockLevel,
  priceTolmi: info.priceTolmi ?? 0, priceKmoney: info.priceKmoney ?? 0,
});

/** What he may find on the shelves: no decorations before he can place them. */
export const goods = (game) => allGoods(game).filter(({ unlockShopLevel, type }) => {
  return unlockShopLevel <= game.player.shopLevel && (game.player.level >= rules.atelier.level || !DECORATIONS.includes(type));
});

/** The first slots hold what is needed every day, and the others anything but what costs K-money. */
function shelves(game, kmoneyItem) {
  const { pick } = game;
  const { slotLevels, staples, pieces } = rules.shop;
  const onSale = goods(game).filter(({ id }) => id !== kmoneyItem?.itemInfoId);
  return slotLevels.slice(0, onSale.length).map((level, index) => {
    const needed = onSale.filter(({ type }) => type === staples[index]);
    const [info] = onSale.splice(onSale.indexOf(pick(needed.length ? needed : onSale)), 1);
    return slotOf(info, index, pieces, level);
  });
}

/** What he lacks and the shelves will hardly have for him: lasting things of higher shop levels, or of the highest. */
function rareGoods(game) {
  const { level, shopLevel, own: { shop } } = game.player;
  const least = Math.min(shopLevel + 1, rules.shop.rareFrom);
  const hasFound = ({ id }) => countOf(game, id) > 0 || shop?.holdItem?.itemInfoId === id;
  return allGoods(game).filter((info) => {
    return info.unlockShopLevel >= least && info.needLv <= level && lasts(info) && !hasFound(info);
  });
}

/** One thing for K-money, for some days. It takes the place of the shopkeeper's talk, so beginners get
 * none, and as many days without one follow. */
function premiumSlot(game, day) {
  const { premiumDays, premiumLevel, slotLevels, tolmiForKmoney } = rules.shop;
  const priced = ({ priceTolmi, ...info }) => ({ ...info, priceKmoney: 10 * Math.ceil(priceTolmi / tolmiForKmoney / 10) });
  const period = Math.floor(day / premiumDays);
  const next = opening((period + 1) * premiumDays);
  const { shop } = game.player.own;
  const isOffered = period % 2 === 0 && game.player.level >= premiumLevel;
  const rare = isOffered ? rareGoods(game) : [];
  const fresh = rare.length ? slotOf(priced(rare[(period / 2) % rare.length]), slotLevels.length, 1, 0) : null;
  return {
    kmoneyItem: (shop?.nextKmoneyItemRefreshDate === next && shop.kmoneyItem) || fresh,
    nextKmoneyItemRefreshDate: next,
  };
}

/** The valentine event's goods come behind what is needed every day, and those of a new level don't wait for the
 * morning. He has the `known` ones already. The game says of every material that it isn't sold in threes, so these
 * aren't. */
function addEventGoods(game, known = []) {
  const { items } = game.player.own.shop;
  const { slotLevels, staples, materialPieces } = rules.shop;
  eventGoods(game).forEach((info, i) => {
    if (known.some((slot) => slot?.itemInfoId === info.id)) return;
    const index = staples.length + i;
    items[index] = slotOf(info, index, materialPieces, slotLevels[index]);
  });
}

/** Other things on all shelves; what was put aside stays. */
export function refill(game) {
  const { own } = game.player;
  const day = dayOf(game.now, rules.shop.opens);
  const premium = premiumSlot(game, day);
  own.shop = {
    items: shelves(game, premium.kmoneyItem),
    holdItem: own.shop?.holdItem ?? null,
    refreshDate: opening(day + 1),
    ...premium,
  };
  addEventGoods(game);
  return own.shop;
}

/** What the history keeps of a shop. */
export const stockOf = ({ items }) => ({ items: items.map(({ itemInfoId }) => ({ itemInfoId })) });

function restock(game) {
  const shop = refill(game);
  // Its entry is none for the changes of the call that found the shop stale.
  remember(game.as(game.player), 'RefreshShop', { shop: stockOf(shop) });
  return shop;
}

export function todaysShop(game) {
  const { own } = game.player;
  if (own.shop?.refreshDate !== opening(dayOf(game.now, rules.shop.opens) + 1)) {
    restock(game);
    game.keep(); // a refusal shows it to the player
  }
  addEventGoods(game, [...own.shop.items, own.shop.holdItem]);
  return own.shop;
}

const refuseAsChanged = ({ player, refuse }, why = 'ショップの商品が入れ替わりました。') => {
  refuse(ERRORS.SHOP_ITEM_CHANGED, why, player.own.shop);
};

/** The slot that the player sees before him, if it is still there. */
function chosenSlot(game, index, itemInfoId) {
  const { player, refuse } = game;
  const seen = player.own.shop;
  const shop = todaysShop(game);
  const slot = [...shop.items, shop.holdItem, shop.kmoneyItem].find((one) => one?.index === index);
  const isYesterdays = seen !== shop && shop.items.includes(slot);
  if (isYesterdays || slot?.itemInfoId !== itemInfoId) refuseAsChanged(game);
  // The game hasn't heard of it when an answer was lost.
  if (slot.num === 0) refuseAsChanged(game, 'その商品は売り切れです。');
  if (slot.unlockLevel > player.level) {
    refuse(ERRORS.NO_SHOP_ITEM, `レベル${slot.unlockLevel}から買えます。`);
  }
  return slot;
}

export function buy(game, index, itemInfoId, withEquip) {
  const slot = chosenSlot(game, index, itemInfoId);
  checkRoom(game, [[itemInfoId, slot.num]]);
  pay(game, 'tolmi', slot.priceTolmi);
  pay(game, 'kmoney', slot.priceKmoney);
  give(game, [itemInfoId, slot.num]);
  remember(game, 'BuyItem', { shopItem: slot });
  slot.num = 0;
  challengeDone(game, CHALLENGES.buy);
  const info = game.world.info(itemInfoId);
  if (withEquip && isEquipment(info) && info.needLv <= game.player.level) equip(game, { itemInfoId });
}

/** What was put aside before goes back on the shelf. */
export function hold(game, index, itemInfoId) {
  const slot = chosenSlot(game, index, itemInfoId);
  const { shop } = game.player.own;
  if (!shop.items.includes(slot)) game.refuse(ERRORS.GENERAL, 'その商品は、取り置きできません。');
  remember(game, 'HoldItem', { prevHoldItemId: shop.holdItem?.itemInfoId ?? -1, holdItemId: itemInfoId });
  shop.items[index] = shop.holdItem ? { ...shop.holdItem, index } : { ...slot, num: 0 };
  return (shop.holdItem = { ...slot, index: HELD });
}

export function renewSoldOut(game) {
  const seen = game.player.own.shop;
  const shop = todaysShop(game);
  if (shop !== seen) return shop;
  if (shop.items.some(({ num }) => num > 0)) refuseAsChanged(game);
  return restock(game);
}
