import assert from 'node:assert/strict';
import { test } from 'node:test';

import { badWordIn } from '../game/badWords.js';

test('bad words are found, and not where ordinary words meet', () => {
  const sentences = {
    ばか: 'ばか！ このばか おまえはばかだ ゆうとばか くそばか 大ばか丸 ばかにしないで おばかさん',
    あほ: 'あほ おまえはあほか じゃああほだね',
    しね: 'しね はやくしね ねえ、しねよ おまえしね',
    [undefined]: `はじめたばかりです やばかったね おそばかな？ たべればかならず いけばかえる そばかす かばかば
      じゃあほかの日に わあほんと？ さあほら あほうどり たのしかったしね！ わたしね 少しね おいしいですしね`,
  };
  for (const [word, texts] of Object.entries(sentences)) {
    for (const text of texts.split(/\s+/)) assert.equal(String(badWordIn(text)), word, text);
  }
});
