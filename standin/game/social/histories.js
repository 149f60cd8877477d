// What is remembered for each player: what he has done, and who has come to his room.
import { needs } from '../needs.js';
import { newKey, page } from '../paging.js';
import { MINUTE, rules } from '../players.js';
import { isoDateOfPast } from '../records.js';

needs({ common: { deeds: {}, visits: {} } }); // by the player's id, the oldest first

const listOf = ({ common, player }, name) => (common[name][player.id] ??= []);

function add(game, name, fields) {
  const list = listOf(game, name);
  list.push({ keyString: newKey(game), created: isoDateOfPast(game.now), ...structuredClone(fields) });
  list.splice(0, list.length - rules.histories.kept);
  return list.at(-1);
}

/** Writes what a rule has done into the action history: `remember(game, 'EatSelf', { count })`. The
 * entry gets the call's change record when that is known, but for what `changeValues` says already. */
export function remember(game, kind, fields = {}) {
  game.deed = add(game, 'deeds', { type: `History${kind}`, changeValues: {}, ...fields });
}

/** `game` is that of the room's owner. What somebody does in a short time is one visit. */
export function noteVisit(game, visitorId, action) {
  const since = game.now - rules.histories.visitMinutes * MINUTE;
  const visit = listOf(game, 'visits').findLast((one) => one.visitorId === visitorId);
  if (!visit || Date.parse(visit.created) < since) add(game, 'visits', { visitorId, actions: [action] });
  else if (!visit.actions.includes(action)) visit.actions.push(action);
}

const pageOf = (name) => (game, after, limit) => {
  return page(listOf(game, name), ({ keyString }) => keyString, after, limit);
};
export const deeds = pageOf('deeds');
export const visits = pageOf('visits');
