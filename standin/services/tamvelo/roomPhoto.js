import { action } from '../../game/action.js';
import { enterPhoto } from '../../game/social/contests.js';

export const rest = {
  POST: (call) => ({ jsonrpc: '2.0', id: 0, result: action(enterPhoto)(call, call.body) }),
};
