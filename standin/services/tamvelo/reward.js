// K-money for videos. Nothing proves that one was watched, so the right to watch is what is counted.
import { action } from '../../game/action.js';
import { campaignOf } from '../../game/events/campaigns.js';
import { ERRORS } from '../../game/errors.js';
import { needs } from '../../game/needs.js';
import { rules } from '../../game/players.js';
import { remember } from '../../game/social/histories.js';
import { gain } from '../../game/things.js';

const MINUTE = 60 * 1000;

const termsOf = (game) => campaignOf(game, 'videoRewardCampaigns') ?? rules.videoReward;

/** One more right after each interval, up to the most. */
function growRights(game) {
  const { player, now } = game;
  const { interval, maxAmount } = termsOf(game);
  player.lastRewardVideoAvailable = Math.min(player.lastRewardVideoAvailable ?? now, now);
  const grown = Math.floor((now - player.lastRewardVideoAvailable) / (interval * MINUTE));
  if (grown <= 0 || player.availableRewardVideo >= maxAmount) return;
  player.availableRewardVideo = Math.min(player.availableRewardVideo + grown, maxAmount);
  player.lastRewardVideoAvailable += grown * interval * MINUTE;
}

needs({ onEnter: growRights });

export const rpc = {
  'getVideoReward(text?)': action((game) => {
    const { player, now, refuse } = game;
    const { kmoney, maxAmount } = termsOf(game);
    if (player.availableRewardVideo <= 0) refuse(ERRORS.NO_VIDEO_VIEWING_RIGHTS, '今は動画広告を見ることができません。');
    if (player.availableRewardVideo-- >= maxAmount) player.lastRewardVideoAvailable = now;
    gain(game, 'freeKmoney', kmoney);
    remember(game, 'Reward');
  }),
};
