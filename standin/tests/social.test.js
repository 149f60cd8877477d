import assert from 'node:assert/strict';
import test from 'node:test';

import { checkText } from '../game/players.js';
import { added, masterOf, openMail, refused, report, startServer } from './support.js';

const [RICE_BALL, THREAD, DOUGHNUT, RIBBON] = [1, 15000, 3, 1003];
const [STAR_JELLY, BRANCH, CHERRY_TREE] = [15, 15002, 6012];
const [GENERAL, NO_ITEM, NG_WORD, RESTRICTED, STAMPED, NOT_AGREED] = [10000, 10005, 10019, 10034, 10035, 10059];
const DAY = 24 * 60;

async function town(t) {
  const server = await startServer(t, '--development');
  return [server, await server.player(), await server.player()];
}
const inbox = (player) => player('message getMessages', null, 50);
const write = (from, to, text = 'やあ', stamp = -1) => from('message sendMessage', to, text, stamp, true);
const ask = (from, to, isRecruit = false) => from('message sendFriendRequest2', to, null, isRecruit, false, -1);
const give = (from, to, item, num = 1) => from('message sendPresent', to, null, item, num, -1, false);
const kinds = async (player) => (await player('history getHistories', null, 50)).map(({ type }) => type.slice(7));

test('what may not be sent is refused and costs nothing', async (t) => {
  const [server, ann, bob] = await town(t);
  await ann.add([RICE_BALL, 1], [15041, 1]);
  await refused(ann('message sendMessage', bob.id, 'やあ', -1, false), NOT_AGREED);
  await assert.rejects(ann('message sendPresent', bob.id, 'あほ', RICE_BALL, 1, -1, true), { code: NG_WORD, data: 'あほ' });
  await refused(write(ann, bob.id, 'あ'.repeat(401)), GENERAL);
  await refused(write(ann, bob.id, 'やあ', 9), GENERAL); // a stamp that she hasn't got
  for (const [item, num] of [[0, 1], [30000, 1], [15041, 1], [RICE_BALL, -1]]) {
    await refused(give(ann, bob.id, item, num), GENERAL);
  }
  await refused(give(ann, bob.id, RICE_BALL, 2), NO_ITEM);
  await refused(give(ann, bob.id, 4000), NO_ITEM); // her wall

  await bob('userData updateActionRestriction', { presentMinLevel: 5, friendRequestMinLevel: 5, accessBlockNum: 10 });
  await refused(give(ann, bob.id, RICE_BALL), RESTRICTED);
  await refused(ask(ann, bob.id), RESTRICTED);
  assert.deepEqual([await inbox(bob), await kinds(ann)], [[], []]);

  await ask(bob, ann.id);
  await refused(ask(bob, ann.id), GENERAL);
  await ann('message acceptFriendRequest', (await inbox(ann))[0].keyString);
  assert.equal((await give(ann, bob.id, RICE_BALL)).items[RICE_BALL][1], 0, 'friends are not held back');

  await ann.add([4001, 1], [4002, 2]);
  await bob.add([4002, 99]);
  await refused(give(ann, bob.id, 4001), NO_ITEM); // her only one
  await refused(give(ann, bob.id, 4002), GENERAL); // he can hold no more
  const [letter] = await write(ann, bob.id, 'あ'.repeat(400));
  assert.deepEqual([letter.title.length, letter.message.length], [28, 400]);
  await refused(ann('message sendStamp', letter.keyString, -1), GENERAL); // none at all
});

test('a letter that comes again, since its answer got lost, is there once', async (t) => {
  const [server, ann, bob] = await town(t);
  const send = async (player, to, key) => {
    const reply = await fetch(`${server.address}/_jsonrpc/tamvelo/message`, {
      method: 'POST', headers: { Authorization: `OAuth ${player.token}`, 'Idempotency-Key': key },
      body: JSON.stringify({ method: 'sendMessage', params: [to.id, null, 1, false] }),
    });
    return (await reply.json()).result[0].keyString;
  };
  const first = await send(ann, bob, 'a');
  assert.equal(await send(ann, bob, 'a'), first);
  assert.notEqual(await send(ann, bob, 'b'), first, 'she sends the same once more');
  for (let i = 0; i < 20; ++i) assert.notEqual(await send(bob, ann, i ? `${i}` : 'a'), first);
  assert.equal(await send(ann, bob, 'a'), first, 'whatever others do meanwhile');
  assert.deepEqual([(await inbox(bob)).length, (await inbox(ann)).length], [2, 20]);
  for (let i = 0; i < 30; ++i) await send(ann, bob, `c${i}`);
  assert.equal(await send(ann, bob, 'a'), first, 'or she herself');
});

test('no more than 25 players are blocked at a time', async (t) => {
  const [server, ann, bob] = await town(t);
  await ann('userData addBlacklist', bob.id);
  for (let i = 1; i < 25; i += 1) await ann('userData addBlacklist', (await server.player()).id);
  await refused(ann('userData addBlacklist', 'ren'), GENERAL);
  await ann('userData removeBlacklist', bob.id);
  await ann('userData addBlacklist', 'ren');
});

test('the inbox pages on past opened letters, and a present opens once and only with room', async (t) => {
  const [, ann, bob] = await town(t);
  await ann.add([THREAD, 5]);
  await bob.add([15001, 28]);
  await give(ann, bob.id, THREAD, 2);
  await give(ann, bob.id, THREAD, 3);
  await write(ann, bob.id);
  const [text, three] = await bob('message getMessages', null, 2);
  assert.deepEqual((await bob('message open3', [text.keyString, three.keyString], true))[1], [three.keyString]);
  const [two, ...none] = await bob('message getMessages', three.keyString, 2);
  assert.deepEqual([two.items[0][1], none], [2, []]);
  for (const gained of [2, 0]) {
    const [changes, shut] = await bob('message open3', [two.keyString], false);
    assert.deepEqual([added(changes, 'materialNum'), shut], [[gained], []]);
  }
  const read = await bob('message getOpenedMessages', null, 1);
  assert.equal((await bob('message getOpenedMessages', read[0]._opened, 5))[0].keyString, text.keyString);
  assert.deepEqual((await bob('visitorHistory getVisitorHistories', null, 5)).map(({ actions }) => actions), [['PRESENT']]);
});

test('bad words are refused, and not where ordinary words meet', () => {
  const check = (text) => checkText({ refuse: (code) => assert.fail(`${code} ${text}`) }, text, 40);
  for (const text of ['ばか！', 'このばか', 'おまえはばかだ', '大ばか丸', 'きみはあほか', 'あほんだら', 'しね！',
    'はやくしね', 'お前はしねよ', 'うざい、しね']) {
    assert.throws(() => check(text), { message: `${NG_WORD} ${text}` });
  }
  for (const text of ['はじめたばかりです', 'わたしのばかり', 'たのしかったしね！', 'もう少しねむい', 'おそばかな？',
    'たべればかならず', 'じゃあほかの日に', 'あほんとだ！', 'これ、お返しね！', '海に行くしね', 'かわいーしね',
    'これはおはしね']) check(text);
});

test('neighbours answer after a while', async (t) => {
  const [server, ann] = await town(t);
  await ask(ann, 'yui');
  await write(ann, 'sora');
  await ann('userData strokeOther', 'ren');
  await ann('recruit recruit', -5, 5, 7, 1, 'よろしく', 1);
  assert.deepEqual(await inbox(ann), []);
  server.pass(1);
  const letters = await inbox(ann);
  assert.deepEqual(letters.map(({ type, from }) => [type, from]),
    [['FRIEND_REQUEST', 'aoi'], ['REQUEST_RESULT', 'yui']]);
  assert.equal((await ann('message getStampMessages', null, 5))[0].replies[0].sender, 'sora');
  assert.equal((await ann('visitorHistory getVisitorHistories', null, 5))[0].visitorId, 'ren');
  await ann('message acceptFriendRequest', letters[0].keyString);
  assert.deepEqual(await ann('userData getFriendIds'), ['tekipomul', 'yui', 'aoi']);
  assert.equal(await ann('recruit get'), null, 'she has the one friend whom she wanted');
  await ann('userData updateActionRestriction', { presentMinLevel: 1, friendRequestMinLevel: 50, accessBlockNum: 10 });
  await ann('recruit recruit', 0, 0, 7, 0, '', -1);
  server.pass(1);
  assert.equal((await inbox(ann))[0].from, 'koharu', 'who is at level 50');
  const { id: nobody } = await server.player(); // as a logout leaves one
  const round = (await ann('userData getStrokeable', 30)).map(({ id }) => id);
  assert.ok(round.includes('yui') && !round.includes('ren'), 'friends too, whom she has not just stroked');
  assert.ok(!round.includes(nobody), 'nor who has no name yet');
  server.pass(61);
  assert.equal((await ann('userData getStrokeable', 30)).at(-1).id, 'ren', 'whose turn was last');
});

test('a neighbour who was blocked before he had answered a request can be asked again', async (t) => {
  const [server, ann] = await town(t);
  await ask(ann, 'yui');
  await ann('userData addBlacklist', 'yui');
  server.pass(1);
  assert.deepEqual(await ann('userData getFriendIds'), ['tekipomul']);
  await ann('userData removeBlacklist', 'yui');
  await ask(ann, 'yui');
  server.pass(1);
  assert.deepEqual(await ann('userData getFriendIds'), ['tekipomul', 'yui']);
});

test('who has accepted a neighbour before he answered can come back after months', async (t) => {
  const [server, ann] = await town(t);
  await ann('recruit recruit', 0, 0, 7, 0, '', -1);
  server.pass(0.5);
  await ask(ann, 'aoi');
  server.pass(0.5);
  await ann('message acceptFriendRequest', (await inbox(ann))[0].keyString);
  server.pass(91 * DAY);
  assert.deepEqual(await ann('userData getFriendIds'), ['tekipomul', 'aoi']);
});

test('a neighbour keeps what he is given, but uses up food and materials', async (t) => {
  const [server, ann] = await town(t);
  const sora = () => ann('userData getOther', 'sora');
  const { wishItemIds: [ice, shell] } = await sora();
  await ann.add([shell, 1], [RICE_BALL, 1], [RIBBON, 2]);
  for (const gift of [shell, RICE_BALL, RIBBON]) await give(ann, 'sora', gift);
  const { items, wishItemIds } = await sora();
  assert.deepEqual([items[shell][1], wishItemIds], [1, [ice]]);
  assert.ok(Object.values(items).every(([, , since]) => since), 'or the game would say that he lacks it');
  server.pass(DAY);
  const later = await sora();
  assert.deepEqual([later.items[shell], later.items[RICE_BALL], later.items[RIBBON][1]], [undefined, undefined, 1]);
  assert.deepEqual(later.wishItemIds, [ice, shell]);
});

test('the strokes of a day are thanked for on the next morning, and for two days', async (t) => {
  const [server, ann, bob] = await town(t);
  const thanks = async () => (await inbox(bob)).map(({ items }) => items[0].slice(0, 2));
  await ann('userData strokeOther', bob.id);
  await ask(ann, bob.id);
  await bob('message acceptFriendRequest', (await inbox(bob))[0].keyString);
  server.pass(61);
  await ann('userData strokeOther', bob.id);
  assert.deepEqual(await thanks(), []);
  server.pass(DAY);
  assert.deepEqual(await thanks(), [[30003, 1 + 3]]);
  await ann('userData strokeOther', bob.id);
  server.pass(DAY);
  assert.deepEqual(await thanks(), [[30003, 3], [30003, 4]]);
  server.pass(DAY);
  assert.deepEqual(await thanks(), [[30003, 3]]);
  await ann('userData strokeOther', bob.id);
  await bob.add(['friendPoint', 999]);
  server.pass(DAY);
  assert.deepEqual(await thanks(), [], 'for whom there is no room');
});

test('each day a friend of the neighbours looks in, writes or brings something', async (t) => {
  const [server, ann] = await town(t);
  await ann('userData talk', report({ flags: [7] })); // the opening is over
  await ask(ann, 'yui');
  for (const minutes of [1, DAY, DAY, DAY, DAY, DAY]) {
    server.pass(minutes);
    await ann.self();
  }
  const letters = (await inbox(ann)).filter(({ title }) => title !== '賞状のごほうび');
  assert.deepEqual(letters.map(({ type, from }) => `${type} ${from}`).sort(),
    ['MESSAGE yui', 'PRESENT null', 'PRESENT yui', 'REQUEST_RESULT yui']);
  const { items } = letters.find(({ from }) => from === null);
  assert.deepEqual(items, [[30003, 3, null]], 'those of earlier days are gone');
  server.pass(40 * DAY);
  assert.ok((await inbox(ann)).length <= letters.length + 3, 'who stays away for long finds no heap');
});

test('a friend brings a common material for what one wishes and is able to make, when there is room', async (t) => {
  const [server, ann] = await town(t);
  await ann('userData talk', report({ flags: [7] }));
  await ask(ann, 'yui');
  server.now = Date.parse('2022-03-20T15:00:00+09:00'); // when the atelier makes cherry trees
  for (const [wait, ...call] of [
    [0, 'userData wish', CHERRY_TREE, 1], [0, 'debug addLevel', 8], [0, 'debug addItem', THREAD, 30],
    [30, 'debug addItem', THREAD, -30],
  ]) {
    server.pass(wait * DAY);
    await ann(...call);
    for (let day = 0; day < 5; ++day) {
      server.pass(DAY);
      await ann.self();
    }
  }
  const presents = (await inbox(ann)).filter(({ type, from }) => type === 'PRESENT' && from);
  const brought = presents.map(({ items }) => items[0][0]);
  assert.deepEqual(brought, [STAR_JELLY, STAR_JELLY, BRANCH, STAR_JELLY]);
});

test('a friend writes of the season first, and once a year', async (t) => {
  const [server, ann] = await town(t);
  await ann('userData talk', report({ flags: [7] }));
  server.now = Date.parse('2021-12-01T15:00:00+09:00');
  await ask(ann, 'ren');
  const written = async (days) => {
    for (let day = 0; day < days; ++day) {
      server.pass(DAY);
      await ann.self();
    }
    return (await inbox(ann)).filter(({ message }) => message?.startsWith('かまくら')).length;
  };
  assert.deepEqual([await written(7), await written(33)], [1, 1]);
  server.pass(300 * DAY);
  assert.equal(await written(40), 2, 'the next winter');
});

test('nobody waits for long after the clock was set back', async (t) => {
  const [server, ann] = await town(t);
  server.pass(365 * DAY);
  await ann('userData stroke');
  await ann('work startWork2', 1);
  server.pass(-365 * DAY);
  await ann.self();
  server.pass(DAY);
  await ann('userData stroke');
  await ann('work completeWork2');
  assert.equal((await ann.self()).hungry, 0);
});

test('a notice is for its levels and its days', async (t) => {
  const [server, ann, bob] = await town(t);
  const isSeen = async () => (await bob('recruit find')).some(({ userDataId }) => userDataId === ann.id);
  await ann('debug addLevel', 10);
  await refused(ann('recruit recruit', -5, 5, 8, 1, '', -1), GENERAL);
  await ann('recruit recruit', -5, 5, 2, 1, '', -1);
  assert.equal(await isSeen(), false);
  await ann('recruit recruit', 0, 0, 2, 1, '', -1);
  assert.equal(await isSeen(), true);
  server.pass(2 * DAY);
  assert.equal(await isSeen(), false);
});

test('the history tells what was done, with its changes', async (t) => {
  const [server, ann] = await town(t);
  await ann('userData eat', 0);
  await refused(ann('userData eat', DOUGHNUT), NO_ITEM);
  await ann('userData wish', DOUGHNUT, 1);
  await ann('work startWork2', 1);
  server.pass(DAY);
  const [, pay] = await ann('work completeWork2');
  assert.deepEqual(await kinds(ann), ['WorkComplete', 'WorkStart', 'WishItem', 'EatSelf']);
  const [latest] = await ann('history getHistories', null, 1);
  assert.deepEqual(latest.changeValues.tolmi, pay.tolmi);
  assert.equal((await ann('history getHistories', latest.keyString, 1))[0].type, 'HistoryWorkStart');
});

test('the history names the certificate that a reward was for', async (t) => {
  const [, ann] = await town(t);
  await ann('userData talk', report({ flags: [7] })); // the opening is over
  const { achievedCerts } = await ann('debug addLevel', 10);
  await openMail(ann);
  const [{ details }] = await ann('history getHistories', null, 1);
  assert.ok(details.some(({ certInfoId }) => achievedCerts.includes(certInfoId)));
});

test('bonuses come once', async (t) => {
  const [server, ann] = await town(t);
  await ann('debug addLevel', 1);
  await ann('campaign stamp', 1);
  assert.deepEqual(added(await openMail(ann), 'tolmi'), [300]);
  await refused(ann('campaign stamp', 1), STAMPED);
  await refused(ann('campaign stamp', 2), GENERAL); // from level 5 on
  assert.deepEqual(added(await ann('giftCode activate', ' ｐｏｍｕｌ'), 'tolmi'), [1000]);
  for (const code of ['POMUL', 'MERRY2018', 'NOTHING']) await refused(ann('giftCode activate', code), GENERAL);
  await refused(ann('fourkoma getBonus', 0), GENERAL);
  assert.deepEqual(added(await ann('fourkoma getBonus', 20210602), 'kmoney'), [1]);
  await refused(ann('fourkoma getBonus', 20210602), 10020);
  server.pass(DAY);
  await ann('campaign stamp', 1);
  assert.equal((await openMail(ann)).items[RICE_BALL][2], 3);
  assert.deepEqual(added(await ann('fourkoma getBonus', 20210603), 'kmoney'), [1]);
});

test('the rewards of a collaboration come a week after its end', async (t) => {
  const [server, ann] = await town(t);
  const rewards = async () => (await inbox(ann)).filter(({ title }) => title === 'コラボのごほうび').length;
  await ann('userData updateCollabUserId', 2, 'funa-77');
  server.pass(35 * DAY); // on 7 July
  assert.equal(await rewards(), 0);
  for (const days of [1, 1]) {
    server.pass(days * DAY);
    assert.equal(await rewards(), 1);
  }
});

test('rankings go by their hours, and nameless photos keep their secret', async (t) => {
  const [server, ann] = await town(t);
  await ann('debug addLevel', 10);
  const all = await ann('roomContest getRanking', -1, 'all', 0, 10);
  assert.deepEqual(all.map(({ rankAll }) => rankAll), [1, 2, 3, 4, 5, 6, 7, 8, 9, 10]);
  assert.deepEqual([all[4].userId, await ann('roomContest getPhotos', 'minato', -1)], [null, []]);
  assert.doesNotMatch(JSON.stringify({ ...all[4], thumbnail: '' }), /minato/);
  assert.equal((await server.fetch(all[4].url)).headers.get('content-type'), 'image/jpeg');
  assert.notEqual((await ann('roomContest getRanking', -1, '24', 0, 1))[0].keyString, all[0].keyString);
  for (const bonus of [500, 0]) {
    assert.deepEqual(added(await ann('roomContest likePhotos', [all[0].keyString], true), 'tolmi'), [bonus]);
  }
  assert.deepEqual((await ann('roomContest getLikePhotos', 0, 5)).map(({ like }) => like), [all[0].like + 1]);
  server.pass(31 * DAY);
  assert.deepEqual(await ann('roomContest getLikePhotos', 0, 5), [], 'the next contest begins anew');
  assert.notEqual((await ann('roomContest getRanking', -1, 'all', 0, 1))[0].title, all[0].title);
  const [last] = await ann('roomContest getRanking', Number(all[0].keyString.split('-')[0]), 'all', 0, 1);
  assert.deepEqual([last.keyString, last.liked], [all[0].keyString, true], 'and the last one can be looked back on');
  for (const [key, reason] of [[last.keyString, /もう終わりました/], ['gone', /ありません/]]) {
    await assert.rejects(ann('roomContest likePhotos', [key], false), reason);
  }
  await ann('roomContest reportPhoto', all[0].keyString);
  await refused(ann('roomContest getRoomPhoto', all[0].keyString), GENERAL);
  const broken = await fetch(`${server.address}/_rest/tamvelo/roomPhoto`, {
    method: 'POST', body: Buffer.of(255, 255, 1), headers: { Authorization: `OAuth ${ann.token}` },
  });
  assert.equal((await broken.json()).error.code, GENERAL);
});

test('a photo goes when nobody can look back on it, and not with a wrong clock', async (t) => {
  const [server, ann] = await town(t);
  await ann('debug addLevel', 10);
  const enter = async (title) => {
    const [record, picture] = [Buffer.from(JSON.stringify({ title, thumbnail: '/9j/' })), Buffer.of(255, 216, 255, 0)];
    const body = Buffer.concat([Buffer.of(0, record.length), record, Buffer.of(0, 0, 0, picture.length), picture]);
    const headers = { Authorization: `OAuth ${ann.token}` };
    await fetch(`${server.address}/_rest/tamvelo/roomPhoto`, { method: 'POST', body, headers });
  };
  const { id } = (await masterOf(server, 'campaign')).roomContests.find((one) => one.startDate < server.now);
  const titles = async () => (await ann('roomContest getPhotos', null, id)).map(({ title }) => title);
  await enter('old');
  for (const days of [-7000, 2000]) {
    server.pass(days * DAY);
    await ann.self();
    server.pass(-days * DAY);
    assert.deepEqual(await titles(), ['old']);
  }
  server.pass(200 * DAY);
  await enter('new');
  assert.deepEqual(await titles(), []);
});

test('the valentine party brings a guest, experience and its level\'s souvenirs', async (t) => {
  const [server, ann] = await town(t);
  await ann.add(['mile', 100]);
  await refused(ann('travel startMileTravel', 21, null, null), 10027);
  await refused(ann('userData addV2018Items'), GENERAL);
  await server.rules({ valentine: 'running' });
  assert.deepEqual(Object.keys((await ann('userData addV2018Items')).items), ['2012', '3269', '4307']);
  const { giftRate } = (await ann('valentine2018 getMaster')).levels[0];
  const party = async () => {
    const [{ v2018GuestId, giftCandidates: [gift] }] = await ann('travel startMileTravel', 21, null, null);
    assert.deepEqual([v2018GuestId, gift], [0, giftRate[0][0]]);
    await refused(ann('travel cancelTravel'), 10038);
    server.pass(60);
    return ann('travel completeTravel', [gift], gift, gift);
  };
  assert.deepEqual((await party()).v2018Exp, [0, 14, 14], '10, and he is satisfied');
  const second = await party();
  assert.deepEqual([second.v2018Level, second.items[13510][2], JSON.parse(second.additional).count], [[1, 2, 1], 1, 2]);
  assert.equal((await ann('history getHistories', null, 1))[0].v2018.count, 2);
  assert.deepEqual(JSON.parse(second.additional).bonus, [[13510, 1, null]]);
});

async function control(server, what, body) {
  return (await fetch(`${server.address}/_control/players/${what}`, { method: 'POST', body: JSON.stringify(body) })).json();
}

test('letters that are opened together waste no points', async (t) => {
  const server = await startServer(t);
  const changes = { common: { letters: [] }, mail: [{ title: 'マイル', items: 'マイル×10' }], mile: 5000 };
  const { login } = await control(server, 'prepare', { name: 'veteran', changes });
  const ann = await server.player((await control(server, 'tokens', { login })).accessToken);
  const keys = (await inbox(ann)).map(({ keyString }) => keyString);
  const [{ materialFull }, shut] = await ann('message open3', keys, true);
  assert.deepEqual([materialFull, shut], [true, keys]);
  assert.deepEqual((await ann('message open3', keys, false))[1], [], 'alone, as he has agreed to it');
});

test('certificates and talk points come with an answer that tells of them', async (t) => {
  const server = await startServer(t);
  const { login } = await control(server, 'prepare', { name: 'veteran' });
  const ann = await server.player((await control(server, 'tokens', { login })).accessToken);
  const { certs } = await control(server, 'record', { login });
  await control(server, 'change', { login, changes: { certs: certs.slice(0, -1), talkPoint: 0 } });
  server.pass(60);
  await ann('userData addFavoUser', 'tekipomul');
  await ann('userData removeWishItems', []);
  const { achievedCerts, talkPoint } = await ann('userData stroke');
  assert.deepEqual(achievedCerts, certs.slice(-1));
  assert.ok(talkPoint?.[2] > 0);
});

test('players from before get what has been added since', async (t) => {
  const server = await startServer(t);
  const play = async (name, changes) => {
    const { login } = await control(server, 'prepare', { name, changes });
    return server.player((await control(server, 'tokens', { login })).accessToken);
  };
  const photo = { key: 'a', contestId: 2, userId: '@me', date: '-30d', title: '', upload: 'a', thumbnail: '' };
  const bob = await play('veteran', { flags: [50], common: { photos: [photo] } });
  const { items } = await bob.self();
  assert.deepEqual([items[3287]?.[1], items[4327]?.[1]], [1, 1]);
  const past = (await masterOf(server, 'campaign')).roomContests.filter(({ endDate }) => endDate < server.now);
  const { id: lastMonth } = past.find(({ name }) => name === 'おへやフォトコンテスト');
  assert.deepEqual((await bob('roomContest getPhotos', null, lastMonth)).map(({ keyString }) => keyString), ['a']);

  // The valentine room stood full of things of which everybody has one at home.
  await server.rules({ valentine: 'running' });
  const room = { cdId: 2000, wallId: 4307, floorId: 3269, objId: 6002, tableId: 5001 };
  for (const [things, cds] of [['', 0], ['チョコレートのかべ×1 チョコレートのゆか×1', 1]]) {
    const ann = await play('novice', { level: 10, items: things, own: { valentine: { equipments: room } } });
    const { equipments } = await ann('valentine2018 getData');
    assert.deepEqual(equipments, { ...room, cdId: 2012, tableId: 5000, objX: 0, tableX: 0 });
    assert.equal((await ann.self()).items[2012]?.[1] ?? 0, cds);
    if (!cds) continue;
    await ann('valentine2018 setEquipments', { ...room, objId: 6000 }, null);
    assert.equal((await ann('valentine2018 getData')).equipments.tableId, 5001, 'as she wants it herself');
  }
});

test('during the valentine event the shop sells the rubies of the player\'s level at once', async (t) => {
  const server = await startServer(t, '--development');
  await server.rules({ valentine: 'running' });
  const { login } = await control(server, 'prepare', { name: 'veteran' });
  const ann = await server.player((await control(server, 'tokens', { login })).accessToken);
  for (const [level, rubies] of [[3, []], [7, [15124, 15125]]]) {
    await control(server, 'change', { login, changes: { own: { valentine: { level } } } });
    const ids = (await ann('shop getShop')).items.map((slot) => slot.itemInfoId);
    assert.deepEqual(ids.filter((id) => id >= 15124 && id <= 15126), rubies);
  }
  const { items } = await ann('shop getShop');
  for (const { index, itemInfoId } of [items[2], items[4]]) await ann('shop hold', index, itemInfoId);
  const shop = await ann('shop getShop');
  assert.deepEqual([shop.items[4].itemInfoId, shop.holdItem.itemInfoId], [items[2].itemInfoId, 15124]);
});

test('a party that was left open is closed with the chosen gifts, and its guests become friends', async (t) => {
  const server = await startServer(t, '--development');
  const partyGuests = [{ guestId: 3, giftCandidates: [[DOUGHNUT, 2], [THREAD, 1]] }];
  const changes = { own: { party: { slot: { partyEventId: 1, partyGuests, guestLeaveDate: '+1h' } } } };
  const { login } = await control(server, 'prepare', { name: 'veteran', changes });
  const ann = await server.player((await control(server, 'tokens', { login })).accessToken);
  assert.ok((await masterOf(server, 'party')).partyEvents.every(({ endDate }) => endDate < server.now));

  await refused(ann('party stroke', 3), GENERAL);
  await refused(ann('party completeParty', [0], -1, -1), 10053);
  await ann('debug leaveGuest');
  await refused(ann('party completeParty', [0, 1], -1, -1), GENERAL);
  assert.equal((await ann('party completeParty', [0], -1, -1)).changeValues.items[DOUGHNUT][2], 2);
  assert.deepEqual(added((await ann('party cleaning', true)).changeValues, 'kmoney'), [-30]);
  assert.deepEqual((await ann('party stroke', 3)).guests[0].changeValues.exp, [20, 30, 10]);
  await refused(ann('party stroke', 3), 10009);

  await refused(ann('party present', 1), NO_ITEM);
  await ann.add([8, 1]);
  assert.deepEqual((await ann('party present', 1)).guests[0].completeWishIds, [1]);
  assert.equal((await ann('party getData', -1)).events[1].guests[3].visitCount, 1);
  assert.deepEqual((await ann('debug deletePartyData')).events, {});
});

test('who has invited somebody hears of it when both get their K money', async (t) => {
  const [, ann, bob] = await town(t);
  await bob('userData setInviteUserId', ann.id);
  await bob('debug addLevel', 1);
  assert.deepEqual(await inbox(ann), []);
  const before = [await ann.self(), await bob.self()];
  await bob('debug addLevel', 1);
  for (const [i, one] of [ann, bob].entries()) {
    assert.deepEqual((await inbox(one)).map(({ title }) => title), ['招待ボーナス']);
    assert.equal((await one.self()).freeKmoney - before[i].freeKmoney, 30);
  }
});
