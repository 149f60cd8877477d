import { post } from '../game/social/posts.js';

export const rpc = {
  'publishMessage(text?)': (call, text) => post(call, 'facebook', text),
  'publishPhoto(text?, text)': (call, text, image) => post(call, 'facebook', text, image),
};
