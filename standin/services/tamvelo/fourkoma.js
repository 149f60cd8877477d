// The bonuses for the daily comic, and below /comic/ the web service from which it comes.
import { action } from '../../game/action.js';
import { readingBonus, sharingBonus, stripOf } from '../../game/events/bonuses.js';
import { dateMs, dayOf } from '../../game/calendar.js';
import { ERRORS } from '../../game/errors.js';
import { isToday } from '../../game/players.js';
import { post } from '../../game/social/posts.js';
import { filesOf, readContent } from '../../game/tables.js';

const PROVIDERS = ['twitter', 'mixi'];

export const rpc = {
  'getBonus(int)': action(readingBonus),
  'getShareBonus(int)': action(sharingBonus),
  /** He may share as often as he likes; the first time in a day pays. */
  'share(int, text, text, text?)'(call, _viewDate, provider, message, imageUrl) {
    if (!PROVIDERS.includes(provider)) call.refuse(ERRORS.GENERAL, 'そこへは投稿できません。');
    post(call, provider, message, imageUrl);
    return action((game) => {
      const { player, now } = game;
      // A photo of a room comes without a strip's date, or with that of the last one he read.
      if (!isToday(player.lastFourkomaShare, now)) sharingBonus(game, stripOf(dayOf(now)).view_date);
      player.lastFourkomaShare = now;
    })(call);
  },
};

function stripAt({ now, refuse }, year, month, date) {
  const padded = (number) => String(number).padStart(2, '0');
  const day = dayOf(year === undefined ? now : dateMs(`${year}-${padded(month)}-${padded(date)}`));
  // The device's day may be ahead of Japan's.
  return day >= 0 && day <= dayOf(now) + 1 ? stripOf(day) : refuse(404, 'その日の4コマはありません。');
}

export const pages = {
  comic(call) {
    const { path, query, headers, refuse } = call;
    if (path === 'app/get_fourkoma') {
      headers['Content-Type'] = 'application/json';
      const date = query.date && [query.date.slice(0, 4), query.date.slice(4, 6), query.date.slice(6)];
      return JSON.stringify(stripAt(call, ...(date || [])));
    }
    if (path === 'cgi-bin/4koma/view_log.cgi') {
      const { title, s3ItemName } = stripAt(call, query.y, query.m, query.d);
      const panels = [1, 2, 3, 4].map((n) => `<p><img src="../../panels/${s3ItemName}/pc/${n}.gif" alt="${n}">`);
      return `<!doctype html><meta charset="utf-8"><title>${title}</title>` +
        `<body style="text-align: center; color: #524027; background: #fff6e3"><h1>${title}</h1>${panels.join('')}`;
    }
    const [, folder, panel] = /^panels\/(\w+)\/pc\/([1-4])\.gif$/.exec(path) ?? [];
    if (!filesOf('../content/comic').includes(folder)) refuse(404, 'そのページはありません。');
    headers['Content-Type'] = 'image/png';
    return readContent(`comic/${folder}/${panel}.png`);
  },
};
