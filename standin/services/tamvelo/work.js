import { action, query } from '../../game/action.js';
import * as work from '../../game/activities/work.js';

const withWork = (rule) => action(rule, (changes, result, { player }) => [player.work, changes]);

export const rpc = {
  getWork: query(({ player }) => player.work),
  'startWork2(int)': withWork(work.startWork),
  'startPetitCoopWork(int, text?)': withWork(work.startPetitCoopWork),
  'startCoopWork2(int, text?, text?)': withWork(work.startCoopWork),
  completeWork2: withWork(work.completeWork),
  'getRewardTolmi(text?)': withWork(work.takeExtraPay),
  cancelWork: action(work.cancelWork),
};
