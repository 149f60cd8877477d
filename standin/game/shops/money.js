// Paying. Prices are the server's own; one that the game sends only says what the player has seen.
import { ERRORS } from '../errors.js';
import { kmoneyOf } from '../players.js';

/** In the order in which they are spent. */
const KMONEY = ['freeKmoney', 'premiumKmoney', 'purchasedKmoney'];
const LACKS = {
  tolmi: [ERRORS.NO_TOLMI, 'トルミがたりません。'],
  kmoney: [ERRORS.NO_KMONEY, 'Kマネーがたりません。'],
  mile: [ERRORS.NO_MILE, 'マイルがたりません。'],
  medal: [ERRORS.GENERAL, 'おおきなメダルがたりません。'],
};

/** Takes "tolmi", "kmoney", "mile" or "medal", or refuses. The result is what `refund` gives back. */
export function pay({ player, refuse }, currency, price) {
  const isKmoney = currency === 'kmoney';
  if ((isKmoney ? kmoneyOf(player) : player[currency]) < price) refuse(...LACKS[currency]);
  const paid = {};
  for (const purse of isKmoney ? KMONEY : [currency]) {
    paid[purse] = Math.min(player[purse], price);
    player[purse] -= paid[purse];
    price -= paid[purse];
  }
  return paid;
}

/** For what free K-money can't buy. */
export function payWithoutFreeKmoney({ player, refuse }, price) {
  const { freeKmoney } = player;
  if (kmoneyOf(player) - freeKmoney < price) refuse(...LACKS.kmoney);
  player.freeKmoney = 0;
  pay({ player, refuse }, 'kmoney', price);
  player.freeKmoney = freeKmoney;
}

export function refund({ player }, paid) {
  for (const [purse, amount] of Object.entries(paid)) player[purse] += amount;
}

export function checkPrice({ refuse }, seen, ...prices) {
  if (!prices.includes(seen)) refuse(ERRORS.GENERAL, '価格が変わりました。もう一度ためしてください。');
}
