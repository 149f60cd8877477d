// What the world names can be had: each thing, by somebody who begins today and plays for a year.
import assert from 'node:assert/strict';
import fs from 'node:fs';
import { test } from 'node:test';
import { fileURLToPath } from 'node:url';

import { giftRateOf } from '../game/activities/travel.js';
import { isDuring, period } from '../game/calendar.js';
import { codes } from '../game/events/bonuses.js';
import * as valentine from '../game/events/valentine.js';
import { PLAIN_CASE } from '../game/layouts.js';
import { playerOf, rules } from '../game/players.js';
import { medalShop, products, vipShop } from '../game/shops/offers.js';
import { goods } from '../game/shops/shop.js';
import { readJson } from '../game/tables.js';
import { DEFAULTS, STAMP } from '../game/things.js';
import { FREE, WONDERS } from '../game/wonders.js';
import { world } from '../game/world.js';
import { isOpenToday } from './support.js';

const DAY = 86_400_000;
const MUSEUM_LEVEL = 60; // from which the game opens it
const first = Date.parse('2021-06-02T15:00:00+09:00');

const textsIn = (place, kind) => {
  const folder = fileURLToPath(new URL(place, import.meta.url));
  const files = fs.readdirSync(folder, { recursive: true }).filter((name) => kind.test(name));
  return files.map((name) => fs.readFileSync(`${folder}/${name}`, 'utf8')).join('\n');
};
const talks = textsIn('../../assets/script', /\.tlk$/) + textsIn('../content/script', /\.tlk$/);
const pages = textsIn('../content', /\.html$/);
const giftsOfTalks = [...talks.matchAll(/^add_item\t\d+\t(\d+)/gm)].map(([, id]) => Number(id));

/** Somebody's year, or a week of somebody who has come as far as a neighbour. He takes all that the tables of the
 * rules offer him. */
class Life {
  things = new Set([...DEFAULTS, PLAIN_CASE]); // ids, and stamps as "stamp 6"
  made = new Set();
  certificates = new Set();
  jobs = new Set();
  inSeason = new Set(); // recipes, also those that he isn't taught
  offered = { recipes: new Set(), certificates: new Set() };

  constructor({ level, shopLevel, atelierLevel, travelLevel }, days) {
    const here = world(first);
    this.player = playerOf({ id: 'p1' }, { state: {}, now: first }, here);
    this.take(Object.keys(this.player.items).map(Number));
    Object.assign(this.player, { level, shopLevel, atelierLevel, travelLevel });
    this.player.own.valentine = { level: valentine.master({ world: here, now: first }).levels.length };
    for (let now = first; now < first + days * DAY; now += 3 * DAY) {
      // One thing leads to the next.
      for (let before = -1; before !== this.wealth; ) {
        before = this.wealth;
        this.live({ world: world(now), now, player: this.player });
      }
    }
  }

  get wealth() {
    return this.things.size + this.made.size + this.certificates.size + this.jobs.size;
  }
  has = (id) => this.things.has(id);
  take(ids) {
    for (const id of ids) this.things.add(id);
  }
  gain(items) {
    this.take(items.map(([id, num]) => (id === STAMP ? `stamp ${num}` : id)));
  }

  live(game) {
    const { world: here, now } = game;
    const { miniMaster, campaign, certInfo2, itemInfo2 } = here.tables;
    const infos = Object.values(itemInfo2.itemInfoMap);
    const running = (list) => list.filter((one) => isDuring(one, now));

    this.take(goods(game).map(({ id }) => id));
    this.gain([...running(vipShop(game)), ...running(products(game))].flatMap(({ items }) => items));
    this.take(medalShop(game).map(({ itemInfoId }) => itemInfoId));
    this.gain(miniMaster.bottaItems.flatMap(({ items }) => items).map(([id]) => [id, 1]));
    this.take(running(campaign.loginCampaigns).flatMap(({ dailyBonus }) => dailyBonus.map((day) => day.itemInfoId)));
    this.take(Object.keys(FREE).map(Number));
    this.take(giftsOfTalks);
    this.gain(Object.values(rules.talk.gifts).flatMap(here.gains));
    const told = codes.filter(({ code, season }) => pages.includes(code) && isDuring(period(season, now), now));
    this.gain(told.flatMap(({ items }) => here.gains(items)));
    this.gain(infos.filter(({ id }) => this.has(id)).flatMap(({ bonus = [] }) => bonus.map((step) => step.bonus)));

    for (const job of here.jobs.filter((one) => isOpenToday(one, now) && (one.unlocked || this.jobs.has(one.id)))) {
      this.jobs.add(job.id);
      this.take(job.materials);
    }
    for (const outing of here.outings.filter((one) => isOpenToday(one, now))) {
      if (outing.needTravelLevel > this.player.travelLevel) continue;
      this.take(giftRateOf(game, outing).map(([id]) => id));
    }
    if (isDuring(here.valentine, now)) {
      this.take(valentine.eventGoods(game).map(({ id }) => id));
      this.gain(valentine.starterItems);
      this.gain(valentine.master(game).levels.flatMap(({ bonus }) => (bonus ? [bonus] : [])));
    }

    for (const recipe of running(infos.filter(({ makeItemId }) => makeItemId !== undefined))) {
      this.inSeason.add(recipe.id);
      const isTaught = recipe.unlockLevel > 0 && recipe.unlockLevel <= this.player.atelierLevel;
      if (!isTaught && !this.has(recipe.id)) continue;
      this.offered.recipes.add(recipe.name);
      if (!recipe.needItems.every(([id]) => this.has(id))) continue;
      this.made.add(recipe.makeItemId);
      this.take([recipe.id, recipe.makeItemId]);
    }
    for (const cert of running(certInfo2.certInfoList)) {
      this.offered.certificates.add(cert.id);
      if (!this.isShown(cert) || !this.achieves(game, cert.achieveCondition)) continue;
      this.certificates.add(cert.id);
      if (cert.unlockWorkInfoId) this.jobs.add(cert.unlockWorkInfoId);
      this.gain(cert.bonus);
    }
  }

  isShown = ({ appearCondition }) => (appearCondition?.certIds ?? []).every((id) => this.certificates.has(id));

  /** What it counts comes with time; what it names has to be there. */
  achieves({ world: here, now }, asked) {
    const infos = Object.values(here.tables.itemInfo2.itemInfoMap);
    const named = asked.needItems ?? [];
    const ids = Array.isArray(named) ? named : Object.keys(named).map(Number);
    const kinds = {
      ConditionCollectItemKind: () => ids.filter(this.has).length,
      ConditionDonateMaterialKind: () => this.player.level >= MUSEUM_LEVEL &&
        infos.filter((one) => one.materialType === 0 && this.has(one.id)).length,
    }[asked.type];
    const isRunning = (id) => here.tables.campaign.roomContests.some((one) => one.id === id && isDuring(one, now));
    return (kinds ? kinds() >= asked.needNum : ids.every(this.has)) &&
      Object.keys(asked.makeItems ?? {}).every((id) => this.made.has(Number(id))) &&
      infos.every((one) => one.unlockShopLevel !== (asked.unlockShopLevel ?? NaN) || this.has(one.id)) &&
      (asked.workInfoId === undefined || this.jobs.has(asked.workInfoId)) &&
      (asked.contestId === undefined || isRunning(asked.contestId)) &&
      (asked.needLevel ?? 0) <= this.player.level &&
      !/Party|Guest/.test(asked.type); // those are over
  }
}

const { tables, jobs, neighbours, versions, info } = world(first);
const life = new Life({
  level: versions.maxLevel, shopLevel: versions.maxShopRank,
  atelierLevel: versions.maxAtelierLevel, travelLevel: versions.maxTravelLevel,
}, 366);
const namesOf = (infos) => infos.map(({ type, name }) => `${type} ${name}`);

/** Guests come to parties only, and their cards and wishes have no use without. Precious stones have none. */
const hasParties = tables.party.partyEvents.some(({ endDate }) => endDate > first);
const isOver = ({ id, type }) => ({
  ItemInfoGuestCard: !hasParties,
  ItemInfoWishRecipe: !hasParties,
  ItemInfoRecipe: !life.inSeason.has(id),
  ItemInfoFushigi: !Object.hasOwn(WONDERS, id),
  ItemInfoRare: true,
})[type];
/** Money, points and counters, which only look like things. */
const isNone = ({ type }) => ['ItemInfoInternal', 'ItemInfoPurchase', 'ItemInfoVipShop'].includes(type);
const things = Object.values(tables.itemInfo2.itemInfoMap).filter((one) => !isNone(one));

test('within a year a beginner can have each thing, stamp and job', () => {
  assert.deepEqual(namesOf(things.filter((one) => !isOver(one) && !life.has(one.id))), []);
  assert.deepEqual(tables.noticeInfo.stampInfoList.filter(([id, , free]) => !free && !life.has(`stamp ${id}`)), []);
  assert.deepEqual(jobs.filter(({ id }) => !life.jobs.has(id)).map(({ name }) => name), []);
});

test('the encyclopedia asks for nothing that nobody can hold', () => {
  const isHeld = (one) => !isOver(one) && !one.exchangeTolmi && !FREE[one.id] && one.id !== PLAIN_CASE;
  const listed = things.filter(({ type, unlockShopLevel }) => unlockShopLevel >= 0 && !/Recipe/.test(type));
  assert.deepEqual(namesOf(listed.filter((one) => !isHeld(one))), []);
});

test('the encyclopedia can tell where to get what it lists beside the series', () => {
  const told = new Set([
    ...things.map((one) => one.makeItemId),
    ...tables.certInfo2.certInfoList.flatMap(({ bonus }) => bonus.map(([id]) => id)),
    ...medalShop({ world: world(first), now: first }).map(({ itemInfoId }) => itemInfoId),
  ]);
  const listed = things.filter(({ id, series, type, unlockShopLevel }) => {
    return unlockShopLevel === 0 && !series && id % 1000 > 0 && !/Material|Recipe|Internal|Purchase|VipShop/.test(type);
  });
  assert.deepEqual(namesOf(listed.filter(({ id }) => !told.has(id))), []);
});

test('each stamp is promised once, or the last promise would bring nothing', () => {
  const promised = [...tables.certInfo2.certInfoList.flatMap(({ bonus }) => bonus),
    ...codes.flatMap(({ items }) => world(first).gains(items))].filter(([id]) => id === STAMP).map(([, num]) => num);
  const wanted = tables.noticeInfo.stampInfoList.filter(([, , free]) => !free).map(([id]) => id);
  assert.deepEqual(promised.sort(), wanted);
});

test('what the castle calls its own is to be had there alone', () => {
  const own = medalShop({ world: world(first), now: first }).filter(({ category }) => category === 'gentei')
    .map(({ itemInfoId }) => info(itemInfoId));
  assert.deepEqual(namesOf(own.filter((one) => one.unlockShopLevel > 0 || life.made.has(one.id))), []);
});

test('the castle opens at level 7, and takes no medals for what the shop sells by then', () => {
  const sold = medalShop({ world: world(first), now: first }).map(({ itemInfoId }) => info(itemInfoId));
  assert.deepEqual(namesOf(sold.filter((one) => one.unlockShopLevel > 0 && one.needLv <= 7)), []);
});

test('a job that a certificate brings can be done at once', () => {
  const brought = tables.certInfo2.certInfoList.map((cert) => cert.unlockWorkInfoId);
  const asking = jobs.filter(({ id, needLevel }) => brought.includes(id) && needLevel > 1);
  assert.deepEqual(asking.map(({ name }) => name), []);
});

test('what a recipe or a certificate asks for can be had while it is offered', () => {
  const made = new Set([...life.made].map((id) => info(id).name));
  assert.deepEqual([...life.offered.recipes].filter((name) => !made.has(name)), []);
  assert.deepEqual([...life.offered.certificates].filter((id) => !life.certificates.has(id)), []);
});

test('what has to be made for a job is sold nowhere, or the shop would recommend it in vain', () => {
  const certificates = tables.certInfo2.certInfoList.filter((cert) => cert.unlockWorkInfoId);
  const made = certificates.flatMap((cert) => Object.keys(cert.achieveCondition.makeItems ?? {}));
  assert.deepEqual(namesOf(made.map((id) => info(Number(id))).filter((one) => one.unlockShopLevel > 0)), []);
});

test('at each level certificates and friends ask for something that one has found by then', () => {
  const choices = tables.certInfo2.certInfoList.filter((cert) => cert.achieveCondition.type.endsWith('Kind'));
  for (const friend of neighbours.filter(({ id }) => id !== 'kuragepomul')) { // he takes no presents
    const week = new Life(friend, 7);
    const hasOne = ({ achieveCondition }) => {
      return week.achieves({ world: world(first), now: first }, { ...achieveCondition, needNum: 1 });
    };
    const early = choices.filter((cert) => week.isShown(cert) && !hasOne(cert));
    assert.deepEqual(early.map(({ name }) => name), [], `level ${friend.level}`);
    assert.ok(friend.wishItemIds.some(week.has), friend.pomulName);
  }
});

test('some page tells each present code', () => {
  const usable = codes.filter(({ season }) => period(season, first).end > first);
  assert.deepEqual(usable.filter(({ code }) => !pages.includes(code)), []);
});

test('what is over is offered to nobody', () => {
  assert.deepEqual(namesOf(things.filter((one) => isOver(one) && life.has(one.id))), []);
});

test('who has furnished the valentine room can choose again what stood there at first', () => {
  const atFirst = Object.values(readJson('valentine.json').room).filter(Boolean).map((id) => info(id));
  assert.equal(atFirst.length, 5);
  // The game offers there only what has a parameter.
  assert.deepEqual(namesOf(atFirst.filter(({ paramMap }) => Object.keys(paramMap).length === 0)), []);
});
