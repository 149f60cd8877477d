import { action, query } from '../../game/action.js';
import { isDuring } from '../../game/calendar.js';
import { buyForMedals, medalShop } from '../../game/shops/offers.js';

export const rpc = {
  getMedalShop: query((game) => ({ items: medalShop(game).filter((one) => isDuring(one, game.now)) })),
  'buy(int, int)': action(buyForMedals),
};
