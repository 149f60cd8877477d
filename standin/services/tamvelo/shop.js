import { action, query } from '../../game/action.js';
import { buy, hold, renewSoldOut, todaysShop } from '../../game/shops/shop.js';

export const rpc = {
  getShop: query(todaysShop),
  'buy(int, int, flag)': action(buy),
  'hold(int, int)': query(hold),
  refresh: query(renewSoldOut),
};
