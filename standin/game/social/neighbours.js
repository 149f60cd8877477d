// The neighbours are made up, but they answer: a little while after the player has done something.
// And each day one of his friends among them looks in, writes or brings something.
import { dayOf, startOfDay } from '../calendar.js';
import { needs } from '../needs.js';
import { findOther, isPastOpening, MINUTE, rules } from '../players.js';

const ANSWERS = {};
/** What friends come for, day by day; the hour at which they do; and how many days without the player
 * they go on. */
const CALLS = ['strokeBack', 'write', 'strokeBack', 'bring', 'strokeBack'];
const CALLING_HOUR = 8;
const MOST_CALLS = 3;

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

/** Nothing comes of it when that id is no neighbour's. */
export function giveNeighbour(game, id, [itemId, num]) {
  if (!neighbourOf(game, id)) return;
  const held = findOther(game, id).items[itemId]?.[1] ?? 0;
  (game.player.own.gifts[id] ??= {})[itemId] = [itemId, held + num, game.now];
}

function expectCalls(game) {
  const { player: { own, friendIds }, world, now } = game;
  const today = dayOf(now);
  const friends = isPastOpening(game) ? world.neighbours.filter(({ id }) => friendIds.includes(id)) : [];
  for (let day = Math.max(own.calledOn + 1, today - MOST_CALLS + 1); friends.length && day <= today; ++day) {
    const what = CALLS[day % CALLS.length];
    own.awaited.push({ due: startOfDay(day, CALLING_HOUR), id: game.pick(friends).id, what, about: null });
  }
  own.calledOn = today;
}

needs({
  own: ({ now }) => ({ awaited: [], metNeighbours: dayOf(now), calledOn: dayOf(now), gifts: {} }),
  onEnter(game) {
    const { player, now } = game;
    expectCalls(game);
    const ready = player.own.awaited.filter(({ due }) => due <= now);
    player.own.awaited = player.own.awaited.filter(({ due }) => due > now);
    for (const { due, id, what, about } of ready) {
      const neighbour = neighbourOf(game, id);
      // Who is blocked still turns a request down: while it stands, he can't be asked again.
      const isHeard = what === 'accept' || !player.blacklistIds.includes(id);
      if (neighbour && isHeard) ANSWERS[what]({ ...game.as(player), now: due }, neighbour, about);
    }
  },
});
