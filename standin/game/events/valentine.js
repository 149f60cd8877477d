// The valentine event. Its outing is a party in a room of its own, and what stands there decides who
// comes, and how he likes it.
import { isDuring } from '../calendar.js';
import { ERRORS } from '../errors.js';
import { readRoom } from '../layouts.js';
import { needs } from '../needs.js';
import { findOther, FLAGS, turnOn } from '../players.js';
import { readJson, readTable, words } from '../tables.js';
import { countOf, giveAll, kingBonus } from '../things.js';
import { perWorld } from '../world.js';

export const PARTY_OUTING = 21;
const THEME = 'バレンタイン';
const NO_END = 1_000_000;
const SELDOM = 2;
const GRADES = ['sokosoko', 'manzoku', 'daimanzoku'];
/** So many kinds of things with one parameter multiply it so. */
const KINDS = [[40, 1.3], [30, 1.25], [23, 1.2], [16, 1.15], [10, 1.1], [5, 1.05]];

const event = readJson('valentine.json');
const { wallId, floorId, cdId } = event.room;
/** What nobody has at home, or else he could no longer use it there. */
export const starterItems = [wallId, floorId, cdId].map((id) => [id, 1]);
/** With these of everybody's home the room began at first. */
const FROM_HOME = { cdId: 2000, tableId: 5001 };

needs({
  own: {
    valentine: { level: 1, exp: 0, equipments: event.room, decoLayout: {}, guestCounter: {}, satisfiedCounter: {} },
  },
  /** A room from that time gives them back, and whoever had his wall without the CD gets that, too. */
  onEnter(game) {
    const { items, own: { valentine: { equipments } } } = game.player;
    if (items[cdId]) return;
    for (const [place, id] of Object.entries(FROM_HOME)) {
      if (equipments[place] === id) equipments[place] = event.room[place];
    }
    if (items[wallId]) giveAll(game, [[cdId, 1]]);
  },
});

export const master = perWorld((world) => {
  const weights = (text) => words(text).map((one) => one.split(':'))
    .map(([name, weight]) => [world.item(name).id, Number(weight)]);
  return {
    levels: readTable('valentine_levels.txt').map(({ exp = 0, bonus, gifts }) => ({
      needExp: exp, bonus: world.gains(bonus)[0] ?? null, giftRate: weights(gifts),
    })),
    guests: readTable('valentine_guests.txt').map((guest, i) => ({
      id: i, name: guest.name, explain: guest.explain, charaSwf: guest.look, iconSwf: guest.look,
      addExp: guest.exp, visitWeights: [
        [guest.from, guest.usualBelow ?? NO_END, guest.weight], [guest.usualBelow ?? NO_END, NO_END, SELDOM],
      ],
      paramKey: guest.likes ?? '', paramValue: 10, paramWeight: 2,
    })),
    itemCombinations: event.combinations.map(({ name, icon, items, param, value }) => ({
      name, icon, items: world.gains(items), addParamKey: param, addParamValue: value,
    })),
  };
});

const levelRow = (game, level = game.player.own.valentine.level) => master(game).levels[level - 1];
/** The experience from that level to the next; 0 at the highest. */
const needAt = (game, level) => levelRow(game, level + 1)?.needExp ?? 0;
const withNeed = (game, data) => ({ ...data, needExp: needAt(game, data.level) });

export const ownData = (game) => withNeed(game, game.player.own.valentine);

/** A neighbour has hung chocolate walls around what he has at home. Who hides his room shows that. */
export function otherData(game, id) {
  const other = id === game.player.id ? game.player : findOther(game, id);
  if (other !== game.player && other.flags?.includes(FLAGS.hideValentineRoom)) {
    const { equipments, decoLayout } = other;
    return withNeed(game, { level: 1, exp: 0, equipments, decoLayout, guestCounter: {}, satisfiedCounter: {} });
  }
  return withNeed(game, other.own?.valentine ?? {
    level: Math.min(1 + Math.floor(other.level / 8), master(game).levels.length), exp: 0,
    equipments: { ...other.equipments, wallId, floorId }, decoLayout: other.decoLayout,
    guestCounter: {}, satisfiedCounter: {},
  });
}

/** What the town's shop has for him while the event runs. */
export function eventGoods({ player, world, now }) {
  if (!isDuring(world.valentine, now)) return [];
  return event.shop.filter(({ level }) => level <= player.own.valentine.level)
    .map(({ item, price }) => ({ ...world.item(item), priceTolmi: price }));
}

// The room.

function checkRunning({ world, now, refuse }) {
  if (!isDuring(world.valentine, now)) refuse(ERRORS.GENERAL, 'バレンタインイベントは、いま行われていません。');
}

export function giveStarterItems(game) {
  checkRunning(game);
  if (!countOf(game, wallId) && !countOf(game, floorId)) giveAll(game, starterItems);
}

/** Either may be null, and then stays. The creature comes in what it wears. */
export function furnish(game, sent, layout) {
  const { player } = game;
  const { valentine } = player.own;
  checkRunning(game);
  const equipments = sent && { ...sent, clothesId: player.equipments.clothesId, objX: 0, tableX: 0 };
  const room = readRoom(game, layout ?? valentine.decoLayout, equipments, kingBonus(game));
  delete room.equipments?.clothesId;
  Object.assign(valentine, room);
}

/** Each parameter's total with its bonuses, as the game shows it. */
function roomValues(game) {
  const { equipments, decoLayout } = game.player.own.valentine;
  const { paramNames } = game.world.tables.itemInfo2;
  const ids = [
    ...['cdId', 'floorId', 'wallId', 'objId', 'tableId'].map((place) => equipments[place]),
    ...Object.values(decoLayout).flat().map(([id]) => id),
  ];
  const values = {};
  paramNames.forEach((name, index) => {
    const valueOf = (id) => game.world.info(id)?.paramMap[index];
    const carriers = ids.filter((id) => valueOf(id) !== undefined);
    const [, times = 1] = KINDS.find(([kinds]) => new Set(carriers).size >= kinds) ?? [];
    if (carriers.length) values[name] = Math.trunc(carriers.reduce((sum, id) => sum + valueOf(id), 0) * times);
  });
  for (const { items, addParamKey: key, addParamValue: value } of master(game).itemCombinations) {
    const isThere = items.every(([id, num]) => ids.filter((one) => one === id).length >= num);
    if (isThere) values[key] = (values[key] ?? value) + value;
  }
  return (name) => values[name] ?? 0;
}

// The party.

export const partyGifts = (game) => levelRow(game).giftRate;

/** Who comes is drawn as the party begins, and so is settled how he will like it. */
export function inviteGuest(game) {
  const value = roomValues(game);
  const weights = master(game).guests.flatMap((guest) => {
    const row = guest.visitWeights.find(([start, end]) => start <= value(THEME) && value(THEME) < end);
    return row ? [[guest, Math.trunc(row[2] + (value(guest.paramKey) * guest.paramWeight) / guest.paramValue)]] : [];
  });
  const guest = game.draw(weights);
  const pleasure = value(THEME) - guest.visitWeights[0][0] + value(guest.paramKey);
  game.player.own.valentineGrade = event.gradesFrom.findLastIndex((least) => pleasure >= least);
  return guest.id;
}

/** Gives back the presents of the levels that he has reached, the last one first. */
function rise(game, exp) {
  const { valentine } = game.player.own;
  const before = ownData(game);
  const need = () => needAt(game, valentine.level);
  const presents = [];
  valentine.exp += exp;
  while (need() && valentine.exp >= need()) {
    valentine.exp -= need();
    ++valentine.level;
    if (levelRow(game).bonus) presents.unshift(levelRow(game).bonus);
  }
  giveAll(game, presents);
  if (!need()) valentine.exp = 0;
  game.told.v2018Exp = [before.exp, valentine.exp, exp];
  if (valentine.level > before.level) {
    game.told.v2018Level = [before.level, valentine.level, valentine.level - before.level];
    game.told.v2018NeedExp = [before.needExp, need(), need() - before.needExp];
  }
  return presents;
}

/** The result is how the visit went. */
export function seeGuestOff(game, guestId) {
  const { valentine, valentineGrade: satisfied = 0 } = game.player.own;
  const guest = master(game).guests.find(({ id }) => id === guestId) ?? master(game).guests[0];
  const counter = (valentine.satisfiedCounter[guest.id] ??= { total: 0, sokosoko: 0, manzoku: 0, daimanzoku: 0 });
  ++counter[GRADES[satisfied]];
  valentine.guestCounter[guest.id] = ++counter.total;
  const bonus = rise(game, Math.round(guest.addExp * event.expByGrade[satisfied]));
  turnOn(game, FLAGS.valentineGuest);
  const result = { guestId: guest.id, guestName: guest.name, count: counter.total, bonus, satisfied };
  game.told.additional = JSON.stringify(result);
  return result;
}
