// Outings. The creature finds some things on its way; the player says who gets which.
import { isOpen } from '../calendar.js';
import { rest } from '../care.js';
import { bringSouvenir, companions, hasEnded, isTraveling, isWorking, mayComplete } from './companions.js';
import { ERRORS } from '../errors.js';
import { remember } from '../social/histories.js';
import { advance } from './levels.js';
import { checkPrice, pay, refund } from '../shops/money.js';
import { needs } from '../needs.js';
import { FLAGS, isNextStep, isToday, MINUTE, rules, takeOffer, takeStep } from '../players.js';
import { isoDate } from '../records.js';
import { giveAll } from '../things.js';
import { inviteGuest, PARTY_OUTING, partyGifts, seeGuestOff } from '../events/valentine.js';

needs({
  player: { enableFreeTravel: false, kmoneyTravelCount: 0 },
  own: { travelPayments: [] },
});

/** These refusals show the game the outing as it is here. */
const refuseWith = ({ player, refuse }, code, message) => refuse(code, message, player.travel);

const outingOf = ({ world }, id) => world.outings.find((outing) => outing.id === id);

/** What its table has for that time, as [item, weight]. */
export function souvenirsAt(outing, now) {
  const isEvent = outing.eventGiftStartDate <= now && now < outing.eventGiftEndDate;
  return isEvent ? outing.eventGiftRate : outing.giftRate;
}

/** What this player may find there now. */
export function giftRateOf(game, outing) {
  return outing.id === PARTY_OUTING ? partyGifts(game) : souvenirsAt(outing, game.now);
}

function findGifts(game, outing) {
  const rate = giftRateOf(game, outing);
  return Array.from({ length: rules.travel.candidates }, () => game.draw(rate));
}

function rememberTravel(game, kind, more) {
  const { travelInfoId, friend1, friend2 } = game.player.travel;
  remember(game, kind, { travelInfoId, friend1, friend2, coop: true, ...more });
}

function start(game, id, friend1, friend2) {
  const { player, now, refuse } = game;
  if (isTraveling(player)) refuseWith(game, ERRORS.TRAVELING, 'すでにおでかけ中です。');
  if (isWorking(player)) refuse(ERRORS.WORKING, 'バイト中は、おでかけできません。', player.work);
  const outing = outingOf(game, id);
  if (!outing || outing.needTravelLevel > player.travelLevel || !isOpen(outing, now)) {
    refuse(ERRORS.UNAVAILABLE_TRAVEL, 'そこへは、いまはおでかけできません。');
  }
  // The guide has promised that the creature will be back at once.
  const minutes = isNextStep(game, FLAGS.firstTravel) ? rules.travel.firstMinutes : outing.travelMin;
  player.own.travelPayments = [];
  player.travel = {
    travelInfoId: id, endDate: isoDate(now + minutes * MINUTE),
    giftBagSize: 1, giftCandidates: findGifts(game, outing), freeTravel: false,
    ...companions(game, friend1, friend2),
  };
  if (id === PARTY_OUTING) player.travel.v2018GuestId = inviteGuest(game);
  rememberTravel(game, 'TravelStart', { endDate: player.travel.endDate });
  return outing;
}

/** An outing that is broken off gives this back. */
const payForOuting = (game, currency, price) => {
  game.player.own.travelPayments.push(pay(game, currency, price));
};

export function startMileTravel(game, ...whereAndWho) {
  payForOuting(game, 'mile', start(game, ...whereAndWho).needMile);
}

export function startFreeTravel(game, ...whereAndWho) {
  const { player, refuse } = game;
  start(game, ...whereAndWho);
  if (!player.enableFreeTravel) refuse(ERRORS.UNAVAILABLE_TRAVEL, '無料おでかけは利用できません。');
  player.enableFreeTravel = false;
  player.travel.freeTravel = true;
}

export function startKmoneyTravel(game, id, friend1, friend2, seenPrice) {
  const { player, world, now, refuse } = game;
  const { kmoneyTravelCost, dailyKmoneyTravelLimit: limit } = world.versions;
  start(game, id, friend1, friend2);
  checkPrice(game, seenPrice, kmoneyTravelCost);
  const count = isToday(player.kmoneyTravelDate, now) ? player.kmoneyTravelCount : 0;
  if (count >= limit) refuse(ERRORS.MAX_BUY, `Kマネーでおでかけに行けるのは1日${limit}回までです。`);
  payForOuting(game, 'kmoney', kmoneyTravelCost);
  player.kmoneyTravelCount = count + 1;
  player.kmoneyTravelDate = now;
}

function currentTravel(game) {
  if (!isTraveling(game.player)) refuseWith(game, ERRORS.NOT_TRAVELING, 'おでかけ中ではありません。');
  return game.player.travel;
}

function endedTravel(game) {
  const travel = currentTravel(game);
  if (!mayComplete(travel, game.now)) {
    refuseWith(game, ERRORS.NOT_TRAVEL_ENDED, 'おでかけは、まだ終わっていません。');
  }
  return travel;
}

export function cancelTravel(game) {
  const { player, now, refuse } = game;
  const travel = currentTravel(game);
  if (hasEnded(travel, now)) refuseWith(game, ERRORS.TRAVEL_ENDED, 'おでかけは、もう終わっています。');
  if (!outingOf(game, travel.travelInfoId).cancelable) {
    refuse(ERRORS.TRAVEL_CANCEL_IS_NOT_ALLOW, 'このおでかけは、キャンセルできません。');
  }
  for (const paid of player.own.travelPayments) refund(game, paid);
  if (travel.freeTravel) player.enableFreeTravel = true;
  rememberTravel(game, 'TravelCancel');
  player.travel = { travelInfoId: 0 };
}

export function expandGiftBag(game, seenPrice) {
  const travel = currentTravel(game);
  const price = game.world.versions.expandGiftBagSizeCost;
  checkPrice(game, seenPrice, price);
  if (travel.giftBagSize >= rules.travel.mostBagSize) {
    game.refuse(ERRORS.MAX_BUY, 'これ以上、おみやげを持ってかえれる数を増やせません。');
  }
  payForOuting(game, 'kmoney', price);
  remember(game, 'ExpandGiftBagSize', { size: ++travel.giftBagSize, party: false });
}

export function replaceGifts(game) {
  const travel = endedTravel(game);
  takeOffer(game, 'availableReplaceGift', 'replaceGift');
  travel.giftCandidates = findGifts(game, outingOf(game, travel.travelInfoId));
}

export function completeTravel(game, ownGifts, gift1, gift2) {
  const { player, refuse } = game;
  const travel = endedTravel(game);
  const left = [...travel.giftCandidates];
  const take = (id) => left.includes(id) && left.splice(left.indexOf(id), 1);
  // He may have paid for another place on his other device.
  if (ownGifts.length < travel.giftBagSize) refuse(ERRORS.GENERAL, 'おみやげを、もっとえらべます。');
  if (ownGifts.length > travel.giftBagSize || ![...ownGifts, gift1, gift2].every(take)) {
    refuse(ERRORS.GENERAL, 'そのおみやげは、えらべません。');
  }
  giveAll(game, ownGifts.map((id) => [id, 1]));
  bringSouvenir(game, travel.friend1, [gift1, 1]);
  bringSouvenir(game, travel.friend2, [gift2, 1]);
  const outing = outingOf(game, travel.travelInfoId);
  advance(game, 'travel', outing.addTravelExp);
  rest(player, outing.subFatigue);
  const v2018 = outing.id === PARTY_OUTING ? seeGuestOff(game, travel.v2018GuestId) : null;
  rememberTravel(game, 'TravelComplete', { v2018 });
  takeStep(game, FLAGS.firstTravel);
  player.travel = { travelInfoId: 0 };
}
