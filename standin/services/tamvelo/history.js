import { query } from '../../game/action.js';
import { deeds, remember } from '../../game/social/histories.js';
import { prepares } from '../../game/prepared.js';

export const rpc = { 'getHistories(text?, int)': query(deeds) };

// Each is [date, kind, fields], the oldest first.
prepares('history', (game, all) => {
  for (const [now, kind, fields] of all) remember({ ...game, now }, kind, fields);
});
