import { post } from '../game/social/posts.js';

export const rpc = {
  'updateStatus(text?)': (call, text) => post(call, 'twitter', text),
  'updateStatusWithMedia(text?, text)': (call, text, image) => post(call, 'twitter', text, image),
};
