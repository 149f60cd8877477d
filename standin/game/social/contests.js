// The photo contest. Players enter pictures of their rooms, and like those of others.
import { randomBytes } from 'node:crypto';

import { dayOf, period, startOfDay } from '../calendar.js';
import { campaignOf } from '../events/campaigns.js';
import { conditions } from '../certificates.js';
import { ERRORS } from '../errors.js';
import { remember } from './histories.js';
import { needs } from '../needs.js';
import { answers, awaitAnswer, neighbourOf } from './neighbours.js';
import { slice } from '../paging.js';
import { checkText, HOUR, isBlocked, isToday, rules } from '../players.js';
import { isoDateOfPast } from '../records.js';
import { readContent, readTable } from '../tables.js';
import { giveAll } from '../things.js';
import { addressOfUpload, dropUpload, keepUpload } from './uploads.js';
import { perWorld } from '../world.js';

const CURRENT = -1;
const ALL_MONTHS = 2;
const HOURS = { 24: 24, 72: 72, all: Infinity };

// What others have done with a photo is kept by its key, for the neighbours' photos too.
needs({
  common: { photos: [], photoReactions: {} },
  onEnter({ common }) {
    // The contests of all months had the same id once.
    for (const photo of common.photos.filter(({ contestId }) => contestId === ALL_MONTHS)) {
      photo.contestId = dayOf(period('month', photo.date).start);
    }
  },
});

function remove(game, photo) {
  const { common } = game;
  dropUpload(game, photo.upload);
  common.photos.splice(common.photos.indexOf(photo), 1);
  delete common.photoReactions[photo.key];
}

const reactions = ({ common }, { key }) => common.photoReactions[key] ?? { likes: {}, reports: [], comments: [] };
const react = (game, photo) => (game.common.photoReactions[photo.key] = reactions(game, photo));

/** They take part in each contest, with what suits its theme. */
const neighboursPhotos = perWorld((world, now) => world.tables.campaign.roomContests.flatMap((contest) => {
  return readTable('photos.txt').filter((row) => row.theme === contest.theme).map((row, i) => {
    const { id, equipments, decoLayout } = world.neighbours.find((one) => one.id === row.id);
    const picture = row.hidden ?? id;
    return {
      key: `${contest.id}-${picture}`, contestId: contest.id, userId: id, equipments, decoLayout,
      title: row.title, hideName: picture !== id, likes: row.likes,
      date: Math.max(contest.startDate, Math.min(startOfDay(dayOf(now)), contest.endDate) - (3 + 7 * i) * HOUR),
      file: `contest/${picture}.jpg`, thumbnail: readContent(`contest/${picture}_small.jpg`).toString('base64'),
    };
  });
}));

const allPhotos = (game) => [...game.common.photos, ...neighboursPhotos(game)];
const ownerOf = (game, { userId }) => game.players[userId] ?? neighbourOf(game, userId);
const running = (game) => campaignOf(game, 'roomContests');
const entered = (game, contestId) => {
  const id = contestId === CURRENT ? running(game)?.id : contestId;
  return allPhotos(game).filter((one) => one.contestId === id);
};

/** Of those that the caller hasn't reported, and whose owners he is on terms with. */
function isShown(game, photo) {
  return !reactions(game, photo).reports.includes(game.player.id) && !isBlocked(game.player, ownerOf(game, photo));
}
const shown = (game, contestId = CURRENT) => entered(game, contestId).filter((one) => isShown(game, one));

function photoOf(game, key) {
  const photo = allPhotos(game).find((one) => one.key === key);
  return photo && isShown(game, photo) ? photo : game.refuse(ERRORS.GENERAL, 'その写真はありません。');
}

/** A neighbour's photo has had its `likes` from the day on which it was entered. */
function likesOf(game, photo, hours) {
  const since = game.now - hours * HOUR;
  const given = Object.values(reactions(game, photo).likes).filter((date) => date > since).length;
  return given + (photo.date > since ? photo.likes ?? 0 : 0);
}

const isLiked = (game, photo) => Object.hasOwn(reactions(game, photo).likes, game.player.id);

/** The most liked first; those with as many stay in the order in which they were entered. */
function ranked(game, contestId, hours) {
  const likes = (photo) => likesOf(game, photo, hours);
  return shown(game, contestId).sort((a, b) => likes(b) - likes(a));
}

function photoRecord(game, photo) {
  const { key, title, hideName, thumbnail, equipments, decoLayout } = photo;
  const owner = hideName && photo.userId !== game.player.id ? {} : ownerOf(game, photo);
  const likes = (hours) => likesOf(game, photo, hours);
  const rank = (hours) => 1 + ranked(game, photo.contestId, hours).findIndex((one) => one.key === key);
  return {
    keyString: key, userId: owner.id ?? null, userName: owner.userName ?? null, hideName,
    title, comment: '', thumbnail, equipments, decoLayout, date: isoDateOfPast(photo.date),
    url: photo.file ? `${game.origin}/cdn/${photo.file}` : addressOfUpload(game, photo.upload),
    like: likes(Infinity), like24: likes(24), like72: likes(72), likeAll: likes(Infinity),
    rank24: rank(24), rank72: rank(72), rankAll: rank(Infinity),
    liked: isLiked(game, photo), comments: reactions(game, photo).comments,
  };
}

// Lists.

const records = (game, photos) => photos.map((photo) => photoRecord(game, photo));
const latestFirst = (photos) => photos.reverse().sort((a, b) => b.date - a.date);

export const onePhoto = (game, key) => photoRecord(game, photoOf(game, key));

/** Asking for somebody's photos doesn't tell which of the nameless ones are his. */
export function photosOf(game, userId, contestId) {
  const id = userId ?? game.player.id;
  const isHis = (photo) => photo.userId === id && (!photo.hideName || id === game.player.id);
  return records(game, latestFirst(shown(game, contestId).filter(isHis)));
}

export const newPhotos = (game, offset, num) => records(game, slice(latestFirst(shown(game)), offset, num));

export function likedPhotos(game, offset, num) {
  return records(game, slice(latestFirst(shown(game).filter((one) => isLiked(game, one))), offset, num));
}

export function randomPhotos(game, num) {
  const left = shown(game).filter(({ userId }) => userId !== game.player.id);
  const shuffled = [...left].map(() => left.splice(left.indexOf(game.pick(left)), 1)[0]);
  return records(game, slice(shuffled, 0, num));
}

export function ranking(game, contestId, category, offset, num) {
  if (!Object.hasOwn(HOURS, category)) game.refuse(ERRORS.GENERAL, 'そのランキングはありません。');
  return records(game, slice(ranked(game, contestId, HOURS[category]), offset, num));
}

// Entering.

/** The record as JSON behind its length in 16 bits, then the picture behind its length in 32. */
function unpack({ refuse }, body) {
  try {
    const end = 2 + body.readUInt16BE(0);
    const { title, hideName, thumbnail } = JSON.parse(body.subarray(2, end));
    const picture = body.subarray(end + 4);
    if (picture.length === body.readInt32BE(end) && thumbnail.startsWith('/9j/')) {
      return { title: title ?? '', hideName: hideName === true, thumbnail, picture };
    }
  } catch {
    // refused below
  }
  return refuse(ERRORS.GENERAL, '写真を受け取れませんでした。');
}

function openContest(game) {
  const isOpen = running(game) && game.player.level >= rules.campaignLevel;
  return isOpen ? running(game) : game.refuse(ERRORS.GENERAL, 'いま参加できるコンテストはありません。');
}

export function enterPhoto(game, body) {
  const { player, common, files, world, now, refuse } = game;
  const { id: contestId } = openContest(game);
  const { picture, ...sent } = unpack(game, body);
  checkText(game, sent.title, rules.contest.title);
  // Whoever was told that it has failed may send the same photo again.
  const before = ownPhotos(game, contestId).find(
    (one) => one.title === sent.title && files[one.upload] === picture.toString('base64'),
  );
  if (before) return void (game.told.additional = before.key);
  if (ownPhotos(game, contestId).length >= rules.contest.photos) {
    refuse(ERRORS.GENERAL, `投稿できるのは${rules.contest.photos}枚までです。`);
  }
  // Those that nobody can look back on any more make room for it. A wrong clock alone costs no photo.
  const held = world.tables.campaign.roomContests.map(({ id }) => id);
  const isOver = (one) => one.contestId < contestId && !held.includes(one.contestId);
  common.photos.filter(isOver).forEach((one) => remove(game, one));
  const key = randomBytes(12).toString('hex');
  common.photos.push({
    ...sent, key, contestId, userId: player.id, date: now,
    upload: keepUpload(game, `data:image/jpeg;base64,${picture.toString('base64')}`),
    ...structuredClone({ equipments: player.equipments, decoLayout: player.decoLayout }),
  });
  game.told.additional = key;
  for (const id of rules.contest.admirers) awaitAnswer(game, id, 'like', key);
}

const ownPhotos = (game, contestId) => entered(game, contestId).filter(({ userId }) => userId === game.player.id);

export function deletePhoto(game, key) {
  const { player, refuse } = game;
  const photo = photoOf(game, key);
  if (photo.userId !== player.id) refuse(ERRORS.GENERAL, 'ほかの人の写真は削除できません。');
  remove(game, photo);
}

// Looking at others'.

/** Of many, those that have gone meanwhile are passed over, and so are the caller's own. */
export function like(game, keys, wantsBonus) {
  const { player, now, refuse } = game;
  const { likeBonus } = openContest(game);
  const photos = shown(game).filter(({ key, userId }) => keys.includes(key) && userId !== player.id);
  if (!photos.length && !wantsBonus) {
    photoOf(game, keys[0]); // refuses one that has gone
    refuse(ERRORS.GENERAL, 'この写真のコンテストは、もう終わりました。');
  }
  for (const photo of photos) {
    if (!isLiked(game, photo)) react(game, photo).likes[player.id] = now;
  }
  if (!wantsBonus || isToday(player.lastPhotoBonus, now)) return;
  player.lastPhotoBonus = Math.floor(now / 1000) * 1000;
  giveAll(game, [likeBonus]);
  remember(game, 'ContestBonus');
}

export function report(game, key) {
  const photo = photoOf(game, key);
  if (photo.userId !== game.player.id) react(game, photo).reports.push(game.player.id);
}

export function addComment(game, key, text) {
  const { comments } = react(game, photoOf(game, key));
  const id = comments.length ? comments.at(-1).id + 1 : 0;
  comments.push({ id, userId: game.player.id, comment: checkText(game, text, rules.most.message) });
}

/** Its writer may, and the photo's owner. */
export function deleteComment(game, key, id) {
  const photo = photoOf(game, key);
  const { comments } = react(game, photo);
  const at = comments.findIndex((one) => one.id === id && [one.userId, photo.userId].includes(game.player.id));
  if (at < 0) game.refuse(ERRORS.GENERAL, 'そのコメントは削除できません。');
  comments.splice(at, 1);
}

answers({
  like(game, { id }, key) {
    const photo = game.common.photos.find((one) => one.key === key);
    if (photo) react(game, photo).likes[id] = game.now;
  },
});

conditions({
  ConditionPhotoUpload: (game, { contestId, needNum = 1 }) => ownPhotos(game, contestId).length >= needNum,
  ConditionPhotoLiked(game, { contestId, needNum = 1 }) {
    return ownPhotos(game, contestId).reduce((sum, photo) => sum + likesOf(game, photo, Infinity), 0) >= needNum;
  },
});
