// The museum takes materials, and thanks the giver with miles, things, places in his room and stories.
import { isDuring } from '../calendar.js';
import { ERRORS } from '../errors.js';
import { remember } from '../social/histories.js';
import { needs } from '../needs.js';
import { prepares } from '../prepared.js';
import { isoDateOfPast } from '../records.js';
import { giveAll, infoOf, useUp } from '../things.js';

const MORE_IN_ROOM = 30015;
const MILE = 30013;
export const THANKS_MILES = { common: 2, rare: 10 }; // for each piece
const TYPE = { normal: 0, valuable: 2 };

needs({ player: { museumViewedScripts: [] } });

export const donationOf = ({ player }, id) => {
  return player.museumDonations.find(({ itemInfoId }) => itemInfoId === id);
};

/** The game shows bonuses by their ids, so it has to have the same catalogue. */
function checkCatalogue({ world, refuse }, version) {
  if (version !== world.versions.itemInfoVersion) {
    refuse(ERRORS.MASTER_UPDATED, 'データが更新されました。アプリを起動しなおしてください。');
  }
}

function grantBonuses(game, donation) {
  const due = (game.world.info(donation.itemInfoId)?.bonus ?? []).filter(({ id, num }) => {
    return num <= donation.num && !donation.receivedBonus.includes(id);
  });
  for (const { id, bonus } of due) {
    donation.receivedBonus.push(id);
    if (bonus[0] === MORE_IN_ROOM) donation.decoPlaceNum += bonus[1];
    else giveAll(game, [bonus]);
  }
  return { donation, bonusIds: due.map(({ id }) => id) };
}

/** An id stands in the list once for each piece. */
export function donate(game, version, ids) {
  const { refuse } = game;
  checkCatalogue(game, version);
  for (const id of ids) {
    const { name, noGive, materialType, rare } = infoOf(game, id, 'ItemInfoMaterial');
    if (noGive && materialType === TYPE.valuable) refuse(ERRORS.GENERAL, `${name}は、寄贈できません。`);
    useUp(game, id);
    giveAll(game, [[MILE, THANKS_MILES[rare ? 'rare' : 'common']]]);
  }
  const results = accept(game, ids);
  const donateTotal = Object.fromEntries(ids.map((id) => [id, donationOf(game, id).num]));
  remember(game, 'MuseumDonate', { donateTotal });
  return results;
}

function accept(game, ids) {
  const { player, world } = game;
  for (const id of ids) {
    if (!donationOf(game, id)) {
      player.museumDonations.push({ itemInfoId: id, num: 0, receivedBonus: [], decoPlaceNum: 0 });
    }
    ++donationOf(game, id).num;
  }
  player.normalDonateKind = player.museumDonations.filter(({ itemInfoId, num }) => {
    return num > 0 && world.info(itemInfoId)?.materialType === TYPE.normal;
  }).length;
  return [...new Set(ids)].map((id) => grantBonuses(game, donationOf(game, id)));
}

/** What a newer catalogue owes for earlier gifts. */
export function receiveBonuses(game, version) {
  checkCatalogue(game, version);
  const results = game.player.museumDonations.map((donation) => grantBonuses(game, donation));
  const granted = results.filter(({ bonusIds }) => bonusIds.length > 0);
  if (granted.length) remember(game, 'MuseumDonate');
  return granted;
}

export function viewStory(game, id, itemIds) {
  const { player, world, now, refuse } = game;
  // The game says it again when it has had no answer.
  const known = player.museumViewedScripts.find((one) => one.id === id);
  if (known) return known;
  const story = world.tables.noticeInfo.museumScripts.find((one) => one.id === id);
  const isDue = story && isDuring(story, now) && player.normalDonateKind >= story.needNormalDonation &&
    story.needItems.every(([item, num]) => donationOf(game, item)?.num >= num);
  if (!isDue) refuse(ERRORS.GENERAL, 'そのお話は、まだ見られません。');
  for (const item of itemIds) infoOf(game, item, 'ItemInfoMaterial');
  player.museumViewedScripts.push({ id, itemIds, viewed: isoDateOfPast(now) });
  return player.museumViewedScripts.at(-1);
}

prepares('donations', (game, text) => {
  accept(game, game.world.gains(text).flatMap(([id, num]) => Array(num).fill(id)));
});
prepares('museumStories', (game, stories) => stories.forEach(({ id, items }) => viewStory(game, id, items)));
