import { post } from '../game/social/posts.js';

export const rpc = {
  'postMixiVoice(text?)': (call, text) => post(call, 'mixi', text),
  'postMixiVoice(text?, text)': (call, text, image) => post(call, 'mixi', text, image),
};
