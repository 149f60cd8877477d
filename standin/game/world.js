// All that exists for everybody, from the files in data/: the tables in the form in which the game
// fetches them, and what the rules of the game need of them.
import crypto from 'node:crypto';
import fs from 'node:fs';
import { fileURLToPath } from 'node:url';

import { always, dayOf, isDuring, openingTimes, period, startAndEnd } from './calendar.js';
import { catalogue } from './items.js';
import { readFurnishedRoom } from './rooms.js';
import { readJson, readTable, words } from './tables.js';

const DAY = 86_400_000;
const GUEST_SCRIPTS = '/script/guest/guests.txt';
const MOST_GROWN = 200; // a neighbour's level
const PAST_CONTESTS = 3; // that one can look back on
const GUEST_LEVELS = 10; // each from 2 on has a talk in script/guest/levelup/
const guestScripts = fileURLToPath(new URL(`../content${GUEST_SCRIPTS}`, import.meta.url));

let known;

/** Seasons come and go, so the world is made anew each day; it is the same for all calls of a day.
 *   tables     what `master` answers, by the table's name; each with its version
 *   versions   the versions record
 *   item(name) the catalogue entry, by name or id
 *   info(id)   the same for an id that a game claims; undefined when there is none
 *   gains(text) "いと×3 さとう×1" as lists of an item, a number and no date
 *   jobs, outings, neighbours   lists
 *   valentine  the period of that event, which the server's rule of that name may move */
export function world(now, rules = {}) {
  const day = dayOf(now);
  if (known?.day !== day || known.rule !== rules.valentine) {
    known = { day, rule: rules.valentine, ...make(now, valentinePeriod(rules.valentine, now)) };
  }
  return known;
}

/** What a rule file makes of its own tables and the world: `make(world, now)` runs once a day.
 *     const prizes = perWorld((world) => readTable('slot.txt').map(…));     … prizes(game) … */
export function perWorld(make) {
  const made = new WeakMap();
  return ({ world: today, now }) => {
    if (!made.has(today)) made.set(today, make(today, now));
    return made.get(today);
  };
}

/** It comes back each year. Between its seasons the one to look back on is that of its name; but on the
 * evening before, a game that plays on over midnight has to know of the next. */
function valentinePeriod(rule, now) {
  if (rule === 'running') return period('month', now);
  const { season, first } = readJson('valentine.json');
  const next = period(season, now);
  return rule || dayOf(now) + 1 < dayOf(next.start) ? period(first, now) : next;
}

/** What is made for it tells when it can be made again. */
function comingValentine(last, now) {
  if (now < last.end) return last;
  const { season } = readJson('valentine.json');
  const next = period(season, now);
  return now < next.start ? next : period(season, next.end); // the rule has closed this one
}

function make(now, valentine) {
  const items = catalogue(now, { valentine: comingValentine(valentine, now) });
  const settings = readJson('settings.json');
  const { shopLvlUpNeedNum } = settings;
  const jobs = makeJobs(items, now);
  const outings = makeOutings(items, now, valentine);
  const campaign = makeCampaigns(items, now);
  const tables = {
    miniMaster: makeMiniMaster(items, settings),
    itemInfo2: { ...items.table, shopLvlUpNeedNum, limitedSales: [], noGiveMaterialLimit: 0 },
    workInfo: { workInfoList: jobs },
    travelInfo: { travelInfoList: outings },
    certInfo2: { certInfoList: makeCertificates(items, jobs, campaign.roomContests, now) },
    noticeInfo: makeNotices(items, now),
    campaign,
    party: makeParty(items, now),
  };
  for (const table of Object.values(tables)) table.version = versionOf(table);
  const infos = new Map(Object.values(items.table.itemInfoMap).map((info) => [info.id, info]));
  const neighbours = makeNeighbours(items, now);
  const grown = [neighbours];
  return {
    tables,
    versions: makeVersions(settings, tables, now, { valentine }),
    item: (name) => items.table.itemInfoMap[items.id(name)],
    info: (id) => infos.get(id),
    isMaterial: (id) => infos.get(id)?.type === 'ItemInfoMaterial',
    /** What can't be thrown away takes no room in the bag. */
    fillsBag: (id) => infos.get(id)?.type === 'ItemInfoMaterial' && !infos.get(id).noGive,
    gains: items.gains,
    jobs,
    outings,
    valentine,
    neighbours,
    /** As they are so many days after a player has met them. */
    neighboursAfter: (days) => (grown[days] ??= neighbours.map((one) => ({
      ...one, ...standing(Math.max(one.level, Math.min(one.level + Math.floor(days / one.pace), MOST_GROWN))),
    }))),
  };
}

/** Another table has another version. */
function versionOf(table) {
  const sum = crypto.createHash('md5').update(JSON.stringify(table)).digest();
  return 1 + (sum.readUInt32BE() % 0x7ffffffe);
}

function makeVersions(settings, tables, now, seasons) {
  const versions = { ...settings.versions };
  for (const [name, { version }] of Object.entries(tables)) {
    versions[`${name.replace(/2$/, '')}Version`] = version;
  }
  versions.uiInfoList = settings.themes.map(({ season, ...theme }) => {
    return { ...startAndEnd(season, now, seasons), ...theme };
  });
  return versions;
}

/** "いと:20 さとう:5": what comes, and how likely it is among the others. */
function weights(items, text) {
  return words(text).map((one) => {
    const [, name, weight] = /^(.+):(\d+)$/.exec(one);
    return [items.id(name), Number(weight)];
  });
}

function makeMiniMaster(items, { bottaShopPrices }) {
  const kingBonusList = readTable('king.txt').map((tier) => {
    const [makes] = weights(items, tier.makes);
    return {
      point: tier.point, overWallPlaceNum: tier.wall, smallObjPlaceNum: tier.small,
      ceilingPlaceNum: tier.ceiling, strokeMileRate: tier.strokeRate,
      strokeMileDailyLimit: tier.strokeLimit, friendStrokeMileRate: tier.friendRate,
      placeTableAsObj: tier.tableAsObj ?? false, placeObjAsTable: tier.objAsTable ?? false,
      maxMile: tier.mile, maxFriendPoint: tier.friend, maxRoomLayout: tier.layouts,
      makeTime: makes ?? null,
    };
  });
  const bottaItems = readTable('lottery.txt').map((set) => ({
    dayOfWeek: set.day,
    startAt: always.start,
    items: weights(items, set.items).map(([id, weight]) => [id, weight, 0]),
  }));
  return { personalities: readTable('personalities.txt'), kingBonusList, bottaItems, bottaShopPrices };
}

function makeJobs(items, now) {
  return readTable('jobs.txt').map((job) => {
    const rankUpNeedCounts = words(job.ranks).map(Number);
    const materials = words(job.gives).map(items.id);
    return {
      id: job.id, name: job.name, englishName: job.key, explain: job.explain,
      salary: job.pay, upRate: job.up, workMin: job.min, needLevel: job.lv,
      addFatigue: job.fatigue, subFatigue: 0, subHungry: job.hungry, subClean: job.clean,
      bonusMile: job.mile, coopMile: job.tip, coopFriendPoint: job.friend,
      dailyLimit: job.limit, durations: openingTimes(job, now),
      maxRank: rankUpNeedCounts.length, rankUpNeedCounts, maxCount: 0, rankUpType: 0,
      materialCount: job.every * materials.length, materials, totalBonusWeight: 0,
      valign: 2, bgm: job.music ?? '', unlocked: job.unlocked ?? false,
    };
  });
}

function makeOutings(items, now, valentine) {
  const events = readTable('outing_events.txt');
  return readTable('outings.txt').map((outing) => {
    const event = events.find((one) => one.outing === outing.name);
    // Without any dates the game would take an event to be running for ever.
    const { start, end } = event ? period(event.season, now) : { start: always.start, end: always.start };
    return {
      id: outing.id, name: outing.name, background: outing.key, script: outing.key,
      mp3: outing.music, explain: outing.explain, travelMin: outing.min, needMile: outing.mile,
      needTravelLevel: outing.lv, addTravelExp: outing.exp, subFatigue: outing.rest,
      durations: openingTimes(outing, now, { valentine }),
      giftRate: weights(items, outing.gifts),
      eventGiftStartDate: start, eventGiftEndDate: end,
      eventGiftRate: event ? weights(items, `${outing.gifts} ${event.gifts}`) : [],
      cancelable: !outing.binding,
    };
  });
}

function makeCertificates(items, jobs, contests, now) {
  return readTable('certificates.txt').map((cert) => {
    const job = jobs.find(({ name }) => name === cert.job);
    if (cert.job && !job) throw new Error(`jobs.txt has no "${cert.job}"`);
    return {
      id: cert.id, name: cert.name, iconName: cert.icon, swfName: `no${cert.id}`,
      achieveExplain: cert.explain, kingPoint: cert.king, bonus: items.gains(cert.bonus),
      ...startAndEnd(cert.season, now), unlockWorkInfoId: job?.id ?? 0,
      script: cert.script ?? '', bonusExplain: '',
      appearCondition: cert.after ? { type: 'ConditionCerts', certIds: [cert.after] } : null,
      achieveCondition: makeCondition(items, cert.condition, contests.filter((one) => isDuring(one, now))),
    };
  });
}

/** "ConditionMakeItems makeItems=テディベア:3": a type, and its numbers, items or both. A contest goes by
 * its name, and the present one is meant. */
function makeCondition(items, text, contests = []) {
  const [type, ...parameters] = words(text);
  const valueOf = (value) => {
    if (/^\d+$/.test(value)) return Number(value);
    const parts = value.split(',');
    if (!value.includes(':')) return parts.map(items.id);
    return Object.fromEntries(parts.flatMap((part) => weights(items, part)));
  };
  const contestNamed = (value) => contests.find(({ name }) => name === value).id;
  const pairs = parameters.map((one) => one.split('='));
  return { type, ...Object.fromEntries(pairs.map(([key, value]) => {
    return [key, key === 'contestId' ? contestNamed(value) : valueOf(value)];
  })) };
}

/** The game remembers by these numbers what a player has seen, so what comes back each year has that of
 * its first day, which is greater each time. */
const numbered = ({ id, season }, now) => {
  const dates = startAndEnd(season, now);
  return { id: season ? dayOf(dates.startDate) : id, ...dates };
};

function makeNotices(items, now) {
  return {
    noticeInfoList: readTable('notices.txt').map((notice) => ({
      ...numbered(notice, now), needLv: notice.lv, url: `/script/notice/${notice.script}.tlk`,
    })),
    museumScripts: readTable('museum.txt').map((story) => ({
      id: story.id, script: story.script, displayName: story.title, ...startAndEnd('', now),
      needNormalDonation: story.kinds, needItems: items.gains(story.needs),
    })),
    stampInfoList: readTable('stamps.txt').map(({ look, free }, i) => [i + 1, look, free ?? false]),
    myRoomBannerList: readTable('banners.txt').map((banner) => ({
      ...numbered(banner, now), needLv: banner.lv,
      needFlag: banner.needFlag, notNeededFlag: banner.notFlag, swf: banner.look,
      func: banner.does, parameter: banner.with, showLimit: banner.times,
    })),
  };
}

function makeCampaigns(items, now) {
  const campaigns = readJson('campaigns.json');
  const dated = ({ season, ...rest }) => ({ ...rest, ...startAndEnd(season, now) });
  const inPeriod = ({ season, ...rest }) => ({ ...rest, period: period(season, now) });
  return {
    ...campaigns,
    campaignList: campaigns.campaignList.map(dated),
    strokeMileCampaigns: campaigns.strokeMileCampaigns.map(inPeriod),
    skyflagCampaigns: campaigns.skyflagCampaigns.map(inPeriod),
    videoRewardCampaigns: campaigns.videoRewardCampaigns.map(inPeriod),
    campaignInterval: period(campaigns.campaignInterval, now),
    levelupCampaigns: campaigns.levelupCampaigns.map((season) => period(season, now)),
    loginCampaigns: campaigns.loginCampaigns.map((one) => makeLoginCampaign(items, one.season ? dated(one) : one)),
    collabList: campaigns.collabList.flatMap((one) => todayAndTomorrow(one, now)).map((collab) => ({
      ...collab,
      rewardSchedule: collab.period.end + 7 * DAY,
      otherRewards: collab.otherRewards.map((one) => ({ ...one, condition: makeCondition(items, one.condition) })),
      selfRewards: collab.selfRewards.map((one) => ({ ...one, reward: items.gains(one.reward)[0] })),
    })),
    roomContests: campaigns.roomContests.flatMap((contest) => rounds(contest, now)).map((contest) => {
      return { ...contest, likeBonus: items.gains(contest.likeBonus)[0] };
    }),
  };
}

/** The next one is there on the evening before, for whoever plays on over midnight. */
function todayAndTomorrow({ season, ...rest }, now) {
  const [today, tomorrow] = [now, now + DAY].map((time) => ({ ...rest, period: period(season, time) }));
  return today.period.start === tomorrow.period.start ? [today] : [today, tomorrow];
}

/** A contest of each month has an id of its own, and its themes take turns. The last few can be looked back on,
 * and the next is there for whoever plays on into its month. */
function rounds({ season, themes, ...contest }, now) {
  if (season !== 'month') return [{ ...contest, ...startAndEnd(season, now) }];
  const held = [];
  for (let time = period(season, now).end; held.length < 2 + PAST_CONTESTS; time = held.at(-1).startDate - 1) {
    const dates = startAndEnd(season, time);
    const theme = themes[new Date(dates.endDate).getUTCMonth() % themes.length];
    held.push({ ...contest, theme, id: dayOf(dates.startDate), ...dates });
  }
  return held;
}

function makeLoginCampaign(items, { look, days, ...rest }) {
  const gifts = days.map((day) => items.gains(day)[0]);
  const nameOf = ([id]) => items.table.itemInfoMap[id].name;
  const dailyBonus = gifts.map((gift, day) => ({
    day, itemInfoId: gift[0], num: gift[1],
    serif: [`きょうのプレゼントは\\n「${nameOf(gift)}」だよ！`],
    tomorrowSerif: gifts[day + 1] ? [`あしたは\\n「${nameOf(gifts[day + 1])}」だね。`] : [],
    x: 120 + (day % 4) * 190, y: 170 + Math.floor(day / 4) * 190, width: 130, height: 130,
  }));
  const parts = ['event', 'bg', 'chara', 'stamp', 'stampBg'];
  const art = parts.map((part) => [`${part}File`, `${look}_${part}`]);
  return { ...rest, ...Object.fromEntries(art), dailyBonus };
}

function makeParty(items, now) {
  const { guests, events } = readJson('party.json');
  return {
    partyEvents: events.map((event, id) => makeEvent(items, guests, event, id, now)),
    guestInfoList: guests.map((guest, id) => makeGuest(items, guest, id)),
    guestLevels: Array.from({ length: GUEST_LEVELS }, (_, i) => ({
      level: i + 1, needExp: i * 40 + i * i * 5, bonusTypes: [guestLevelBonus(items, i + 1)],
    })),
    scriptInfoFile: GUEST_SCRIPTS,
    scriptInfoSum: versionOf(fs.readFileSync(guestScripts, 'utf8')), // new scripts, new version
  };
}

/** When his room opens, and every fifth level, a guest is easier to please, on the others he leaves more coins. */
function guestLevelBonus(items, level) {
  if (level === 3 || level % 5 === 0) return { level, reward: -1, numMultiple: 0, addSatisfiedScore: 5 };
  return { level, reward: 1, numMultiple: 1 + level / 10, addSatisfiedScore: 0 };
}

function makeGuest(items, guest, id) {
  const coin = items.id(guest.coin);
  return {
    id, name: guest.name, explain: guest.explain, charaSwf: guest.look, iconSwf: guest.look,
    bgm: guest.music, paramKey: guest.param, satisfiedScore: 20, subHungry: 10, subClean: 10,
    minSatisfied: 0, levelBonusType: 1, rewards: [{ itemInfoId: coin, num: 1, weights: [10, 10, 14, 18, 22, 26] }],
    levelUpBonus: [], scriptInfoPositions: scriptPlace(id),
    wishes: guest.wishes.map((wish, i) => ({
      id: i + 1, name: wish.name, exp: 30, items: items.gains(wish.items), explain: wish.explain,
      charaSerifu: wish.serif, startScript: `${guest.look}_${i + 1}`,
      completeScript: `${guest.look}_${i + 1}`,
    })),
  };
}

/** Where the guest's line begins in the file of the guests' scripts, and its length, in bytes. */
function scriptPlace(guestId) {
  let at = 0;
  for (const line of fs.readFileSync(guestScripts, 'utf8').split('\n')) {
    const length = Buffer.byteLength(line);
    if (line && JSON.parse(line).guestId === guestId) return [at, length];
    at += length + 1;
  }
  return null;
}

function makeEvent(items, guests, event, id, now) {
  return {
    id, name: event.name, filename: event.file, param: event.param, level: event.label,
    ...startAndEnd(event.season, now), maxThemeScore: 100, maxParamScore: 100,
    guests: guests.map((guest, guestId) => ({
      guestId, eventId: id, paramValue: 50, paramAddWeight: 10, paramMaxWeight: 40,
      addScoreByTheme: 10, addScoreByParam: 10, addExp: 20, maxLevel: GUEST_LEVELS,
      rewards: [{ itemInfoId: items.id(event.gifts[guestId]), num: 1, weights: [0, 0, 0, 2, 5, 9] }],
      themeParamWeights: event.bands.map((_, band) => (band >= guestId ? 10 : 0)),
    })),
    levels: event.levels.map((bonus, i) => ({
      level: i + 1, needExp: i * 100, availableParam: [event.param, ...guests.map(({ param }) => param)][i] ?? '',
      maxSmallObj: 5 + 2 * i,
      maxOverWall: 3 + i, maxCeiling: 1 + Math.floor(i / 2), bonus: items.gains(bonus)[0],
    })),
    names: event.names.map(({ name, needs = {}, guest, liking }, i) => ({
      id: i, name, priority: i, script: `${event.file}_${i + 1}`, hide: i > 1, frame: `${event.file}_${i + 1}`,
      condition: {
        roomPoint: { moreThan: event.bands[i] }, parameters: needs.parameters ?? [], tags: needs.tags ?? [],
        items: items.gains(needs.items ?? '').map(([itemInfoId, moreThan]) => ({ itemInfoId, moreThan })),
      },
      score: {
        none: 5 * (i + 1),
        guests: guest ? [{ guestId: guests.findIndex((one) => one.name === guest), value: 15 * (i + 1) }] : [],
        parameters: (liking ?? []).map((key) => ({ key, value: 10 * (i + 1) })),
      },
    })),
    certIds: event.certs, themeParamRange: event.bands, tutorialItem: event.tutorial,
    recommendItems: event.recommended.map(items.id),
  };
}

/** What goes by a neighbour's level. */
const standing = (level) => ({
  level, shopLevel: Math.min(12, 1 + Math.floor(level / 4)),
  atelierLevel: Math.min(10, 1 + Math.floor(level / 6)),
  travelLevel: Math.min(10, 1 + Math.floor(level / 8)),
  // Who has had the lesson in decorating can come along on an outing.
  flags: level >= 9 ? [30, 31, 32, 33, 34, 35, 36] : [],
  strokeBonusTolmi: 10 + level, maxFriendNum: Math.min(100, 20 + 5 * Math.floor(level / 5)),
});

/** Other players, who live with the things of one series. */
function makeNeighbours(items, now) {
  const entries = Object.values(items.table.itemInfoMap);
  const rows = readTable('neighbours.txt');
  return rows.map((one) => {
    const alike = rows.filter(({ id, lv }) => id !== one.id && Math.abs(lv - one.lv) <= 40);
    const date = (days) => new Date((dayOf(now) - days) * DAY).toISOString();
    const room = readFurnishedRoom(items.id, one.id);
    const wished = words(one.likes).map(items.id);
    const things = entries.filter((info) => info.series === one.room);
    return {
      id: one.id, personId: one.id, userName: one.user, pomulName: one.pomul, ...standing(one.lv),
      pace: one.pace ?? Infinity,
      personality: one.personality, message: one.message, friendMessage: one.message,
      kingPoint: one.king, hungry: 60, clean: 70, fatigue: 10, strokeBonusRate: 20,
      friendIds: alike.map(({ id }) => id),
      wishItemIds: wished, wishItemNum: wished.map(() => 1),
      items: Object.fromEntries([...things.map(({ id }) => [id, 1]), ...room.needs].map(([id, num]) => {
        return [id, [id, num, now]]; // the game takes what has no date for something that he never had
      })),
      accessed: date(0), created: date(30 + 40 * one.lv),
      equipments: { ...room.equipments, clothesId: items.id(one.clothes) },
      decoLayout: room.decoLayout,
    };
  });
}
