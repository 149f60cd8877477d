import { post } from '../game/posts.js';

export const rpc = {
  postMixiVoice: (call, text, image) => post(call, 'mixi', text, image),
};
