// Certificates: after each action, whoever has achieved one gets it and what belongs to it.
import { isDuring } from './calendar.js';
import { needs } from './needs.js';
import { deliver } from './social/letters.js';
import { CHALLENGES, isPastOpening, newRank, rules } from './players.js';
import { STAMP, countOf, gain, giveAll } from './things.js';

/** Their numbers went to others, at which the game points beginners. Whoever had them keeps them. */
const RENUMBERED = { 50: 173, 51: 174, 52: 175, 54: 176 };
needs({
  common: { isRenumbered: false },
  onEnter({ players, common }) {
    if (common.isRenumbered) return;
    for (const one of Object.values(players)) one.certs = one.certs.map((id) => RENUMBERED[id] ?? id);
    common.isRenumbered = true;
  },
});

/** How often a job has to be done for its highest rank. */
const topRank = ({ world }, id) => {
  return world.jobs.find((job) => job.id === id)?.rankUpNeedCounts.at(-1) ?? Infinity;
};
const counter = (name) => ({ player }, { needCount }) => player.own.counter[name] >= needCount;
const timesWorked = ({ player }, id) => player.workRanks[id]?.count ?? 0;

const hasFlags = ({ player }, { flags = [] }) => flags.every((flag) => player.flags.includes(flag));
/** One challenge of the beginners' board, counted from 1, or else all of them. */
function hasChallenge(game, { challenge }) {
  const all = Object.values(CHALLENGES);
  return game.challengeCertificates && hasFlags(game, { flags: challenge ? [all[challenge - 1]] : all });
}

/** For a certificate to appear, and to be achieved. One that nobody has described never holds. */
const CONDITIONS = {
  ConditionCerts: ({ player }, { certIds }) => certIds.every((id) => player.certs.includes(id)),
  ConditionFlags: hasFlags,
  ConditionBeginnerChallenge: hasChallenge,
  ConditionShopLevel: ({ player }, { needLevel }) => player.shopLevel >= needLevel,
  ConditionEatSelf: counter('eatSelf'),
  ConditionBathSelf: counter('bathSelf'),
  ConditionStrokeSelf: counter('strokeSelf'),
  ConditionStrokedFriends: counter('stroked'),
  ConditionWishPresent: counter('wishPresent'),
  ConditionTolmi: ({ player }, { needTolmi }) => player.tolmi >= needTolmi,
  ConditionLevel: ({ player }, { needLevel }) => player.level >= needLevel,
  ConditionAtelierLevel: ({ player }, { needLevel }) => {
    return player.level >= rules.atelier.level && player.atelierLevel >= needLevel;
  },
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
    return ofThatLevel.every(({ id }) => countOf(game, id) > 0);
  },
  ConditionMakeItems: ({ player }, { makeItems }) => {
    return Object.entries(makeItems).every(([id, num]) => (player.items[id]?.[3] ?? 0) >= num);
  },
  ConditionDonateMaterialKind: ({ player }, { needNum }) => player.normalDonateKind >= needNum,
};

/** A rule file describes the conditions of its own matter: `{ ConditionPhotoLiked: (game, condition)
 * => … }`. It has nothing to award itself. */
export function conditions(more) {
  Object.assign(CONDITIONS, more);
}

export const holds = (game, condition) => !condition || CONDITIONS[condition.type]?.(game, condition);

/** Recipes and stamps are his at once; all else comes by mail. */
function reward(game, { id: certInfoId, name, bonus }) {
  const isSkill = ([id]) => id === STAMP || 'makeItemId' in game.world.tables.itemInfo2.itemInfoMap[id];
  const items = bonus.filter((one) => !isSkill(one));
  giveAll(game, bonus.filter(isSkill));
  if (!items.length) return;
  deliver(game, { to: game.player, title: '賞状のごほうび', message: `「${name}」のごほうびです。`, items, certInfoId });
}

export function awardCertificates(game) {
  const { player, world, now } = game;
  if (!isPastOpening(game)) return; // nothing shall break into it, and he has no name yet
  const isDue = (cert) => !player.certs.includes(cert.id) && isDuring(cert, now) &&
    holds(game, cert.appearCondition) && holds(game, cert.achieveCondition);
  // What one brings may be all that another one lacked.
  for (let due; (due = world.tables.certInfo2.certInfoList.find(isDue)); ) {
    player.certs.push(due.id);
    gain(game, 'kingPoint', due.kingPoint);
    reward(game, due);
    if (due.script) player.scripts.push(due.script);
    const job = world.jobs.find(({ id }) => id === due.unlockWorkInfoId);
    if (job) player.workRanks[job.id] ??= newRank(job);
  }
}
