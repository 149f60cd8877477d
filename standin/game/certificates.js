// Certificates: after each action, whoever has achieved one gets it and what belongs to it.
import { newRank } from './players.js';
import { countOf, gain, give } from './things.js';

/** How often a job has to be done for its highest rank. */
const topRank = ({ world }, id) => {
  return world.jobs.find((job) => job.id === id)?.rankUpNeedCounts.at(-1) ?? Infinity;
};
const counter = (name) => ({ player }, { needCount }) => player.own.counter[name] >= needCount;
const timesWorked = ({ player }, id) => player.workRanks[id]?.count ?? 0;
const everOwned = ({ player }, id) => Boolean(player.items[id]?.[2]);

/** What nobody can do on this server yet is left out, and so never achieved. */
const CONDITIONS = {
  ConditionEatSelf: counter('eatSelf'),
  ConditionBathSelf: counter('bathSelf'),
  ConditionStrokeSelf: counter('strokeSelf'),
  ConditionStrokedFriends: counter('stroked'),
  ConditionWishPresent: counter('wishPresent'),
  ConditionTolmi: ({ player }, { needTolmi }) => player.tolmi >= needTolmi,
  ConditionLevel: ({ player }, { needLevel }) => player.level >= needLevel,
  ConditionAtelierLevel: ({ player }, { needLevel }) => player.atelierLevel >= needLevel,
  ConditionWork: (game, { workInfoId, needCount }) => timesWorked(game, workInfoId) >= needCount,
  ConditionMaxWorkRank: (game, { workInfoId }) => {
    return timesWorked(game, workInfoId) >= topRank(game, workInfoId);
  },
  ConditionCollectItems: (game, { needItems }) => {
    return Object.entries(needItems).every(([id, num]) => countOf(game, Number(id)) >= num);
  },
  ConditionCollectItemKind: (game, { needItems, needNum }) => {
    return needItems.filter((id) => countOf(game, id) > 0).length >= needNum;
  },
  ConditionCollectUnlockShopLevelItems: (game, { unlockShopLevel }) => {
    const infos = Object.values(game.world.tables.itemInfo2.itemInfoMap);
    const ofThatLevel = infos.filter((info) => info.unlockShopLevel === unlockShopLevel);
    return ofThatLevel.every(({ id }) => everOwned(game, id));
  },
  ConditionMakeItems: ({ player }, { makeItems }) => {
    return Object.entries(makeItems).every(([id, num]) => (player.items[id]?.[3] ?? 0) >= num);
  },
  ConditionDonateMaterialKind: ({ player }, { needNum }) => player.normalDonateKind >= needNum,
};

export function awardCertificates(game) {
  const { player, world } = game;
  const isDue = ({ id, appearCondition, achieveCondition }) => {
    return !player.certs.includes(id) &&
      (appearCondition?.certIds ?? []).every((before) => player.certs.includes(before)) &&
      CONDITIONS[achieveCondition.type]?.(game, achieveCondition);
  };
  // What one brings may be all that another one lacked.
  for (let due; (due = world.tables.certInfo2.certInfoList.find(isDue)); ) {
    player.certs.push(due.id);
    gain(game, 'kingPoint', due.kingPoint);
    for (const item of due.bonus) give(game, item);
    if (due.script) player.scripts.push(due.script);
    const job = world.jobs.find(({ id }) => id === due.unlockWorkInfoId);
    if (job) player.workRanks[job.id] ??= newRank(job);
  }
}
