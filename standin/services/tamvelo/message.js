import { action, query } from '../../game/action.js';
import * as friends from '../../game/social/friends.js';
import { deliver, letterRecord, markOpened, reply } from '../../game/social/letters.js';
import * as mail from '../../game/social/mail.js';
import { others } from '../../game/players.js';
import { prepares } from '../../game/prepared.js';

const PAGE = '(text?, int)';
const withLetter = (rule) => action(rule, (changes, letter, game) => [letterRecord(game, letter), changes]);

export const rpc = {
  [`getMessages${PAGE}`]: query(mail.inbox),
  [`getOpenedMessages${PAGE}`]: query(mail.opened),
  [`getSentMessages${PAGE}`]: query(mail.sent),
  [`getStampMessages${PAGE}`]: query(mail.stamped),
  'open3([text], flag)': action(mail.open, (changes, shut) => [changes, shut]),

  'sendMessage(text, text?, int, flag)': withLetter(mail.sendMessage),
  'sendPresent(text, text?, int, int, int, flag)': action(mail.sendPresent),
  'updateAgreeMonitoring(flag)': action(mail.agreeToMonitoring),
  'sendStamp(text, int)': query(mail.sendStamp),
  'readStamps([text])': query(mail.readStamps),

  'sendFriendRequest2(text, text?, flag, flag, int)': withLetter(friends.request),
  'acceptFriendRequest(text)': query(friends.accept),
  'rejectFriendRequest(text)': query(friends.reject),
};

// A letter names its other side by `from` or `to`, or is the operators'. `answer` is the stamp with
// which its receiver has replied; `stamps` are those that the other side has added since.
prepares('mail', (game, letters) => {
  const who = (id) => others(game).find((one) => one.id === id);
  for (const { date, from, to, items, opened, answer, stamps = [], ...rest } of letters) {
    const then = { ...game, now: date ?? game.now };
    const sides = to ? { to: who(to), from: game.player } : { to: game.player, from: who(from) };
    const letter = deliver(then, { ...rest, ...sides, items: game.world.gains(items) });
    if (opened || to) markOpened(then, letter);
    if (answer) reply(then, letter, letter.to, answer);
    for (const stamp of stamps) reply(then, letter, to ?? from, stamp);
  }
});
