// What rule files need to have remembered. It is filled in whenever somebody enters, so a state file
// from before a rule was written goes on working.

const declared = [];

/** Called once by a rule file, outside its calls. Each of these may be left out:
 *   player    fields of the player's record, which the game reads, with their first values
 *   own       fields of `player.own`, which only the server knows
 *   common    fields of `game.common`, which belongs to nobody: boards, contests
 *   onEnter   (game) what has happened by itself since the player's last call
 * The first three are objects, or functions that make one of `{ now, world }`. */
export function needs(declaration) {
  declared.push(declaration);
}

function fill(target, fields, game) {
  const first = typeof fields === 'function' ? fields(game) : fields;
  for (const name in first) {
    if (!Object.hasOwn(target, name)) target[name] = structuredClone(first[name]);
  }
}

export function provide(game) {
  for (const { player, own, common } of declared) {
    fill(game.common, common, game);
    for (const one of Object.values(game.players)) {
      fill(one, player, game);
      fill(one.own, own, game);
    }
  }
  for (const { onEnter } of declared) onEnter?.(game);
}
