// Campaigns make some things cheaper or richer for a while.
import { isDuring } from '../calendar.js';
import { rules } from '../players.js';

/** The one that runs now, of a list of the campaign table. */
export const campaignOf = ({ world, now }, list) => {
  return world.tables.campaign[list].find((one) => isDuring(one.period ?? one, now));
};

/** 100 is as usual; `what` is "workSalary", "strokeFriendPoint" and their like. */
export function campaignPercent(game, what) {
  if (game.player.level < rules.campaignLevel) return 100;
  return campaignOf(game, 'campaignList')?.[what] ?? 100;
}
