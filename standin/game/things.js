// What players own, get, use up and wear.
import { ERRORS } from './errors.js';
import { HOUR, materialsOf, rules } from './players.js';
import { fulfilWish } from './social/wishes.js';

export const DEFAULTS = [0, 7000]; // the food and the bath that are always there
export const EQUIPMENT = {
  ItemInfoCd: 'cdId', ItemInfoClothes: 'clothesId', ItemInfoWall: 'wallId',
  ItemInfoFloor: 'floorId', ItemInfoTable: 'tableId', ItemInfoObj: 'objId',
};

export const isEquipment = ({ type }) => Object.hasOwn(EQUIPMENT, type);

/** The catalogue entry of an id that the game claims. */
export function infoOf(game, id, type) {
  const info = game.world.info(id);
  if (!info || (type && info.type !== type)) game.refuse(ERRORS.GENERAL, 'そのアイテムはありません。');
  return info;
}

export const countOf = ({ player }, id) => {
  return DEFAULTS.includes(id) ? Infinity : player.items[id]?.[1] ?? 0;
};

/** Money and points look like items where one gets them. */
const POINTS = {
  30000: 'tolmi', 30001: 'freeKmoney', 30003: 'friendPoint', 30005: 'purchasedKmoney',
  30006: 'medal', 30007: 'strokePower', 30008: 'strokePowerEx', 30013: 'mile', 30014: 'freeKmoney',
  30017: 'premiumKmoney', 30018: 'kingPoint', 30019: 'memoriesPoint',
};
const HIDE_AD = 30004;
export const STAMP = 30016;

export const kingBonus = ({ player, world }) => {
  return world.tables.miniMaster.kingBonusList.findLast(({ point }) => point <= player.kingPoint);
};

function mostOf(game, name) {
  const { versions } = game.world;
  if (name === 'mile') return versions.baseMaxMile + kingBonus(game).maxMile;
  if (name === 'friendPoint') return versions.baseMaxFriendPoint + kingBonus(game).maxFriendPoint;
  return 2 ** 31 - 1;
}

/** Whether points that look like items would all count. */
export const countsFully = (game, [id, num]) => {
  return !POINTS[id] || game.player[POINTS[id]] + num <= mostOf(game, POINTS[id]);
};

export function gain(game, name, num) {
  const { player } = game;
  const most = Math.max(player[name], mostOf(game, name));
  player[name] = Math.max(0, Math.min(player[name] + num, most));
}

const roomInBag = ({ player, world }) => Math.max(0, player.maxMaterialNum - materialsOf(player, world));
const mostHeld = ({ world }, id) => world.info(id).limitNum ?? rules.most.stack;

/** Refuses when a list of [item, number] doesn't fit, so that nobody pays for what he can't keep. */
export function checkRoom(game, items) {
  checkStacks(game, items);
  const materials = items.reduce((sum, [id, num]) => sum + (game.world.fillsBag(id) ? num : 0), 0);
  if (materials > roomInBag(game)) {
    game.refuse(ERRORS.MAX_MATERIAL_NUM, '素材アイテムをこれ以上持てません。');
  }
}

/** The same, however full the bag is. */
export function checkStacks(game, items) {
  const { world, refuse } = game;
  for (const [id, num] of items) {
    const most = mostHeld(game, id);
    if (countOf(game, id) + num > most && !POINTS[id]) {
      refuse(ERRORS.MAX_MATERIAL_NUM, `${world.info(id).name}は${most}個までしか所持できません。`);
    }
  }
}

/** Gives as much as there is room for. */
export function give(game, [id, num]) {
  if (game.world.fillsBag(id) && roomInBag(game) < num) {
    game.told.materialFull = true;
    num = roomInBag(game);
  }
  hand(game, id, num, mostHeld(game, id));
}

/** Gives all of a list of [item, number], however full the bag is: what is paid for, or given back. */
export function giveAll(game, items) {
  for (const [id, num] of items) hand(game, id, num, Infinity);
}

function hand(game, id, num, most) {
  const { player, world, now } = game;
  const info = world.info(id);
  if (num <= 0) return;
  if (POINTS[id]) return gain(game, POINTS[id], num);
  if (id === HIDE_AD) return extend(game, 'hideAdExpire', 24 * num, 24 * rules.most.adFreeDays);
  if (id === STAMP) return giveStamp(game, num);
  if (info.exchangeTolmi) return gain(game, 'tolmi', info.exchangeTolmi * num);
  const item = (player.items[id] ??= [id, 0, null, 0]);
  if (item[2] === null) collect(game, info);
  const added = Math.max(0, Math.min(num, most - item[1]));
  item[1] += added;
  item[2] ??= now;
  fulfilWish(player, id, added);
}

/** Whatever the town's shop sells counts for its level, once. */
function collect({ player, world }, { unlockShopLevel }) {
  if (unlockShopLevel > 0) ++player.collectedItems;
  const needs = world.tables.itemInfo2.shopLvlUpNeedNum;
  while (player.collectedItems >= needs[player.shopLevel]) ++player.shopLevel;
}

function giveStamp({ player, world }, wanted) {
  const stamps = world.tables.noticeInfo.stampInfoList.filter(([id, , free]) => {
    return !free && !player.stamps.includes(id);
  });
  const [id] = stamps.find(([one]) => one === wanted) ?? stamps[0] ?? [];
  if (id) player.stamps = [...player.stamps, id].sort((a, b) => a - b);
}

/** An effect lasts so many hours longer, but no more than `most` from now. */
export function extend({ player, now }, date, hours, most = Infinity) {
  const before = player[date] ?? 0;
  const end = Math.min(Math.max(before, now) + hours * HOUR, now + most * HOUR);
  // The game would round any more than whole hours up, to another minute.
  player[date] = Math.max(before, Math.floor(end / 1000) * 1000);
}

/** Of a list of [item, number], the refusal names all that is missing. */
export function useUpAll(game, items) {
  const missing = items.map(([id, num]) => [id, num - countOf(game, id), null]).filter(([, num]) => num > 0);
  if (missing.length) game.refuse(ERRORS.NO_ITEM, 'アイテムがたりません。', missing);
  for (const [id, num] of items) if (!DEFAULTS.includes(id)) game.player.items[id][1] -= num;
}

export const useUp = (game, id, num = 1) => useUpAll(game, [[id, num]]);

export function equip(game, { itemInfoId, withUpdatePosition, positionX, swapTableObj }) {
  const { player } = game;
  const info = infoOf(game, itemInfoId);
  let place = EQUIPMENT[info.type];
  if (!place) game.refuse(ERRORS.GENERAL, 'それは、そうびできません。');
  if (!countOf(game, info.id)) useUp(game, info.id);
  if (info.needLv > player.level) game.refuse(ERRORS.GENERAL, `レベル${info.needLv}から使えます。`);
  if (swapTableObj && (place === 'tableId' || place === 'objId')) {
    const { placeTableAsObj, placeObjAsTable } = kingBonus(game);
    if (!(place === 'tableId' ? placeTableAsObj : placeObjAsTable)) {
      game.refuse(ERRORS.GENERAL, 'キングポイントがたりません。');
    }
    place = place === 'tableId' ? 'objId' : 'tableId';
  }
  const removed = player.equipments[place];
  player.equipments[place] = info.id;
  if (withUpdatePosition && (place === 'tableId' || place === 'objId')) {
    player.equipments[place.replace('Id', 'X')] = positionX ?? 0;
  }
  return removed;
}
