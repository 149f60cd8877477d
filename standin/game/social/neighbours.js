// The neighbours are made up, but they answer: a little while after the player has done something.
import { needs } from '../needs.js';
import { MINUTE, rules } from '../players.js';

const ANSWERS = {};

export const neighbourOf = ({ world }, id) => world.neighbours.find((one) => one.id === id);

/** A rule file says how neighbours answer in its matter: `{ like: (game, neighbour, key) => … }`.
 * `game` is the player's, at the time of the answer. */
export function answers(more) {
  Object.assign(ANSWERS, more);
}

/** Nothing comes of it when that id is no neighbour's. */
export function awaitAnswer(game, id, what, about = null) {
  const due = game.now + rules.minutes.neighbourAnswer * MINUTE;
  if (neighbourOf(game, id)) game.player.own.awaited.push({ due, id, what, about });
}

needs({
  own: { awaited: [] },
  onEnter(game) {
    const { player, now } = game;
    const ready = player.own.awaited.filter(({ due }) => due <= now);
    player.own.awaited = player.own.awaited.filter(({ due }) => due > now);
    for (const { due, id, what, about } of ready) {
      const neighbour = neighbourOf(game, id);
      if (!neighbour || player.blacklistIds.includes(id)) continue;
      ANSWERS[what]({ ...game.as(player), now: due }, neighbour, about);
    }
  },
});
