import { query } from '../../game/action.js';
import { findNotices, ownNotice, putUpNotice, takeDownNotice } from '../../game/social/friends.js';

export const rpc = {
  'recruit(int, int, int, int, text, int)': query(putUpNotice),
  get: query(ownNotice),
  delete: query(takeDownNotice),
  find: query(findNotices),
};
