// Looking after the creature: food, baths, strokes and rest, and how it grows by them.
import { dayOf, isDuring, startOfDay } from './calendar.js';
import { campaignOf, campaignPercent } from './events/campaigns.js';
import { ERRORS } from './errors.js';
import { noteVisit, remember } from './social/histories.js';
import { deliver } from './social/letters.js';
import { isTraveling, isWorking } from './activities/companions.js';
import { gainExp } from './activities/levels.js';
import { answers, awaitAnswer } from './social/neighbours.js';
import { needs } from './needs.js';
import {
  CHALLENGES, challengeDone, countToday, findOther, isBlocked, MINUTE, newRank, opened, realPlayer,
  rules, takeOffer, today,
} from './players.js';
import { readTable } from './tables.js';
import { countsFully, extend, gain, infoOf, kingBonus, useUp } from './things.js';

export const FULL = 100; // all four meters
const experience = readTable('experience.txt');
const growth = readTable('growth.txt');

// Growing.

/** What care is worth to the creature as it is now. The game shows the same before one chooses. */
export function worth(game, exp, name) {
  const { player, world, now } = game;
  if (rules.worthTheSameAlways.includes(name)) return exp;
  const isCampaign = world.tables.campaign.levelupCampaigns.some((one) => isDuring(one, now));
  if (exp >= 5) {
    const row = experience.findLast(({ level }) => level <= player.level);
    const [times, parts] = row[isCampaign ? 'campaign' : 'usual'].split('/').map(Number);
    exp = Math.floor((exp * times) / parts);
  }
  return Math.max(1, exp) * (player.happyFlowerExpire >= now ? 3 : 1);
}

export const isGrownUp = ({ player, world }) => player.level >= world.versions.maxLevel;

export function grow(game, exp) {
  const { player } = game;
  gainExp(game, 'exp', exp);
  while (player.exp >= FULL && !isGrownUp(game)) {
    player.exp -= FULL;
    levelUp(game);
  }
  if (isGrownUp(game)) player.exp = 0;
}

export function levelUp(game) {
  const { player, players, world } = game;
  ++player.level;
  const { level, kmoney } = rules.invitation;
  if (player.level === level && player.own.invitedBy) {
    const host = players[player.own.invitedBy];
    for (const [one, friend] of [[player, host], [host, player]]) {
      one.freeKmoney += kmoney;
      const message = `${friend.userName}さんとの招待ボーナスで、Kマネーが${kmoney}ふえました。`;
      deliver(game, { to: one, title: '招待ボーナス', message });
    }
  }
  player.fatigue = 0;
  for (const { what, every, adds, most } of growth) {
    if (player.level % every === 0) player[what] = Math.min(player[what] + adds, most);
  }
  for (const job of opened(world, player.level)) player.workRanks[job.id] ??= newRank(job);
}

export const rest = (player, points) => void (player.fatigue = Math.max(0, player.fatigue - points));

// Food and baths.

/** The developers' test play cares for it wherever it is. */
function checkAtHome({ player, world, development, refuse }) {
  if (development || !(isWorking(player) || isTraveling(player))) return;
  const job = world.jobs.find(({ id }) => id === player.work.workInfoId);
  const isAsleep = job?.englishName.includes('kobito'); // while a little worker is out in its place
  const doing = isAsleep ? 'ねています' : job ? 'バイト中です' : '出かけています';
  refuse(ERRORS.GENERAL, `${player.pomulName}は、いま${doing}。`);
}

export function eat(game, id) {
  const { player, refuse } = game;
  checkAtHome(game);
  const food = infoOf(game, id, 'ItemInfoFood');
  if (player.hungry > food.needHungry) refuse(ERRORS.GENERAL, 'おなかがいっぱいです。');
  useUp(game, food.id);
  player.hungry = Math.min(player.hungry + food.addHungry, food.maxHungry);
  grow(game, worth(game, food.addExp, food.name));
  remember(game, 'EatSelf', { count: ++player.own.counter.eatSelf });
}

export function bathe(game, id) {
  const { player, refuse } = game;
  checkAtHome(game);
  const bath = infoOf(game, id, 'ItemInfoBath');
  if (player.clean > bath.needNotClean) refuse(ERRORS.GENERAL, 'まだ、きれいです。');
  useUp(game, bath.id);
  player.clean = Math.min(player.clean + bath.addClean, bath.maxClean);
  rest(player, -bath.subFatigue);
  grow(game, worth(game, bath.addExp));
  remember(game, 'BathSelf', { count: ++player.own.counter.bathSelf });
}

// Strokes.

const tooSoon = ({ refuse }) => {
  return refuse(ERRORS.STROKE_INTERVAL_ERROR, 'しばらく時間がたたないと効果がありません。');
};

export function strokeSelf(game) {
  const { player, now } = game;
  checkAtHome(game);
  if (player.nextStrokeable > now) tooSoon(game);
  player.nextStrokeable = now + rules.minutes.strokeSelf * MINUTE;
  const { exp, beginnerExp, fatigue } = rules.strokeSelf;
  rest(player, fatigue);
  // The very first level is there to be left: the story goes on at the second. Then an hour leads to the
  // airport.
  const isBeginner = player.level < rules.atelier.level;
  grow(game, player.level === 1 ? FULL - player.exp : worth(game, isBeginner ? beginnerExp : exp));
  remember(game, 'StrokeSelf', { count: ++player.own.counter.strokeSelf });
}

export function strokeOther(game, id) {
  const { player, now, refuse, chance } = game;
  const other = findOther(game, id);
  if (other.id === 'kuragepomul' || isBlocked(player, other)) {
    refuse(ERRORS.GENERAL, 'このぽむるは、なでられません。');
  }
  const relation = player.own.relations[other.id];
  if (relation?.nextStrokeable > now) tooSoon(game);
  if (player.strokePower > 0) --player.strokePower;
  else if (player.strokePowerEx > 0) --player.strokePowerEx;
  else refuse(ERRORS.NO_STROKE_POWER, 'なでパワーがたりません。');

  const isFriend = player.friendIds.includes(other.id);
  const times = isFriend ? rules.strokeOther.friendTimes : 1;
  const percent = (what) => campaignPercent(game, what) / 100;
  if (chance(player.strokeBonusRate)) {
    gain(game, 'tolmi', Math.floor(player.strokeBonusTolmi * times * percent('strokeBonusTolmi')));
    gain(game, 'friendPoint', Math.floor(rules.strokeOther.bonusFriendPoint * times * percent('strokeFriendPoint')));
  }
  giveStrokeMile(game, isFriend);
  player.own.relations[other.id] = {
    stroked: now, nextStrokeable: now + rules.minutes.strokeOther * MINUTE,
    favo: (relation?.favo ?? 0) + rules.strokeOther.favo * times, // 1500 are half a heart
  };
  challengeDone(game, CHALLENGES.stroke);
  if (realPlayer(game, other.id)) wasStroked(game.as(other), player);
  remember(game, 'StrokeOther', { targetId: other.id });
  awaitAnswer(game, other.id, 'strokeBack');
  return other;
}

/** The game explains to beginners what it brings, and when: all of a day in a letter on the next
 * morning, and those of the last two days can be had. */
function wasStroked(game, by) {
  const { player: { own, friendIds }, now } = game;
  const { friendPoint, friendTimes } = rules.strokeOther;
  ++own.counter.stroked;
  noteVisit(game, by.id, 'STROKE');
  let strokes = own.strokes.find(({ day }) => day === dayOf(now));
  if (!strokes) own.strokes.push((strokes = { day: dayOf(now), points: 0, names: [] }));
  strokes.points += friendPoint * (friendIds.includes(by.id) ? friendTimes : 1);
  if (!strokes.names.includes(by.userName)) strokes.names.push(by.userName);
}

needs({
  own: { strokes: [] }, // { day, points, names } of those that no letter has told of
  onEnter(game) {
    const { player, world, now } = game;
    const isOver = ({ day }) => day < dayOf(now);
    for (const { day, points, names } of player.own.strokes.filter(isOver)) {
      const expire = startOfDay(day + 1 + rules.strokeOther.daysToTake);
      const items = world.gains(`友情ポイント×${points}`);
      // Who is full of them would have such a letter each day, and could never open it with the others.
      if (expire <= now || !countsFully(game, items[0])) continue;
      const who = names.slice(0, 3).map((name) => `${name}さん`).join('、') + (names.length > 3 ? 'たち' : '');
      deliver({ ...game, now: startOfDay(day + 1) }, {
        to: player, title: '友情ポイントがとどきました', message: `${who}が、${player.pomulName}をなでてくれました。`,
        items, expire,
      });
    }
    player.own.strokes = player.own.strokes.filter((one) => !isOver(one));
  },
});

answers({ strokeBack: wasStroked });

/** From a certain tier on, and at campaigns, some strokes bring a mile, so many a day. */
function giveStrokeMile(game, isFriend) {
  const { player, now, chance } = game;
  const tier = kingBonus(game);
  const campaign = campaignOf(game, 'strokeMileCampaigns');
  const rate = tier.strokeMileRate + (campaign?.strokeMileRate ?? 0);
  const limit = tier.strokeMileDailyLimit + (campaign?.strokeMileDailyLimit ?? 0);
  if (today(player.strokeMileCounter, now) >= limit) return;
  if (!chance(rate + (rate && isFriend ? tier.friendStrokeMileRate : 0))) return;
  const before = player.mile;
  gain(game, 'mile', 1);
  if (player.mile > before) player.strokeMileCounter = countToday(player.strokeMileCounter, now);
}

/** Strokes cost power and have their own pause for each creature. */
export const isStrokeable = ({ player, now }, other) => {
  return !(player.own.relations[other.id]?.nextStrokeable > now) && !isBlocked(player, other);
};

// Rest, and other gifts of the day.

export function recoverByFriendPoints(game) {
  const { friendPoint, fatigue } = rules.friendPointRecovery;
  if (game.player.friendPoint < friendPoint) game.refuse(ERRORS.GENERAL, '友情ポイントがたりません。');
  game.player.friendPoint -= friendPoint;
  rest(game.player, fatigue);
  challengeDone(game, CHALLENGES.recover);
  remember(game, 'FriendPointRecovery');
}

export function recoverForFree(game) {
  takeOffer(game, 'availableFreeRecovery', 'freeRecovery');
  rest(game.player, rules.freeRecovery.fatigue);
  remember(game, 'Reward');
}

export function takeFreeTolmi(game) {
  takeOffer(game, 'availableFreeTolmi', 'freeTolmi');
  gain(game, 'tolmi', rules.freeTolmi.tolmi);
  remember(game, 'Reward');
}

/** Only while less than a day of it is left. */
export function hideBannerLonger(game) {
  if (game.player.hideBannerExpire - game.now >= 24 * 60 * MINUTE) {
    game.refuse(ERRORS.REWARD_LIMIT, 'これ以上、延長できません。');
  }
  extend(game, 'hideBannerExpire', game.world.versions.hideBannerExpandHours);
}
