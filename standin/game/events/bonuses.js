// What there is for coming back, for reading the comic and for knowing a code; and collaborations.
import { dayOf, isDuring, period, startOfDay } from '../calendar.js';
import { holds } from '../certificates.js';
import { ERRORS } from '../errors.js';
import { remember } from '../social/histories.js';
import { deliver } from '../social/letters.js';
import { needs } from '../needs.js';
import { HOUR, isToday, rules } from '../players.js';
import { prepares } from '../prepared.js';
import { bits } from '../records.js';
import { readTable } from '../tables.js';
import { checkRoom, gain, giveAll } from '../things.js';

const DAY = 24 * HOUR;

needs({ own: { usedCodes: [] } });

// Login campaigns. A player's sheet is [campaign, stamps, the last one's date].

needs({
  // A campaign that comes round again begins with an empty sheet, and one that `repeats` on the day after
  // the last stamp.
  onEnter({ player, world, now }) {
    player.loginStamps = player.loginStamps.filter(([id, days, last]) => {
      const campaign = world.tables.campaign.loginCampaigns.find((one) => one.id === id);
      const isFull = campaign?.repeats && days === campaign.dailyBonus.length && !isToday(last, now);
      return !isFull && !(days > 0 && campaign && !isDuring(campaign, last));
    });
  },
});

function isOpenTo({ player, now }, campaign, sheet) {
  const { needLevel = 0, needLevelLower, needPlayDays, needCampaignId } = campaign;
  if (player.level < needLevel || (campaign.startDate && !isDuring(campaign, now))) return false;
  if (needPlayDays && player.created + needPlayDays * DAY < now) return false;
  return needCampaignId ? Boolean(sheet) : !(player.level > needLevelLower);
}

export function stamp(game, id) {
  const { player, world, now, refuse } = game;
  const { loginCampaigns } = world.tables.campaign;
  const campaign = loginCampaigns.find((one) => one.id === id);
  const sheet = player.loginStamps.find(([one]) => one === id);
  if (!campaign || !isOpenTo(game, campaign, sheet)) refuse(ERRORS.GENERAL, 'そのキャンペーンは、いま行われていません。');
  const [, day = 0, last] = sheet ?? [];
  if (day > 0 && isToday(last, now)) refuse(ERRORS.ALREADY_STAMPED, 'きょうのスタンプは、もうおしてあります。');
  const box = campaign.dailyBonus[day] ?? refuse(ERRORS.ALREADY_STAMPED, 'スタンプは、ぜんぶおしてあります。');
  player.loginStamps = [...player.loginStamps.filter((one) => one !== sheet), [id, day + 1, now]];
  if (box.itemInfoId !== -1) {
    deliver(game, { to: player, title: campaign.name, message: `${day + 1}日めのプレゼントです。`, items: [[box.itemInfoId, box.num]] });
  }
  remember(game, 'LoginStamp', { campaignId: id, day });
  if (box !== campaign.dailyBonus.at(-1)) return;
  for (const next of loginCampaigns.filter(({ needCampaignId }) => needCampaignId === id)) {
    player.loginStamps.push([next.id, 0, null]);
  }
}

prepares('stampedToday', ({ player, world, now }) => {
  const daysOf = (id) => player.loginStamps.find(([one]) => one === id)?.[1] || 1;
  const cards = world.tables.campaign.loginCampaigns.filter(({ needCampaignId }) => !needCampaignId);
  player.loginStamps = cards.map(({ id }) => [id, daysOf(id), now]);
});

// The rewards of a collaboration come by post, so long after its end as its pages tell.

needs({
  own: { collabsDue: {} }, // when, by its id
  onEnter(game) {
    const { player, world, now } = game;
    const { collabsDue } = player.own;
    for (const { id, name, selfRewards } of world.tables.campaign.collabList) {
      if (!(collabsDue[id] <= now)) continue;
      delete collabsDue[id];
      const items = selfRewards.map(({ reward }) => reward);
      deliver(game, { to: player, title: 'コラボのごほうび', message: `「${name}」のごほうびです。`, items });
    }
    expectRewards(game);
  },
});

/** Of all that run now, for whoever has told his id in the other game. */
function expectRewards({ player, world, now }) {
  const { collabUserIds, own: { collabsDue } } = player;
  for (const { id, gameId, period: time, rewardSchedule } of world.tables.campaign.collabList) {
    if (collabUserIds[gameId] && isDuring(time, now)) collabsDue[id] ??= rewardSchedule;
  }
}

export function joinCollab(game, id, userId) {
  const collab = game.world.tables.campaign.collabList.find((one) => one.id === id);
  if (!collab) game.refuse(ERRORS.GENERAL, 'そのコラボはありません。');
  game.player.collabUserIds[collab.gameId] = userId;
  expectRewards(game);
}

/** The other game isn't here: whoever has told his id there has done his part in it. */
export function collabStatus(game, id) {
  const collab = game.world.tables.campaign.collabList.find((one) => one.id === id);
  if (!collab) game.refuse(ERRORS.GENERAL, 'そのコラボはありません。');
  const idsOf = (rewards) => bits(rewards.map((reward) => reward.id));
  const achieved = collab.otherRewards.filter(({ condition }) => holds(game, condition));
  const isRewarded = collab.rewarded && Boolean(game.player.collabUserIds[collab.gameId]) &&
    game.player.created < collab.period.end;
  return {
    status: idsOf(achieved),
    otherRewarded: idsOf(isRewarded ? achieved : []),
    selfRewarded: idsOf(isRewarded ? collab.selfRewards : []),
  };
}

// The comic.

const strips = readTable('comics.txt');

/** Those of the season take turns. A day is counted from 1970, and goes out as the number YYYYMMDD. */
export function stripOf(day) {
  const start = startOfDay(day);
  const shown = strips.filter(({ season }) => !season || isDuring(period(season, start), start));
  const { folder, title } = shown[day % shown.length];
  const date = new Date(day * DAY).toISOString().slice(0, 10).replaceAll('-', '');
  return { view_date: Number(date), title, s3ItemName: folder };
}

/** The day may have turned while he read. */
function checkStrip({ now, refuse }, viewDate) {
  const isRecent = [0, 1].some((ago) => stripOf(dayOf(now) - ago).view_date === viewDate);
  if (!isRecent) refuse(ERRORS.GENERAL, 'きょうの4コマを読んでください。');
}

const dailyKmoney = (date, kind, amount, refusal) => (game, viewDate) => {
  const { player, now } = game;
  checkStrip(game, viewDate);
  if (isToday(player[date], now)) game.refuse(refusal, 'きょうのボーナスは、もう受け取っています。');
  player[date] = Math.floor(now / 1000) * 1000;
  gain(game, 'freeKmoney', amount);
  remember(game, kind);
};
export const readingBonus =
  dailyKmoney('lastFourkomaBonus', 'FourkomaBonus', rules.comic.reading, ERRORS.ALREADY_GOT_FOURKOMA_BONUS);
export const sharingBonus =
  dailyKmoney('lastFourkomaShare', 'FourkomaShare', rules.comic.sharing, ERRORS.ALREADY_GOT_SHARE_BONUS);

// Present codes.

export const codes = readTable('gift_codes.txt');

export function activateCode(game, typed) {
  const { player, world, now, refuse } = game;
  const gift = codes.find(({ code }) => code === typed.normalize('NFKC').trim().toUpperCase());
  if (!gift) refuse(ERRORS.GENERAL, 'プレゼントコードがちがいます。');
  if (!isDuring(period(gift.season, now), now)) refuse(ERRORS.GENERAL, 'このプレゼントコードは、いまは使えません。');
  if (player.own.usedCodes.includes(gift.code)) refuse(ERRORS.GENERAL, 'このプレゼントコードは、もう使っています。');
  const items = world.gains(gift.items);
  checkRoom(game, items);
  giveAll(game, items);
  player.own.usedCodes.push(gift.code);
  remember(game, 'ActivateCode', { code: { giftName: gift.name, code: gift.code, items } });
}
