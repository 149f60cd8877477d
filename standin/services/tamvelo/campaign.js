import { action, query } from '../../game/action.js';
import { collabStatus, stamp } from '../../game/events/bonuses.js';

export const rpc = {
  'stamp(int)': action(stamp),
  'getCollabStatus2(int)': query(collabStatus),
};
