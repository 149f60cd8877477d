// The questions at the tenth anniversary. A player may change his answers.
import { query } from '../../game/action.js';
import { needs } from '../../game/needs.js';
import { checkText, FLAGS, rules, turnOn } from '../../game/players.js';

const LISTS = ['favoriteItems', 'memorableEvents'];
const TEXTS = ['favoriteItemReason', 'memorableEventReason', 'desiredItem', 'revivalEvent', 'messageToDev'];
const VOTE = [...LISTS.map((name) => `${name}: [any]?`), ...TEXTS.map((name) => `${name}: text?`)].join(', ');

needs({ own: { vote: {} } });

export const rpc = {
  getVote: query(({ player }) => player.own.vote),
  [`updateVote({${VOTE}})`]: query((game, sent) => {
    turnOn(game, FLAGS.voted);
    return (game.player.own.vote = Object.fromEntries([
      ...LISTS.map((name) => [name, (sent[name] ?? []).slice(0, rules.vote.choices)]),
      ...TEXTS.map((name) => [name, checkText(game, sent[name] ?? '', rules.vote.text)]),
    ]));
  }),
};
