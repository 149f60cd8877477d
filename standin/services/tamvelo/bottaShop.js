import { action, query } from '../../game/action.js';
import { drawMaterial, todaysSet } from '../../game/shops/lottery.js';

export const rpc = {
  getShop: query(todaysSet),
  'buy({dayOfWeek: int, items: [[int]]}, int, int)': action(drawMaterial),
};
