// The atelier makes one thing at a time, of materials, money and time; and the bag of materials.
import { isDuring, msOf } from '../calendar.js';
import { hasEnded, mayComplete } from './companions.js';
import { ERRORS } from '../errors.js';
import { remember } from '../social/histories.js';
import { advance } from './levels.js';
import { needs } from '../needs.js';
import { checkPrice, pay, refund } from '../shops/money.js';
import { FLAGS, HOUR, isNextStep, MINUTE, rules, takeOffer, takeStep, turnOn } from '../players.js';
import { isoDate } from '../records.js';
import { checkStacks, countOf, gain, giveAll, infoOf, useUp, useUpAll } from '../things.js';

const NO_RECIPE = 16000;
const FIRST_RECIPE = 16001;
const PRICE_STEP = 10;

needs({
  /** Until he has made his first piece a player can do no job, which would bring its materials. They may not
   * have fitted into the bag, or he has broken off the making and given them away. */
  onEnter(game) {
    const isBrokenOff = isNextStep(game, FLAGS.completeMake) && game.player.makeItem.recipeId === NO_RECIPE;
    if (!isBrokenOff && !isNextStep(game, FLAGS.startMake)) return;
    const { needItems } = game.world.info(FIRST_RECIPE);
    giveAll(game, needItems.map(([id, num]) => [id, num - countOf(game, id)]));
  },
});

/** These refusals show the game the making as it is here. */
const refuseWith = ({ player, refuse }, code, message) => refuse(code, message, player.makeItem);

function knownRecipe(game, id) {
  const { player, world, now, refuse } = game;
  const recipe = world.info(id);
  const isTaught = recipe?.unlockLevel >= 1 && recipe.unlockLevel <= player.atelierLevel;
  if (!recipe?.makeItemId || !(isTaught || countOf(game, id) > 0) || !isDuring(recipe, now)) {
    refuse(ERRORS.NO_RECIPE, 'そのレシピは、いまは使えません。');
  }
  if (recipe.availableTimes > 0 && player.makeItem.recipeCounter[id] >= recipe.availableTimes) {
    refuse(ERRORS.NO_RECIPE, 'これ以上は製造できません。');
  }
  return recipe;
}

/** Some tiers of king points make one thing quicker. */
function minutesFor({ player, world }, { makeItemId, needMin }) {
  const tier = world.tables.miniMaster.kingBonusList.find(({ point, makeTime }) => {
    return point <= player.kingPoint && makeTime?.[0] === makeItemId && makeTime[1] < needMin;
  });
  return tier?.makeTime[1] ?? needMin;
}

export function startMaking(game, id) {
  const { player, now } = game;
  if (player.makeItem.recipeId !== NO_RECIPE) refuseWith(game, ERRORS.MAKING, '既にアイテムを製造中です。');
  const recipe = knownRecipe(game, id);
  useUpAll(game, recipe.needItems);
  pay(game, 'tolmi', recipe.needTolmi);
  checkStacks(game, [[recipe.makeItemId, 1]]); // it takes more materials than it makes
  takeStep(game, FLAGS.startMake);
  const minutes = minutesFor(game, recipe);
  if (minutes === 0) return finish(game, recipe);
  Object.assign(player.makeItem, { recipeId: id, endDate: isoDate(now + minutes * MINUTE) });
  remember(game, 'MakeItemStart', { recipeId: id, endDate: player.makeItem.endDate });
}

function clearPot({ player }) {
  player.makeItem = { recipeId: NO_RECIPE, recipeCounter: player.makeItem.recipeCounter };
}

function finish(game, { id, makeItemId, addExp }) {
  const { items, makeItem: { recipeCounter } } = game.player;
  giveAll(game, [[makeItemId, 1]]);
  items[makeItemId][3] = (items[makeItemId][3] ?? 0) + 1;
  recipeCounter[id] = (recipeCounter[id] ?? 0) + 1;
  advance(game, 'atelier', addExp);
  takeStep(game, FLAGS.completeMake);
  remember(game, 'MakeItemComplete', { recipeId: id, count: recipeCounter[id] });
  clearPot(game);
}

function currentRecipe(game) {
  const { recipeId } = game.player.makeItem;
  if (recipeId === NO_RECIPE) refuseWith(game, ERRORS.NOT_MAKING, '製造中ではありません。');
  return game.world.info(recipeId);
}

function unfinishedRecipe(game) {
  const recipe = currentRecipe(game);
  if (hasEnded(game.player.makeItem, game.now)) {
    refuseWith(game, ERRORS.MAKE_ENDED, '製造は、もう終わっています。');
  }
  return recipe;
}

export function completeMaking(game) {
  const recipe = currentRecipe(game);
  if (!mayComplete(game.player.makeItem, game.now)) {
    refuseWith(game, ERRORS.NOT_MAKE_ENDED, '製造は、まだ終わっていません。');
  }
  finish(game, recipe);
}

export function completeAtOnce(game, seenPrice) {
  const { player, world, now } = game;
  const recipe = currentRecipe(game);
  const left = Math.max(0, msOf(player.makeItem.endDate) - now);
  const unit = world.versions.makeItemCompleteImmediatelyHoursBy10k * HOUR;
  const price = PRICE_STEP * Math.ceil(left / unit);
  // It may have fallen while the call was on its way.
  checkPrice(game, seenPrice, price, price + PRICE_STEP);
  pay(game, 'kmoney', price);
  finish(game, recipe);
}

export function shortenMaking(game) {
  const { makeItem } = game.player;
  unfinishedRecipe(game);
  takeOffer(game, 'availableShortenMakeItem', 'shortenMakeItem');
  const end = msOf(makeItem.endDate) - rules.atelier.shortenMinutes * MINUTE;
  makeItem.endDate = isoDate(end);
  remember(game, 'MakeItemShorten', { recipeId: makeItem.recipeId });
}

export function cancelMaking(game) {
  const { id, needItems, needTolmi } = unfinishedRecipe(game);
  giveAll(game, needItems);
  refund(game, { tolmi: needTolmi });
  remember(game, 'MakeItemCancel', { recipeId: id });
  clearPot(game);
}

// The bag.

/** An id stands in the list once for each piece. */
export function discardMaterials(game, ids) {
  for (const id of ids) {
    const { name, noGive } = infoOf(game, id, 'ItemInfoMaterial');
    if (noGive) game.refuse(ERRORS.GENERAL, `${name}は、すてられません。`);
    useUp(game, id);
  }
  gain(game, 'mile', rules.atelier.bag.mileForPiece * ids.length);
  remember(game, 'DiscardMaterials');
}

export function expandBag(game, seenPrice) {
  const { player, world: { versions }, refuse } = game;
  const { more, firstPrice, firstUpTo, smallPrice, smallBelow } = rules.atelier.bag;
  if (player.maxMaterialNum >= versions.maxMaterialNum) {
    refuse(ERRORS.MAX_BUY, 'これ以上、増やすことはできません。');
  }
  const price = player.maxMaterialNum < smallBelow ? smallPrice : versions.expandMaxMaterialNumCost;
  checkPrice(game, seenPrice, price);
  const isFirst = !player.flags.includes(FLAGS.bagExpanded) && player.maxMaterialNum <= firstUpTo;
  pay(game, 'kmoney', isFirst ? firstPrice : price);
  turnOn(game, FLAGS.bagExpanded);
  player.maxMaterialNum = Math.min(player.maxMaterialNum + more, versions.maxMaterialNum);
  remember(game, 'ExpandMaxMaterialNum');
}
