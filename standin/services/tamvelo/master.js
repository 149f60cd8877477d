// The tables that are the same for everybody. The game asks for the versions first, and then for
// the tables whose version differs from the one that it has.
import { world } from '../../game/world.js';

const tables = ['miniMaster', 'itemInfo2', 'workInfo', 'travelInfo', 'certInfo2', 'noticeInfo',
  'campaign', 'party'];

export const rest = { GET: ({ now, rules }) => ({ ...world(now, rules).versions, ...rules.versions }) };
for (const table of tables) rest[`GET ${table}/*`] = ({ now, rules }) => world(now, rules).tables[table];
