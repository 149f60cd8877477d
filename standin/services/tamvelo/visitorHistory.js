import { query } from '../../game/action.js';
import { noteVisit, visits } from '../../game/social/histories.js';
import { prepares } from '../../game/prepared.js';

export const rpc = { 'getVisitorHistories(text?, int)': query(visits) };

// Each is [date, visitor, what he did …], the oldest first.
prepares('visits', (game, all) => {
  for (const [now, visitorId, ...actions] of all) {
    for (const action of actions) noteVisit({ ...game, now }, visitorId, action);
  }
});
