import { post } from '../game/posts.js';

export const rpc = {
  updateStatus: (call, text) => post(call, 'twitter', text),
  updateStatusWithMedia: (call, text, image) => post(call, 'twitter', text, image),
};
