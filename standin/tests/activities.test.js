import assert from 'node:assert/strict';
import { test } from 'node:test';

import { added, masterOf, openMail, refused, report, startServer } from './support.js';

async function twoPlayers(t) {
  const server = await startServer(t, '--development');
  const [me, friend] = [await server.player(), await server.player()];
  for (const one of [me, friend]) await one('debug addLevel', 8);
  return { server, me, friend };
}

/** Until it is done, there is no other. */
async function doFirstJob(player) {
  await refused(player('work startWork2', 3), 10010);
  await player('work startWork2', 1);
  const [, { unlockedWorks }] = await player('work completeWork2');
  assert.ok(unlockedWorks.includes(3));
}

test('a job may end as early as the clock of the game runs ahead', async (t) => {
  const { server, me } = await twoPlayers(t);
  await me('work startWork2', 1);
  await me('work completeWork2');
  await me('work startWork2', 1);
  server.pass(2.8);
  await refused(me('work completeWork2'), 10013);
  server.pass(0.1);
  await me('work completeWork2');
});

test('a job tires, pays by rank, and has one extra pay', async (t) => {
  const { server, me } = await twoPlayers(t);
  for (const closed of [7, 9, 99]) await refused(me('work startWork2', closed), 10010);
  await refused(me('work completeWork2'), 10011);
  const pays = [];
  for (const minutes of [0, 18, 19, 3]) {
    const [work, start] = await me('work startWork2', 1);
    assert.deepEqual(added(start, 'fatigue'), [5]);
    if (minutes > 0) { // only the very first one may end before its time
      await assert.rejects(me('work completeWork2'), { code: 10013, data: work });
      server.pass(minutes);
      await refused(me('work cancelWork'), 10014);
    }
    const [, end] = await me('work completeWork2');
    pays.push([...added(end, 'tolmi', 'mile'), end.workJustReturned, end.items[15000]?.[2]]);
  }
  assert.deepEqual(pays, [
    [100, 1, true, 1], [100, 1, true, undefined], [100, 1, false, 1], [120, 1, true, undefined],
  ]);
  assert.deepEqual(added((await me('work getRewardTolmi', null))[1], 'tolmi'), [60]);
  await refused(me('work getRewardTolmi', null), 10037);
  assert.deepEqual((await me.self()).dailyWorkCounters.slice(2, 4), [0, 4]);
});

test('fatigue wears off at home only, and some jobs come once a day', async (t) => {
  const { server, me } = await twoPlayers(t);
  await me('userData talk', report({ flags: [7] })); // the opening is over
  await me('debug addLevel', 1); // the certificate of level 10 brings the job
  await doFirstJob(me);
  await me('work startWork2', 8);
  server.pass(360 + 50);
  assert.equal((await me.self()).fatigue, 30);
  await me('work completeWork2');
  await refused(me('work startWork2', 8), 10010);
  server.pass(3 * 60); // midnight is over
  await me('work startWork2', 8);
  assert.deepEqual(added(await me('work cancelWork'), 'fatigue'), [-35]);
});

test('nobody looks after a creature that is out', async (t) => {
  const me = await (await startServer(t)).player();
  await me('work startWork2', 1);
  for (const care of [['eat', 0], ['bath', 7000], ['stroke']]) {
    await refused(me(`userData ${care[0]}`, ...care.slice(1)), 10000);
  }
  assert.deepEqual(added(await me('work cancelWork'), 'hungry', 'clean'), [5, 10], 'or it would eat again at once');
});

test('working together needs a badge, and pays everybody', async (t) => {
  const { server, me, friend } = await twoPlayers(t);
  await doFirstJob(me);
  await refused(me('work startCoopWork2', 3, friend.id, null), 10010);
  await refused(me('work startPetitCoopWork', 3, null), 10010);
  await me('userData useFushigi', 20005, true);
  await me('work startPetitCoopWork', 3, 'yui');
  await me('work cancelWork');
  await me('work startPetitCoopWork', 3, null); // the badge has come back
  server.pass(30);
  const [, petit] = await me('work completeWork2');
  assert.deepEqual([...added(petit, 'tolmi', 'friendPoint'), petit.workRank.count], [600, 4, 2]);

  await me.add([20001, 1]);
  await me('userData useFushigi', 20001, false);
  await refused(me('work startCoopWork2', 3, me.id, null), 10018);
  await openMail(friend);
  const before = await friend.self();
  await me('work startCoopWork2', 3, friend.id, null);
  server.pass(30);
  const [, end] = await me('work completeWork2');
  assert.deepEqual([...added(end, 'tolmi', 'friendPoint'), end.additional, end.workRank.count], [1200, 8, '8', 5]);
  await openMail(friend);
  const after = await friend.self();
  assert.deepEqual(['tolmi', 'friendPoint', 'mile'].map((name) => after[name] - before[name]), [120, 8, 1]);
});

test('an outing brings souvenirs for three', async (t) => {
  const { server, me, friend } = await twoPlayers(t);
  await refused(me('travel startMileTravel', 1, null, null), 10032);
  await refused(me('travel startFreeTravel', 1, null, null), 10027);
  await me.add(['mile', 100]);
  for (const closed of [3, 7, 99]) await refused(me('travel startMileTravel', closed, null, null), 10027);
  const [travel] = await me('travel startMileTravel', 1, null, friend.id);
  assert.deepEqual(travel.giftCandidates, Array(6).fill(15010));
  await refused(me('work startWork2', 1), 10029);
  await refused(me('travel completeTravel', [15010], 15010, 15010), 10030);
  server.pass(30);

  await server.rules({ luck: 50 });
  await me('travel replaceGiftCandidate');
  await refused(me('travel replaceGiftCandidate'), 10060);
  await refused(me('travel completeTravel', [15010], 15009, 15009), 10000);
  await refused(me('travel completeTravel', [15009, 15009], 15009, 15009), 10000);
  await refused(me('travel expandGiftBagSize', 1), 10000);
  await me('travel expandGiftBagSize', 10);
  await refused(me('travel completeTravel', [15009], 15009, 15009), 10000);
  const end = await me('travel completeTravel', [15009, 15009], 15009, 15009);
  assert.deepEqual([end.items[15009][2], ...added(end, 'travelExp')], [2, 10]);
  assert.equal((await openMail(friend)).items[15009][1], 1);

  const { travelInfoList } = await masterOf(server, 'travelInfo');
  for (const { eventGiftStartDate: from, eventGiftEndDate: until } of travelInfoList) {
    assert.ok(from > server.now || (until !== null && until <= server.now), 'no event is running');
  }
});

test('an outing that is broken off gives back its price, but counts for the day', async (t) => {
  const { me } = await twoPlayers(t);
  for (let i = 0; i < 3; ++i) {
    await me('travel startKmoneyTravel', 1, null, null, 30);
    assert.deepEqual(added((await me('travel cancelTravel'))[1], 'kmoney'), [30]);
  }
  await refused(me('travel startKmoneyTravel', 1, null, null, 30), 10058);
});

test('the lesson in decorating goes on by what the player does', async (t) => {
  const { server, me, friend } = await twoPlayers(t);
  await me.add(['mile', 30]);
  await me('userData talk', report({ flags: [0, 30] }));
  await me('travel startMileTravel', 1, null, null);
  server.pass(1);
  const steps = [await me('travel completeTravel', [15010], 15010, 15010)];
  await me('userData talk', report({ flags: [0, 32] }));
  steps.push((await me('atelier startMakeItem', 16001))[1]);
  await me('atelier cancelMakeItem');
  await me('message sendPresent', friend.id, null, 15005, 1, -1, true);
  await me('atelier startMakeItem', 16001); // he could never do another job without
  server.pass(1);
  steps.push((await me('atelier completeMakeItem'))[1]);
  steps.push(await me('deco updateLayout', { smallObjPlacements: [[13000, 9, 99, -1, -1, 0]] }, null, true));
  assert.deepEqual(steps.map(({ turnOnFlags }) => turnOnFlags), [[31], [33], [34], [35]]);
});

test('a making takes its materials, and time or K-money', async (t) => {
  const { server, me } = await twoPlayers(t);
  await refused(me('atelier startMakeItem', 16024), 10026); // not taught by any level
  await me.add([16024, 1], ['tolmi', 5000], ['kmoney', 100], [15003, 8]);
  await assert.rejects(me('atelier startMakeItem', 16024), {
    code: 10005, data: [[15004, 8, null], [15018, 2, null]],
  });
  await me.add([15004, 8], [15018, 2]);
  await me('atelier startMakeItem', 16024);
  await me.add([15000, 30]);
  const [, back] = await me('atelier cancelMakeItem');
  assert.deepEqual(added(back, 'tolmi', 'materialNum'), [1800, 18], 'also into a full bag');

  await me('atelier startMakeItem', 16024);
  await refused(me('atelier startMakeItem', 16001), 10022);
  await me('atelier shortenMakeItem');
  await refused(me('atelier shortenMakeItem'), 10060);
  server.pass(30);
  await refused(me('atelier completeMakeItem'), 10025);
  await refused(me('atelier completeMakeItemImmediately', 30), 10000);
  const [making, end] = await me('atelier completeMakeItemImmediately', 50);
  assert.deepEqual(making, { recipeId: 16000, recipeCounter: { 16024: 1 } });
  assert.deepEqual(added(end, 'kmoney', 'atelierLevel', 'atelierExp'), [-40, 1, 100]);

  await me.add([15015, 2], [15000, 69]); // a full stack counts, and not the bag
  await refused(me('atelier startMakeItem', 16033), 10033);
  assert.deepEqual(added(await me('atelier discardMaterials', [15000, 15000]), 'mile'), [2]);
  const [atOnce, made] = await me('atelier startMakeItem', 16033);
  assert.deepEqual([atOnce.recipeId, made.items[15000][2]], [16000, 1]);
});

test('the bag grows, the first time for less', async (t) => {
  const { me } = await twoPlayers(t);
  await me.add(['kmoney', 100]);
  const expand = async () => added(await me('atelier expandMaxMaterialNum', 100), 'kmoney', 'maxMaterialNum');
  assert.deepEqual([await expand(), await expand()], [[-10, 5], [-100, 5]]);
  await refused(expand(), 10002);
});

test('the museum thanks once for each step', async (t) => {
  const { server, me } = await twoPlayers(t);
  const { version } = await masterOf(server, 'itemInfo2');
  await me.add([15005, 11], [15000, 5], [15030, 1]);
  await refused(me('museum donate', version + 1, [15005]), 10057);
  await refused(me('museum donate', version, [15030, 15030]), 10005);
  const result = await me('museum donate', version, [...Array(10).fill(15005), 15030]);
  assert.deepEqual(result.materials[15005], {
    donation: { itemInfoId: 15005, num: 10, receivedBonus: [1, 2], decoPlaceNum: 1 }, bonusIds: [1, 2],
  });
  assert.deepEqual([result.normalDonateKind, result.changeValues.items[50003][2]], [1, 1]);
  assert.deepEqual(added(result.changeValues, 'mile'), [22]);
  assert.deepEqual((await me('museum donate', version, [15005])).materials[15005].bonusIds, []);
  assert.deepEqual((await me('museum receiveBonus', version)).materials, {});

  await refused(me('museum viewMuseumScript', 2, []), 10000);
  const seen = await me('museum viewMuseumScript', 1, [15005]);
  assert.deepEqual(await me('museum viewMuseumScript', 1, []), seen);
});

test('a room has what the player holds, and its slots keep a picture', async (t) => {
  const { server, me } = await twoPlayers(t);
  const { equipments } = await me.self();
  const small = (...ids) => ({ smallObjFrontPlacements: ids.map((id) => [id, 10, 200, -1, -1, 0]) });
  const update = (layout, more) => me('deco updateLayout', layout, { ...equipments, ...more }, true);
  await me.add([13003, 9], [15000, 1], [6001, 1]);
  await assert.rejects(update(small(13004, 13004, 15000), { wallId: 4001 }), {
    code: 10005, data: [[4001, 1, null], [13004, 2, null], [15000, 1, null]],
  });
  await refused(update(small(...Array(9).fill(13003))), 10000);
  await refused(update({ ceilingPlacements: [[13003, 0, 0, -1, -1, 0]] }), 10000);
  await refused(update({}, { tableId: 6001 }), 10000); // needs king points
  await update(small(13003), { objId: 6001, objX: 500 });
  const self = await me.self();
  assert.deepEqual([self.equipments.objX, self.decoLayout.smallObjFrontPlacements.length], [125, 1]);

  const picture = Buffer.from('ffd8ffe000', 'hex');
  const save = (index, name, thumbnail = `data:image/jpg;base64,${picture.toString('base64')}`) => {
    return me('deco uploadLayout', false, -1, index, name, equipments, small(13003), thumbnail);
  };
  const slot = await save(1, 'さぼてん');
  await refused(save(2, 'みっつめ'), 10040);
  await refused(save(1, 'ばか'), 10019);
  await refused(save(1, 'がぞう', 'https://example.com/a.jpg'), 10000);
  await me('deco updateLayoutName', false, -1, 1, 'みどり');
  assert.deepEqual(await me('deco getLayouts', -1), {
    partyEventId: -1, layouts: [null, { ...slot, name: 'みどり' }], partyLayouts: [null, null],
  });
  assert.deepEqual(Buffer.from(await (await server.fetch(slot.thumbnail)).arrayBuffer()), picture);
  await me('deco deleteLayout', false, -1, 1);
  assert.equal((await server.fetch(slot.thumbnail)).status, 404);
});

test('cheats are for development, and stop at 0', async (t) => {
  const server = await startServer(t);
  const me = await server.player();
  await refused(me('debug addProperty', 'kmoney', 5), 403);
  await server.rules({ development: true });
  await me.add([1, 2], ['friendPoint', 2000]);
  await me.add([1, -5], ['kmoney', -500]);
  const self = await me.self();
  assert.deepEqual([self.items[1][1], self.kmoney, self.friendPoint], [0, 0, 2000]);

  await me('work startWork2', 1);
  assert.equal(await me('debug addDate', 1, 30), '2021-06-02T07:30:00Z');
  await me('work completeWork2');
  await me('debug resetDate');
  assert.equal(await me('date getDateTime'), server.now);
});
