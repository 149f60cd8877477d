import { action } from '../../game/action.js';
import { activateCode } from '../../game/bonuses.js';

export const rpc = { 'activate(text)': action(activateCode) };
