import { action, query } from '../../game/action.js';
import * as travel from '../../game/activities/travel.js';

const withTravel = (rule) => action(rule, (changes, result, { player }) => [player.travel, changes]);

export const rpc = {
  getTravel: query(({ player }) => player.travel),
  'startFreeTravel(int, text?, text?)': withTravel(travel.startFreeTravel),
  'startMileTravel(int, text?, text?)': withTravel(travel.startMileTravel),
  'startKmoneyTravel(int, text?, text?, int)': withTravel(travel.startKmoneyTravel),
  'expandGiftBagSize(int)': withTravel(travel.expandGiftBag),
  replaceGiftCandidate: withTravel(travel.replaceGifts),
  'completeTravel([int], int, int)': action(travel.completeTravel),
  cancelTravel: withTravel(travel.cancelTravel),
};
