// What jobs and outings share: the creature does one of them at a time, and others may come along.
import { msOf } from '../calendar.js';
import { ERRORS } from '../errors.js';
import { deliver } from '../social/letters.js';
import { giveNeighbour } from '../social/neighbours.js';
import { needs } from '../needs.js';
import { findOther, HOUR, isBlocked, realPlayer } from '../players.js';
import { isoDate } from '../records.js';

const LONGEST = 24 * HOUR; // of all jobs, outings and makings

needs({
  // Later than that it can end only when the clock has been set back.
  onEnter({ player: { work, travel, makeItem }, now }) {
    for (const activity of [work, travel, makeItem]) {
      if (msOf(activity.endDate) > now + LONGEST) activity.endDate = isoDate(now + LONGEST);
    }
  },
});

export const isWorking = (player) => player.work.workInfoId !== 0;
export const isTraveling = (player) => player.travel.travelInfoId !== 0;

/** Of a job, an outing or a making. */
export const hasEnded = ({ endDate }, now) => msOf(endDate) <= now;

/**
 * The game's clock runs ahead of this one by as long as its question for the date was on its way,
 * so what has just ended there may take a moment longer here.
 */
export const mayComplete = (activity, now) => hasEnded(activity, now + 10_000);

/** An empty place, null, is taken by the spare creature. */
export function companions(game, friend1 = null, friend2 = null) {
  for (const id of [friend1, friend2]) if (id !== null) findOther(game, id);
  if (friend1 !== null && friend1 === friend2) {
    game.refuse(ERRORS.GENERAL, '同じぽむる友は、2回えらべません。');
  }
  return { friend1, friend2 };
}

/** What a companion gets comes by post, if he plays here. */
export function sendShare(game, id, letter) {
  const to = realPlayer(game, id);
  if (to && !isBlocked(game.player, to)) deliver(game, { to, from: game.player, ...letter });
}

export function bringSouvenir(game, id, item) {
  if (!item) return;
  giveNeighbour(game, id, item);
  const message = `${game.player.pomulName}といっしょに、おでかけしました。`;
  sendShare(game, id, { title: 'おでかけのおみやげ', message, items: [item], travelGift: true });
}
