// Party events are over, and no party begins any more. What is left: how far a player came in each,
// his friendship with their guests, whom he visits in their own rooms, and a party that a prepared
// player may never have closed.
import { msOf } from '../calendar.js';
import { conditions } from '../certificates.js';
import { bringSouvenir } from '../activities/companions.js';
import { ERRORS } from '../errors.js';
import { remember } from '../social/histories.js';
import { pay } from '../shops/money.js';
import { needs } from '../needs.js';
import { MINUTE, rules } from '../players.js';
import { prepares } from '../prepared.js';
import { bits, isoDate, isoDateOfPast } from '../records.js';
import { readFurnishedRoom } from '../rooms.js';
import { readJson } from '../tables.js';
import { countOf, EQUIPMENT, giveAll, infoOf, useUp, useUpAll } from '../things.js';
import { perWorld } from '../world.js';

const NONE = -1;

export const noParties = () => ({
  slot: { partyEventId: 0, partyGuests: [], giftBagSize: 1, friend1: null, friend2: null, partyNameId: 0 },
  events: {}, // by id: { level, exp, flags, partyNameCounter, guestVisitCount }
  guests: {}, // by id, of those whom he has met; a guest is the same friend in all events
});

needs({ own: { party: noParties() } });

const partyOf = ({ player }) => player.own.party;
const tableOf = ({ world }) => world.tables.party;
const guestRooms = perWorld((world) => readJson('party.json').guests.map(({ look }) => {
  return readFurnishedRoom((name) => world.item(name).id, look);
}));

// As the game reads them.

const visitsOf = (game, id) => {
  return Object.values(partyOf(game).events).reduce((sum, event) => sum + (event.guestVisitCount?.[id] ?? 0), 0);
};
const latestEventWith = (game, id) => {
  return Number(Object.entries(partyOf(game).events).findLast(([, one]) => one.guestVisitCount?.[id])?.[0] ?? 0);
};

/** With all that the prepared player's file left out. */
function metGuest(game, id) {
  const { guests } = partyOf(game);
  if (!Object.hasOwn(guests, id)) game.refuse(ERRORS.GENERAL, 'そのゲストには、まだ会っていません。');
  return Object.assign(guests[id], {
    level: 1, exp: 0, favorite: false, wishId: NONE, wishScriptViewed: false,
    talkIds: [], completeTalkIds: [], completeWishIds: [], equipments: {}, ...guests[id],
  });
}

function guestRecord(game, id, eventId = latestEventWith(game, id)) {
  const { nextStrokeable, equipments, ...guest } = metGuest(game, id);
  const room = guestRooms(game)[id];
  return {
    ...guest, id, eventId, hungry: 60, clean: 60, visitCount: visitsOf(game, id),
    nextStrokeable: nextStrokeable && isoDate(nextStrokeable),
    equipments: { clothesId: rules.party.guestClothes, ...room.equipments, ...equipments },
    decoLayout: room.decoLayout,
    satisfiedScore: tableOf(game).guestInfoList[id].satisfiedScore, rewardNum: 1, giftCandidateNum: 1,
  };
}

const simple = perWorld((world) => ({
  wallId: world.item('かんたんパーティーのかべ').id, floorId: world.item('かんたんパーティーのゆか').id,
}));
export const slotOf = (game) => partyOf(game).slot;

/** Nobody can furnish his party room any more: in it stands what he has at home. */
export const slotRecord = (game) => ({
  equipments: { ...game.player.equipments, ...simple(game) },
  decoLayout: game.player.decoLayout, ...slotOf(game),
});

export function partyData(game) {
  const { events, guests } = partyOf(game);
  const byId = (ids, valueOf) => Object.fromEntries(ids.map((id) => [id, valueOf(Number(id))]));
  const eventRecord = (eventId) => {
    const { level = 1, flags = [], guestVisitCount = {}, ...rest } = events[eventId];
    return {
      ...rest, eventId, level, guestVisitCount, flags: bits(flags),
      needExp: tableOf(game).partyEvents[eventId].levels[level]?.needExp ?? 0,
      guests: byId(Object.keys(guests), (id) => guestRecord(game, id, eventId)), // friends stay friends
    };
  };
  return {
    slot: slotRecord(game),
    events: byId(Object.keys(events), eventRecord),
    guestCounter: byId(Object.keys(guests), (id) => visitsOf(game, id)),
  };
}

// In a guest's room. These answer with the guests whom they have changed.

/** Each level has its talk, and those that bring a present bring it at once. */
function befriend(game, id, exp) {
  const guest = metGuest(game, id);
  const { guestLevels, guestInfoList } = tableOf(game);
  const before = { ...guest };
  if (guest.level < guestLevels.length) guest.exp += exp;
  while (guest.exp >= guestLevels[guest.level]?.needExp) {
    const { needExp, level, bonusTypes: [{ reward, numMultiple }] } = guestLevels[guest.level++];
    guest.exp -= needExp;
    guest.talkIds.push(level);
    const gift = guestInfoList[id].rewards[reward - 1];
    if (gift) giveAll(game, [[gift.itemInfoId, Math.trunc(gift.num * numMultiple)]]);
  }
  const record = guestRecord(game, id);
  const changeValues = {
    guestId: id, wishId: guest.wishId, nextStrokeable: record.nextStrokeable,
    exp: [before.exp, guest.exp, exp], level: [before.level, guest.level, guest.level - before.level],
  };
  return { ...record, changeValues };
}

export function stroke(game, id) {
  const guest = metGuest(game, id);
  if (guest.nextStrokeable > game.now) {
    game.refuse(ERRORS.STROKE_INTERVAL_ERROR, 'しばらく時間がたたないと効果がありません。');
  }
  guest.nextStrokeable = game.now + rules.minutes.strokeGuest * MINUTE;
  const changed = befriend(game, id, rules.party.strokeExp);
  remember(game, 'GuestStroke', { eventId: changed.eventId, guestChangeValues: [changed.changeValues] });
  return [changed];
}

/** Gives him what he wishes for; he then thinks of his next wish. */
export function present(game, id) {
  const guest = metGuest(game, id);
  const { wishes } = tableOf(game).guestInfoList[id];
  const wish = wishes[guest.wishId - 1] ?? game.refuse(ERRORS.GENERAL, 'いまは、おねがいはありません。');
  useUpAll(game, wish.items);
  guest.completeWishIds.push(wish.id);
  Object.assign(guest, { wishId: wishes[wish.id]?.id ?? NONE, wishScriptViewed: false });
  return [befriend(game, id, wish.exp)];
}

export function equip(game, id, itemId) {
  const place = EQUIPMENT[infoOf(game, itemId).type] ?? game.refuse(ERRORS.GENERAL, 'それは、そうびできません。');
  if (!countOf(game, itemId)) useUp(game, itemId);
  metGuest(game, id).equipments[place] = itemId;
}

export const favour = (favorite) => (game, id) => {
  metGuest(game, id).favorite = favorite;
  return guestRecord(game, id);
};

export function completeTalk(game, id, talkId) {
  const { talkIds, completeTalkIds } = metGuest(game, id);
  if (!talkIds.includes(talkId)) return;
  talkIds.splice(talkIds.indexOf(talkId), 1);
  if (!completeTalkIds.includes(talkId)) completeTalkIds.push(talkId);
}

export const completeWishScript = (game, id) => void (metGuest(game, id).wishScriptViewed = true);

// The party room.

const progressIn = (game, eventId) => (partyOf(game).events[eventId] ??= {});

export function setFlag(game, flag) {
  if (flag < 0 || flag > rules.party.lastFlag) game.refuse(ERRORS.GENERAL, 'そのフラグはありません。');
  const progress = progressIn(game, slotOf(game).partyEventId);
  progress.flags = [...new Set([...(progress.flags ?? []), flag])];
}

/** What the tutorial's recipe takes, once. */
export function addTutorialItems(game) {
  const { partyEventId } = slotOf(game);
  const progress = progressIn(game, partyEventId);
  if (progress.hasTutorialItems) game.refuse(ERRORS.ALREADY_HAVE, 'もう受け取っています。');
  progress.hasTutorialItems = true;
  giveAll(game, game.world.info(tableOf(game).partyEvents[partyEventId].tutorialItem).needItems);
}

/** What the party does for a friendship; the guest keeps it until the party is closed. */
function welcome(game, guestId, exp = tableOf(game).partyEvents[slotOf(game).partyEventId].guests[guestId].addExp) {
  const guest = (partyOf(game).guests[guestId] ??= {});
  guest.changeValues ??= befriend(game, guestId, exp).changeValues;
}

// A party that has begun: the fields of the slot, and its guests as { guestId, satisfied, exp, gifts }.
prepares('heldParty', (game, { guests, guestLeaveDate, ...fields }) => {
  const partyGuests = guests.map(({ guestId, satisfied, gifts }) => {
    const scores = { baseScore: 20, themePointScore: 10 * satisfied, parameterScore: 5 * satisfied, partyNameScore: 5 };
    const satisfiedScore = Object.values(scores).reduce((sum, score) => sum + score);
    return { guestId, satisfied, satisfiedScore, ...scores, giftCandidates: game.world.gains(gifts) };
  });
  Object.assign(slotOf(game), fields, { partyGuests, guestLeaveDate: isoDate(guestLeaveDate) });
  for (const { guestId, exp } of guests) welcome(game, guestId, exp);
});

function heldParty(game) {
  const slot = slotOf(game);
  return slot.partyGuests.length ? slot : game.refuse(ERRORS.ROOM_IS_NOT_RENTING, 'パーティーは開かれていません。');
}

export function expandGiftBag(game) {
  const slot = heldParty(game);
  if (slot.giftBagSize >= rules.travel.mostBagSize) game.refuse(ERRORS.MAX_BUY, 'これ以上、増やせません。');
  pay(game, 'kmoney', game.world.versions.expandGiftBagSizeCost);
  remember(game, 'ExpandGiftBagSize', { size: ++slot.giftBagSize, party: true });
}

/** Gifts are named by their places among those of all guests. */
export function completeParty(game, own, ...companions) {
  const { now, refuse } = game;
  const slot = heldParty(game);
  if (now < msOf(slot.guestLeaveDate)) refuse(ERRORS.GUEST_IS_STAYING, 'ゲストが、まだ帰っていません。');
  const gifts = slot.partyGuests.flatMap(({ giftCandidates }) => giftCandidates);
  const chosen = [...own, ...companions].filter((at) => at !== NONE);
  if (own.length > slot.giftBagSize || new Set(chosen).size < chosen.length || !chosen.every((at) => gifts[at])) {
    refuse(ERRORS.GENERAL, 'そのおみやげは、えらべません。');
  }
  giveAll(game, own.filter((at) => at !== NONE).map((at) => gifts[at]));
  [slot.friend1, slot.friend2].forEach((id, i) => bringSouvenir(game, id, gifts[companions[i]]));

  const { partyEventId: eventId, partyNameId, friend1, friend2 } = slot;
  const { guestVisitCount = {}, partyNameCounter = {} } = progressIn(game, eventId);
  const count = (counter, id) => void (counter[id] = (counter[id] ?? 0) + 1);
  count(partyNameCounter, partyNameId);
  Object.assign(progressIn(game, eventId), { guestVisitCount, partyNameCounter });
  const guests = slot.partyGuests.map(({ guestId }) => {
    count(guestVisitCount, guestId);
    welcome(game, guestId);
    const record = guestRecord(game, guestId);
    delete metGuest(game, guestId).changeValues;
    return record;
  });
  Object.assign(slot, { partyGuests: [], giftBagSize: 1, availableDate: isoDate(now + rules.minutes.partyCleaning * MINUTE) });
  const guestChangeValues = guests.map(({ changeValues }) => changeValues);
  remember(game, 'PartyComplete', { eventId, partyNameId, friend1, friend2, guestChangeValues });
  return guests;
}

export function clean(game, byKmoney) {
  const slot = slotOf(game);
  if (!(game.now < msOf(slot.availableDate))) game.refuse(ERRORS.GENERAL, 'そうじは、もう終わっています。');
  const currency = byKmoney ? 'kmoney' : 'tolmi';
  pay(game, currency, rules.party.cleaning[currency]);
  slot.availableDate = isoDateOfPast(game.now);
}

conditions({
  ConditionPartyEventVisitGuests(game, { needNum }) {
    return Object.values(partyOf(game).events).some(({ guestVisitCount = {} }) => {
      return Object.keys(guestVisitCount).length >= needNum;
    });
  },
  ConditionMaxGuestLevel: (game, { guestId, level }) => partyOf(game).guests[guestId]?.level >= level,
});
