import { action, query } from '../../game/action.js';
import { buyForKmoney, vipShop } from '../../game/offers.js';

export const rpc = {
  getVipShop: query((game) => ({ items: vipShop(game) })),
  'buy(int, int)': action(buyForKmoney),
};
