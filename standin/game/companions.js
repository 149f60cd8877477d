// What jobs and outings share: the creature does one of them at a time, and others may come along.
import { msOf } from './calendar.js';
import { ERRORS } from './errors.js';
import { findOther } from './players.js';

export const isWorking = (player) => player.work.workInfoId !== 0;
export const isTraveling = (player) => player.travel.travelInfoId !== 0;

/** Of a job, an outing or a making. */
export const hasEnded = ({ endDate }, now) => msOf(endDate) <= now;

/** An empty place, null, is taken by the spare creature. */
export function companions(game, friend1 = null, friend2 = null) {
  for (const id of [friend1, friend2]) if (id !== null) findOther(game, id);
  if (friend1 !== null && friend1 === friend2) {
    game.refuse(ERRORS.GENERAL, '同じぽむる友は、2回えらべません。');
  }
  return { friend1, friend2 };
}
