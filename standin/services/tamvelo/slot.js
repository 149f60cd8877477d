import { action } from '../../game/action.js';
import { playSlot } from '../../game/shops/lottery.js';

export const rpc = { play: action(playSlot) };
