// The town's shop, which has other things for each player each morning.
import { dayOf } from './calendar.js';
import { HOUR, rules } from './players.js';

/** Other things on all shelves; what was put aside stays. */
export function refill(game) {
  const { player, world, now, pick } = game;
  const { slots, pieces, opens, premiumDays } = rules.shop;
  const day = dayOf(now - opens * HOUR);
  const infos = Object.values(world.tables.itemInfo2.itemInfoMap);
  const onSale = infos.filter(({ unlockShopLevel, priceTolmi }) => {
    return unlockShopLevel > 0 && unlockShopLevel <= player.shopLevel && priceTolmi > 0;
  });
  const entry = (info, index, num) => ({
    index, itemInfoId: info.id, num, unlockLevel: info.needLv, priceTolmi: info.priceTolmi ?? 0,
    priceKmoney: info.priceKmoney ?? 0, priceRareItems: info.priceRareItems ?? null,
  });
  const items = [];
  while (items.length < slots && onSale.length) {
    const info = pick(onSale);
    onSale.splice(onSale.indexOf(info), 1);
    items.push(entry(info, items.length, pieces));
  }
  const premium = infos.filter((info) => info.priceKmoney > 0 && info.type !== 'ItemInfoGift');
  const period = Math.floor(day / premiumDays);
  const opening = (someDay) => new Date(someDay * 24 * HOUR + (opens - 9) * HOUR).toISOString();
  player.own.shop = {
    items,
    holdItem: player.own.shop?.holdItem ?? null,
    refreshDate: opening(day + 1),
    kmoneyItem: entry(premium[period % premium.length], slots, 1),
    nextKmoneyItemRefreshDate: opening((period + 1) * premiumDays),
  };
  return player.own.shop;
}
