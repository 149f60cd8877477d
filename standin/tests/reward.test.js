import assert from 'node:assert/strict';
import { test } from 'node:test';

import { added, refused, startServer } from './support.js';

test('videos pay three times, and once more for every four hours', async (t) => {
  const server = await startServer(t);
  const me = await server.player();
  const watch = () => me('reward getVideoReward', null);
  const useUp = async (times) => {
    for (let i = 0; i < times; ++i) assert.deepEqual(added(await watch(), 'freeKmoney'), [2]);
    await refused(watch(), 10036);
  };
  await useUp(3);
  for (const [minutes, times] of [[239, 0], [2, 1], [24 * 60, 3]]) {
    server.pass(minutes);
    await useUp(times);
  }
});
