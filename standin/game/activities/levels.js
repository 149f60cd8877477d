// The levels of the atelier and of outings. Their experience begins anew at each level.

const TOP = { atelier: 'maxAtelierLevel', travel: 'maxTravelLevel' };

/** The change record tells all that was gained, however often the meter has begun anew. */
export function gainExp(game, meter, exp) {
  game.player[meter] += exp;
  game.gained[meter] = (game.gained[meter] ?? 0) + exp;
}

/** `what` is "atelier" or "travel". */
export function advance(game, what, exp) {
  const { player, world: { versions } } = game;
  const [level, meter, need] = ['Level', 'Exp', 'NeedExp'].map((field) => what + field);
  const isTop = () => player[level] >= versions[TOP[what]];
  if (isTop()) return;
  gainExp(game, meter, exp);
  while (!isTop() && player[meter] >= versions[need][player[level]]) {
    player[meter] -= versions[need][player[level]++];
  }
  player[need] = isTop() ? 0 : versions[need][player[level]];
  if (isTop()) player[meter] = 0;
}
