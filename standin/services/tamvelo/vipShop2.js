import { action, query } from '../../game/action.js';
import { buyForKmoney, vipShop } from '../../game/shops/offers.js';

export const rpc = {
  getVipShop: query((game) => ({ items: vipShop(game) })),
  'buy(int, int)': action(buyForKmoney),
};
