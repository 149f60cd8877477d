import { action, query } from '../../game/action.js';
import { donate, receiveBonuses, viewStory } from '../../game/activities/museum.js';

const withResults = (rule) => action(rule, (changeValues, results, { player }) => ({
  changeValues,
  materials: Object.fromEntries(results.map((one) => [one.donation.itemInfoId, one])),
  normalDonateKind: player.normalDonateKind,
}));

export const rpc = {
  'donate(int, [int])': withResults(donate),
  'receiveBonus(int)': withResults(receiveBonuses),
  'viewMuseumScript(int, [int])': query(viewStory),
};
