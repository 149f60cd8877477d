import { action, query } from '../../game/action.js';
import {
  decorate, deleteLayout, EQUIPMENTS, LAYOUT, renameLayout, savedLayouts, saveLayout,
} from '../../game/layouts.js';

// A slot is named by whether it is the party room's, the party event and its index.
const SLOT = 'flag, int, int';

export const rpc = {
  [`updateLayout(${LAYOUT}, ${EQUIPMENTS}?, flag)`]: action(decorate),
  'getLayouts(int)': query(savedLayouts),
  [`uploadLayout(${SLOT}, text, ${EQUIPMENTS}, ${LAYOUT}, text)`]: query(saveLayout),
  [`updateLayoutName(${SLOT}, text)`]: query(renameLayout),
  [`deleteLayout(${SLOT})`]: query(deleteLayout),
};
