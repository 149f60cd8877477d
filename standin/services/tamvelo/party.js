import { action, query } from '../../game/action.js';
import * as parties from '../../game/events/parties.js';

const withResult = (rule) => action(rule, (changeValues, guests, game) => ({
  changeValues, guests: guests ?? [], roomSlot: parties.slotRecord(game),
}));

export const rpc = {
  'getData(int)': query(parties.partyData),
  'setFlag(int)': query(parties.setFlag),

  'stroke(int)': withResult(parties.stroke),
  'present(int)': withResult(parties.present),
  'equip(int, int)': query(parties.equip),
  'addFavorite(int)': query(parties.favour(true)),
  'removeFavorite(int)': query(parties.favour(false)),
  'completeTalk(int, int)': query(parties.completeTalk),
  'completeWishScript(int)': query(parties.completeWishScript),

  'completeParty([int], int, int)': withResult(parties.completeParty),
  expandGiftBagSize: withResult(parties.expandGiftBag),
  'cleaning(flag)': withResult(parties.clean),
  addTutorialItem: withResult(parties.addTutorialItems),
};
