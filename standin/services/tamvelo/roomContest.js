import { action, query } from '../../game/action.js';
import * as contests from '../../game/social/contests.js';

export const rpc = {
  'getPhotos(text?, int)': query(contests.photosOf),
  'getNewPhotos(int, int)': query(contests.newPhotos),
  'getLikePhotos(int, int)': query(contests.likedPhotos),
  'getRandomPhotos(int)': query(contests.randomPhotos),
  'getRanking(int, text, int, int)': query(contests.ranking),
  'getRoomPhoto(text)': query(contests.onePhoto),
  'likePhotos([text], flag)': action(contests.like),
  'deletePhoto(text)': query(contests.deletePhoto),
  'reportPhoto(text)': query(contests.report),
  'addComment(text, text)': query(contests.addComment),
  'deleteComment(text, int)': query(contests.deleteComment),
};
