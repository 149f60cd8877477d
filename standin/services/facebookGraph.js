import { post } from '../game/posts.js';

export const rpc = {
  publishMessage: (call, text) => post(call, 'facebook', text),
  publishPhoto: (call, text, image) => post(call, 'facebook', text, image),
};
