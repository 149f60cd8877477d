import { action } from '../../game/action.js';
import { activateCode } from '../../game/events/bonuses.js';

export const rpc = { 'activate(text)': action(activateCode) };
