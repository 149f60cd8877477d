// The material lottery, with a set of its own for each day of the week; and the slot machine.
import { weekdayOf } from '../calendar.js';
import { ERRORS } from '../errors.js';
import { remember } from '../social/histories.js';
import { checkPrice, pay } from './money.js';
import { needs } from '../needs.js';
import { countToday, rules, today } from '../players.js';
import { readTable } from '../tables.js';
import { checkRoom, countOf, give, useUp } from '../things.js';
import { perWorld } from '../world.js';

const STATUS = { neverDrawn: 0, drawn: 1, inDustBox: 2 };
const SLOT_TICKET = 30002;

needs({
  player: ({ now }) => {
    const counter = [rules.lottery.opens, 0, now];
    return { bottaShopKmoneyCounter: counter, bottaShopTolmiCounter: counter, bottaShopFreeCounter: counter };
  },
  own: { lotteryMarks: {} }, // by the day of the week: each material's status
  onEnter({ player, now }) {
    if (player.level >= rules.lottery.level) player.bottaShopCreateAt ??= now;
  },
});

export function todaysSet({ player, world, now }) {
  const day = weekdayOf(now, rules.lottery.opens);
  const set = world.tables.miniMaster.bottaItems.find(({ dayOfWeek }) => dayOfWeek === day);
  const marks = player.own.lotteryMarks[day] ?? {};
  return { ...set, items: set.items.map(([id, weight]) => [id, weight, marks[id] ?? STATUS.neverDrawn]) };
}

/** By the number of the method: the counter of the day, and how the next draw is paid. */
const METHODS = [
  ['bottaShopKmoneyCounter', (game, count, seenPrice) => {
    const { kmoney, kmoneyDraws } = rules.lottery;
    if (count >= kmoneyDraws) game.refuse(ERRORS.MAX_BUY, '今日はもうKマネーで購入できません。');
    checkPrice(game, seenPrice, kmoney);
    pay(game, 'kmoney', kmoney);
  }],
  ['bottaShopTolmiCounter', (game, count, seenPrice) => {
    const prices = game.world.tables.miniMaster.bottaShopPrices;
    const price = prices[count] ?? prices.at(-1);
    checkPrice(game, seenPrice, price);
    pay(game, 'tolmi', price);
  }],
  ['bottaShopFreeCounter', ({ refuse }, count) => {
    if (count >= rules.lottery.freeDraws) refuse(ERRORS.REWARD_LIMIT, '今日の無料クジは、もう引いています。');
  }],
];

/** Of the set that the game sends, only the dust box counts, and only for what was drawn before. */
function marksOf({ refuse }, set, sent) {
  const isSame = sent.dayOfWeek === set.dayOfWeek &&
    `${sent.items.map(([id]) => id)}` === `${set.items.map(([id]) => id)}`;
  if (!isSame) refuse(ERRORS.SHOP_ITEM_CHANGED, '日が変わって、今日のそざいが変更されました。', set);
  return Object.fromEntries(set.items.map(([id, , status], i) => {
    if (status === STATUS.neverDrawn) return [id, status];
    return [id, sent.items[i][2] === STATUS.inDustBox ? STATUS.inDustBox : STATUS.drawn];
  }));
}

export function drawMaterial(game, sent, seenPrice, method) {
  const { player, now, refuse } = game;
  const set = todaysSet(game);
  const marks = marksOf(game, set, sent);
  const wanted = set.items.filter(([id]) => marks[id] !== STATUS.inDustBox);
  if (!wanted.length) refuse(ERRORS.GENERAL, 'これ以上、ゴミ箱にいれることはできません');
  const drawable = wanted.filter(([id]) => countOf(game, id) < game.world.info(id).limitNum);
  if (!drawable.length) refuse(ERRORS.GENERAL, 'きょうのそざいは、どれもこれ以上持てません。');
  const [counter, payFor] = METHODS[method] ?? refuse(ERRORS.GENERAL, 'その買いかたはありません。');
  payFor(game, today(player[counter], now), seenPrice);
  player[counter] = countToday(player[counter], now);

  const id = game.draw(drawable);
  checkRoom(game, [[id, 1]]);
  give(game, [id, 1]);
  player.own.lotteryMarks[set.dayOfWeek] = { ...marks, [id]: STATUS.drawn };
  remember(game, 'Botta', { bottaItem: [id, 0, STATUS.drawn] });
  game.told.additional = todaysSet(game);
  // The game takes the first item of the change record for the prize.
  game.certificatesWait = true;
}

const slotPrizes = perWorld((world) => {
  return readTable('slot.txt').map(({ prize, weight }) => [world.gains(prize)[0], weight]);
});

export function playSlot(game) {
  if (!countOf(game, SLOT_TICKET)) game.refuse(ERRORS.NO_SLOT_TICKET, 'スロットチケットがありません。');
  useUp(game, SLOT_TICKET);
  const [id, num] = game.draw(slotPrizes(game));
  give(game, [id, num]);
  // The game names the entry's item for the prize, and that mustn't be the ticket.
  remember(game, 'PlaySlot', { changeValues: { items: { [id]: [0, num, num, null] } } });
}
