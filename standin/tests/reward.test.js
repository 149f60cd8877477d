import assert from 'node:assert/strict';
import { test } from 'node:test';

import { enter } from '../game/action.js';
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

test('whoever had a certificate keeps it under its new number', () => {
  const call = { caller: { id: 'p1' }, state: {}, now: Date.parse('2021-06-02'), rules: {} };
  const certs = () => enter(call).player.certs;
  certs().push(50, 53);
  delete call.state.common.isRenumbered; // as in a state file from before
  assert.deepEqual(certs(), [173, 53]);
  certs().push(50);
  assert.deepEqual(certs(), [173, 53, 50]);
});
