// The shops whose lists are the same for everybody: for K-money, for medals and for real money.
import { isDuring, startAndEnd } from '../calendar.js';
import { ERRORS } from '../errors.js';
import { remember } from '../social/histories.js';
import { pay, payWithoutFreeKmoney } from './money.js';
import { rules } from '../players.js';
import { isoDate } from '../records.js';
import { readTable } from '../tables.js';
import { checkRoom, countOf, give, giveAll } from '../things.js';
import { perWorld } from '../world.js';

const PURCHASED_KMONEY = 30005;

const AD_FREE_DAYS = 30004;

const listOf = (shop, fields) => perWorld((world, now) => {
  return readTable('shops.txt').filter((row) => row.shop === shop).map((row, index) => {
    const { startDate, endDate } = startAndEnd(row.season, now);
    return {
      index, num: 1, unlockLevel: 0, explain: '',
      ...(row.season && { startDate: isoDate(startDate), endDate: isoDate(endDate) }),
      ...fields(row, world.gains(row.contains)),
    };
  });
});

const counted = (row, items) => ({
  itemInfoId: row.id, productName: row.name, priceKmoney: row.price, items,
  buyableNum: row.times, priority: row.order,
});

export const vipShop = listOf('vip', (row, items) => ({
  ...counted(row, items), flag: row.flag ?? 0, purchasedKmoney: items.some(([id]) => id === AD_FREE_DAYS),
  num: items.length === 1 && items[0][0] !== AD_FREE_DAYS ? items[0][1] : 1,
}));
export const medalShop = listOf('medal', (row, [[itemInfoId, num]]) => ({
  itemInfoId, num, priceMedal: row.price, category: row.category,
}));
export const products = listOf('store', (row, items) => ({
  ...counted(row, items), productId: row.category, priceReal: row.worth ?? row.price,
  num: items.find(([id]) => id === PURCHASED_KMONEY)?.[1] ?? 1, ...rules.store.popup,
}));

/** The entry of such a list, if this player may buy it now. */
export function offered(game, list, index, itemInfoId) {
  const { player, now, refuse } = game;
  const entry = list[index];
  const isLinedUp = entry?.itemInfoId === itemInfoId && isDuring(entry, now) &&
    (!entry.flag || player.flags.includes(entry.flag));
  if (!isLinedUp) refuse(ERRORS.NO_SHOP_ITEM, 'その商品は、いまは販売されていません。');
  if (entry.buyableNum > 0 && countOf(game, itemInfoId) >= entry.buyableNum) {
    refuse(ERRORS.MAX_BUY, `${entry.productName}はもう購入できません。`);
  }
  return entry;
}

/** The entry's own item counts how often it was bought. That stack always has room for as many `pieces` as
 * the entry says to sell, or the game would refuse to buy more. */
export function deliver(game, { itemInfoId, items }, pieces = 1) {
  giveAll(game, items);
  if (countOf(game, itemInfoId) + pieces < rules.most.stack) give(game, [itemInfoId, 1]);
}

export function buyForKmoney(game, index, itemInfoId) {
  const entry = offered(game, vipShop(game), index, itemInfoId);
  if (entry.purchasedKmoney) payWithoutFreeKmoney(game, entry.priceKmoney);
  else pay(game, 'kmoney', entry.priceKmoney);
  checkRoom(game, entry.items);
  deliver(game, entry, entry.num);
  remember(game, 'BuyItem', { shopItem: { itemInfoId, productName: entry.productName } });
}

export function buyForMedals(game, index, itemInfoId) {
  const { num, priceMedal } = offered(game, medalShop(game), index, itemInfoId);
  pay(game, 'medal', priceMedal);
  checkRoom(game, [[itemInfoId, num]]);
  give(game, [itemInfoId, num]);
  remember(game, 'BuyItem', { shopItem: { itemInfoId, num } });
}
