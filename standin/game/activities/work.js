// Jobs. They tire the creature as it leaves, and pay when the player has it back.
import { isOpen, msOf } from '../calendar.js';
import { campaignPercent } from '../events/campaigns.js';
import { FULL, rest } from '../care.js';
import { companions, hasEnded, isTraveling, isWorking, mayComplete, sendShare } from './companions.js';
import { ERRORS } from '../errors.js';
import { remember } from '../social/histories.js';
import { needs } from '../needs.js';
import {
  countToday, FLAGS, isJobOffered, isToday, MINUTE, rules, steps, today, turnOn,
} from '../players.js';
import { isoDate, isoDateOfPast } from '../records.js';
import { gain, give } from '../things.js';

needs({
  own: ({ now }) => ({
    rested: { fatigue: now }, workFatigue: 0, workNeeds: { hungry: 0, clean: 0 }, extraPays: [0, 0, now],
  }),
  onEnter({ player, now }) {
    const { rested } = player.own;
    // Fatigue wears off by itself, but not at work.
    if (isWorking(player)) {
      rested.fatigue = Math.max(rested.fatigue, Math.min(now, msOf(player.work.endDate)));
    }
    rest(player, steps(rested, 'fatigue', now));
  },
});

/** These refusals show the game the job as it is here. */
const refuseWith = ({ player, refuse }, code, message) => refuse(code, message, player.work);

const jobOf = ({ world }, id) => world.jobs.find((job) => job.id === id);
const doneToday = (rank, now) => (isToday(msOf(rank.lastWorkDate), now) ? rank.dailyCount : 0);
const inCampaign = (game, what, value) => Math.ceil((value * campaignPercent(game, what)) / 100);

function salaryOf(job, { count }) {
  const raises = Math.max(0, job.rankUpNeedCounts.findLastIndex((need) => need <= count));
  return Math.trunc(Math.trunc(job.salary * (1 + raises * job.upRate)) / 10) * 10;
}

export function startWork(game, id, team = {}) {
  const { player, now, refuse } = game;
  if (isWorking(player)) refuseWith(game, ERRORS.WORKING, 'すでにバイト中です。');
  if (isTraveling(player)) refuse(ERRORS.TRAVELING, 'おでかけ中は、バイトに行けません。', player.travel);
  const job = jobOf(game, id);
  const rank = player.workRanks[id];
  if (!job || !rank?.available || !isJobOffered(game, id) || job.needLevel > player.level || !isOpen(job, now)) {
    refuse(ERRORS.UNAVAILABLE_WORK, 'そのバイトは、いまはできません。');
  }
  if (job.dailyLimit > 0 && doneToday(rank, now) >= job.dailyLimit) {
    refuse(ERRORS.UNAVAILABLE_WORK, `このバイトができるのは、1日${job.dailyLimit}回までです。`);
  }
  // Hunger and dirt are no reason here: they may have come since the game last looked.
  const fatigue = inCampaign(game, 'workFatigue', job.addFatigue);
  if (player.fatigue + fatigue > FULL) {
    refuse(ERRORS.UNAVAILABLE_WORK, 'つかれていて、バイトに行けません。');
  }
  player.fatigue += player.own.workFatigue = fatigue;
  const { hungry, clean } = player;
  player.hungry = Math.max(0, hungry - job.subHungry);
  player.clean = Math.max(0, clean - job.subClean);
  player.own.workNeeds = { hungry: hungry - player.hungry, clean: clean - player.clean };
  player.work = {
    workInfoId: id, endDate: isoDate(now + job.workMin * MINUTE),
    coop: false, petitCoop: false, friend1: null, friend2: null, ...team,
  };
  remember(game, 'WorkStart', player.work);
}

export function startCoopWork(game, id, friend1, friend2) {
  startWork(game, id, { coop: true, ...companions(game, friend1, friend2) });
  if (!(game.player.friendBadgeExpire >= game.now)) {
    game.refuse(ERRORS.UNAVAILABLE_WORK, '友情バッジの効果が切れています。');
  }
}

export function startPetitCoopWork(game, id, friend) {
  // The game shows the companions of any job that says `coop`.
  startWork(game, id, { coop: true, petitCoop: true, ...companions(game, friend) });
  if (!game.player.enablePetitFriendBadge) {
    game.refuse(ERRORS.UNAVAILABLE_WORK, 'プチ友情バッジを使っていません。');
  }
  game.player.enablePetitFriendBadge = false;
}

export function currentWork(game) {
  if (!isWorking(game.player)) refuseWith(game, ERRORS.NOT_WORKING, 'バイト中ではありません。');
  return game.player.work;
}

export function cancelWork(game) {
  const { player, now } = game;
  const work = currentWork(game);
  if (hasEnded(work, now)) refuseWith(game, ERRORS.WORK_ENDED, 'バイトは、もう終わっています。');
  rest(player, player.own.workFatigue);
  // Or it could eat again at once, and grow without an end.
  const { hungry, clean } = player.own.workNeeds;
  player.hungry = Math.min(FULL, player.hungry + hungry);
  player.clean = Math.min(FULL, player.clean + clean);
  if (work.petitCoop) player.enablePetitFriendBadge = true;
  remember(game, 'WorkCancel', work);
  player.work = { workInfoId: 0 };
}

export function completeWork(game) {
  const { player, now, told } = game;
  const work = currentWork(game);
  // The jellyfish lets the time of a player's very first job fly.
  const isEarly = !mayComplete(work, now) && player.flags.includes(FLAGS.firstWork);
  if (isEarly) refuseWith(game, ERRORS.NOT_WORK_ENDED, 'バイトは、まだ終わっていません。');
  const job = jobOf(game, work.workInfoId);
  const rank = player.workRanks[job.id];
  const team = rules.work.teams[work.petitCoop ? 'petitCoop' : work.coop ? 'coop' : 'alone'];

  const salary = Math.trunc((salaryOf(job, rank) * team.pay * campaignPercent(game, 'workSalary')) / 100);
  gain(game, 'tolmi', salary);
  gainMiles(game, job.bonusMile);
  if (team.friendPoints) share(game, job, salary, Math.ceil(job.coopFriendPoint * team.friendPoints));
  const ranks = () => job.rankUpNeedCounts.filter((need) => need <= rank.count).length;
  const ranksBefore = ranks();
  countWork(game, job, rank, team.counts);
  remember(game, 'WorkComplete', { ...work, count: rank.count, rankUp: ranks() > ranksBefore });

  told.workJustReturned = now - msOf(work.endDate) <= rules.work.welcome.minutes * MINUTE;
  if (told.workJustReturned) rest(player, rules.work.welcome.fatigue);
  turnOn(game, FLAGS.firstWork);
  player.work = { workInfoId: 0, ...extraPayOffer(game, salary) };
}

/** Miles come with the airport. */
function gainMiles(game, miles) {
  if (game.player.level >= rules.atelier.level) gain(game, 'mile', inCampaign(game, 'workMile', miles));
}

/** Companions get pocket money and miles, and all get friend points. */
function share(game, job, salary, friendPoints) {
  const { friend1, friend2 } = game.player.work;
  gain(game, 'friendPoint', friendPoints);
  game.told.additional = String(friendPoints);
  const pocketMoney = Math.trunc((salary * rules.work.pocketMoneyPercent) / 100);
  const miles = inCampaign(game, 'workMile', job.coopMile);
  const items = game.world.gains(`トルミ×${pocketMoney} 友情ポイント×${friendPoints} マイル×${miles}`);
  for (const id of [friend1, friend2]) {
    sendShare(game, id, {
      title: '協力バイトのおだちん', message: `${job.name}をてつだってくれて、ありがとう！`,
      items: items.filter(([, num]) => num > 0),
    });
  }
}

function countWork(game, job, rank, times) {
  const { player, now } = game;
  // They take turns, so that each comes as often as the game says.
  const { materials, materialCount } = job;
  const pause = materialCount / materials.length;
  for (let i = 0; i < times; ++i) {
    if (++rank.count % pause === 0) give(game, [materials[(rank.count / pause - 1) % materials.length], 1]);
  }
  // It counts for the day on which it began, or a night's work would use up the next day's turn.
  const began = msOf(player.work.endDate) - job.workMin * MINUTE;
  rank.dailyCount = doneToday(rank, now) + (isToday(began, now) ? 1 : 0);
  rank.lastWorkDate = isoDateOfPast(now);
  game.told.workRank = rank;

  const counts = [];
  for (const one of Object.values(player.workRanks)) counts[one.workInfoId] = doneToday(one, now);
  player.dailyWorkCounters = [0, counts.length, ...Array.from(counts, (count) => count ?? 0), now];
}

function extraPayOffer({ player, now }, salary) {
  const { level, percent, daily } = rules.work.extraPay;
  const isOffered = player.level >= level && today(player.own.extraPays, now) < daily;
  return isOffered ? { rewardTolmiBase: salary, rewardTolmiRate: percent } : {};
}

/** Nobody here knows whether the video was watched; but each job has one, and each day a few. */
export function takeExtraPay(game) {
  const { player, now } = game;
  const { rewardTolmiBase: base, rewardTolmiRate: rate } = player.work;
  if (!base) refuseWith(game, ERRORS.ALREADY_REWARDED, 'ボーナスは、もう受け取っています。');
  gain(game, 'tolmi', Math.trunc((base * rate) / 100) - base);
  player.own.extraPays = countToday(player.own.extraPays, now);
  remember(game, 'Reward');
  player.work = { workInfoId: 0 };
}
