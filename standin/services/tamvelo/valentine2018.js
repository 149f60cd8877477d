import { query } from '../../game/action.js';
import { LAYOUT } from '../../game/layouts.js';
import { isoDate } from '../../game/records.js';
import { furnish, master, otherData, ownData } from '../../game/events/valentine.js';

const FURNITURE = '{cdId: int, wallId: int, floorId: int, objId: int, tableId: int}';

export const rpc = {
  getEventPeriod(call) {
    if (call.rules.valentine !== 'failing') {
      return query(({ world: { valentine } }) => [valentine.start, valentine.end].map(isoDate))(call);
    }
    call.status = 500;
    return null;
  },
  getMaster: query(master),
  getData: query(ownData),
  'getOtherData(text)': query(otherData),
  [`setEquipments(${FURNITURE}, ${LAYOUT}?)`]: query(furnish),
  [`setDecoLayout(${LAYOUT})`]: query((game, layout) => furnish(game, null, layout)),
};
