// The tables must leave no dead end. tests/journeys/LifeJourney.cpp shows how far their numbers lead.
import assert from 'node:assert/strict';
import { test } from 'node:test';

import { THANKS_MILES } from '../game/activities/museum.js';
import { souvenirsAt } from '../game/activities/travel.js';
import { isDuring } from '../game/calendar.js';
import { master } from '../game/events/valentine.js';
import { rules } from '../game/players.js';
import { world } from '../game/world.js';
import { isOpenToday } from './support.js';

const now = Date.parse('2021-06-02T15:00:00+09:00');
const here = world(now);
const { tables, outings, versions, info } = here;
const items = Object.values(tables.itemInfo2.itemInfoMap);

test('in each month jobs, outings and the atelier bring the materials of what it teaches, and in time', () => {
  const certificates = tables.certInfo2.certInfoList;
  const comesWithGrowing = ({ id, unlocked }) => unlocked ||
    certificates.some((cert) => cert.unlockWorkInfoId === id && cert.achieveCondition.type === 'ConditionLevel');
  for (let month = 0; month < 12; ++month) {
    const date = Date.UTC(2021, month, 5);
    const then = world(date);
    const isOpen = (one) => isOpenToday(one, date);
    const taught = Object.values(then.tables.itemInfo2.itemInfoMap)
      .filter((one) => one.unlockLevel > 0 && isDuring(one, date));
    const foundAt = (level) => new Set([ // the outings' level keeps step with the atelier's
      ...taught.map(({ makeItemId }) => makeItemId),
      ...then.jobs.filter((job) => isOpen(job) && comesWithGrowing(job)).flatMap(({ materials }) => materials),
      ...then.outings.filter((outing) => isOpen(outing) && outing.needTravelLevel <= level)
        .flatMap((outing) => souvenirsAt(outing, date)).map(([id]) => id),
      ...master({ world: then, now: date }).levels.flatMap(({ giftRate }) => giftRate).map(([id]) => id),
    ]);
    const lacking = taught.flatMap(({ needItems, unlockLevel }) => {
      const found = foundAt(unlockLevel);
      return needItems.map(([id]) => info(id)).filter(({ id }) => !found.has(id));
    }).filter(({ icon }) => !icon.startsWith('coin_')); // each coin has its own season
    assert.deepEqual([...new Set(lacking.map(({ name }) => name))], [], `month ${month + 1}`);
  }
});

test('making a thing never costs more than buying it', () => {
  const isDear = ({ makeItemId, needTolmi }) => info(makeItemId).priceTolmi && needTolmi > info(makeItemId).priceTolmi;
  assert.deepEqual(items.filter(({ makeItemId }) => makeItemId).filter(isDear).map(({ name }) => name), []);
});

test('each level of the shop sells something new, and enough for the next', () => {
  const soldUpTo = (level) => items.filter(({ unlockShopLevel: from }) => from > 0 && from <= level).length;
  for (let level = 1; level < versions.maxShopRank; ++level) {
    assert.ok(soldUpTo(level) >= tables.itemInfo2.shopLvlUpNeedNum[level], `level ${level}`);
    assert.ok(soldUpTo(level + 1) > soldUpTo(level), `level ${level + 1}`);
  }
});

test('certificates that can still be had lead to the highest king tier', () => {
  const open = tables.certInfo2.certInfoList.filter(({ endDate }) => endDate > now);
  const points = open.reduce((sum, { kingPoint }) => sum + kingPoint, 0);
  assert.ok(points >= tables.miniMaster.kingBonusList.at(-1).point, `${points} points`);
});

test('no outing brings the miles for the next, or they would never end', () => {
  const weightOf = (gifts) => gifts.reduce((sum, [, weight]) => sum + weight, 0);
  for (const { name, needMile, giftRate, eventGiftRate } of outings) {
    for (const gifts of [giftRate, eventGiftRate].filter(({ length }) => length)) {
      const rare = weightOf(gifts.filter(([id]) => info(id).rare)) / weightOf(gifts);
      const luck = 1 - (1 - rare) ** rules.travel.candidates; // he keeps one, and gives it to the museum
      const miles = luck * THANKS_MILES.rare + (1 - luck) * THANKS_MILES.common;
      assert.ok(miles < needMile / 2, `${name} brings ${miles}`);
    }
  }
});

test('the search finds the same in hiragana and in katakana', () => {
  const { searchTags } = tables.itemInfo2;
  const find = (word) => items.filter(({ name, series, ':st': tags }) => {
    return [name, series, ...tags.map((at) => searchTags[at])].some((text) => text.includes(word));
  }).map(({ id }) => id);
  const words = { サボテン: 'さぼてん', りぼん: 'リボン', くりすます: 'クリスマス', はろうぃん: 'ハロウィン' };
  for (const [typed, meant] of Object.entries(words)) {
    assert.ok(find(meant).length, meant);
    assert.deepEqual(find(typed), find(meant), typed);
  }
});
