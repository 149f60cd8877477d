import { action, query } from '../../game/action.js';
import * as atelier from '../../game/activities/atelier.js';

const withMaking = (rule) => action(rule, (changes, result, { player }) => [player.makeItem, changes]);

export const rpc = {
  getMakeItem: query(({ player }) => player.makeItem),
  'startMakeItem(int)': withMaking(atelier.startMaking),
  shortenMakeItem: withMaking(atelier.shortenMaking),
  completeMakeItem: withMaking(atelier.completeMaking),
  'completeMakeItemImmediately(int)': withMaking(atelier.completeAtOnce),
  cancelMakeItem: withMaking(atelier.cancelMaking),
  'discardMaterials([int])': action(atelier.discardMaterials),
  'expandMaxMaterialNum(int)': action(atelier.expandBag),
};
