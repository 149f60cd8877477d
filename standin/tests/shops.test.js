import assert from 'node:assert/strict';
import { test } from 'node:test';

import { refill } from '../game/shops/shop.js';
import { world } from '../game/world.js';
import { added, refused, startServer } from './support.js';

async function richPlayer(t) {
  const server = await startServer(t, '--development');
  const me = await server.player();
  await me.add(['tolmi', 9000], ['kmoney', 300]);
  return { server, me };
}

test('the daily shop sells each slot once, and turns at five in the morning', async (t) => {
  const { server, me } = await richPlayer(t);
  const shop = await me('shop getShop');
  const named = ({ index, itemInfoId }) => [index, itemInfoId];
  const buy = (slot) => me('shop buy', ...named(slot), true);
  const [first, second, third, clothes] = shop.items;
  const bought = await buy(clothes);
  assert.deepEqual([bought.items[1001][2], ...added(bought, 'tolmi', 'collectedItems')], [3, -300, 1]);
  assert.equal((await me.self()).equipments.clothesId, 1001);
  await refused(buy(clothes), 10004);
  await refused(buy(shop.items.at(-1)), 10003); // locked
  await refused(buy({ ...first, itemInfoId: 3 }), 10004);
  await refused(me('shop refresh'), 10004);
  await me.add([first.itemInfoId, 97]);
  await refused(buy(first), 10033);

  assert.equal(shop.kmoneyItem, null, 'a beginner hears the shopkeeper');
  await me('shop hold', ...named(second));
  const held = await me('shop hold', ...named(third));
  const { items } = await me('shop getShop');
  assert.deepEqual([items[1].num, items[2]], [0, { ...second, index: 2 }]);

  server.pass(14 * 60 - 1);
  assert.deepEqual((await me('shop getShop')).items, items);
  server.pass(1);
  await server.rules({ luck: null });
  const { code, data } = await buy(items[2]).catch((error) => error);
  assert.deepEqual([code, data], [10004, await me('shop getShop')], 'the refusal shows the new shop');
  assert.equal((await buy(held)).items[third.itemInfoId][2], 3);
});

test('a shop that is sold out fills again, but not its premium slot', async (t) => {
  const { server, me } = await richPlayer(t);
  await me('debug addLevel', 9);
  const { items, kmoneyItem } = await me('shop getShop');
  await refused(me('shop hold', kmoneyItem.index, kmoneyItem.itemInfoId), 10000);
  for (const { index, itemInfoId } of [...items, kmoneyItem]) await me('shop buy', index, itemInfoId, false);
  assert.equal((await me.self()).shopLevel, 2);
  const renewed = await me('shop refresh');
  assert.deepEqual([renewed.items[0].num, renewed.kmoneyItem.num], [3, 0]);
  server.pass(3 * 24 * 60);
  assert.equal((await me('shop getShop')).kmoneyItem, null, 'the shopkeeper has his days too');
  server.pass(3 * 24 * 60);
  assert.equal((await me('shop getShop')).kmoneyItem.num, 1);
});

test('what costs K-money in the premium slot lies on no shelf beside it for tolmi, nor in his room', () => {
  const now = Date.parse('2021-06-02T15:00:00+09:00');
  const player = { level: 40, shopLevel: 16, items: {}, own: { shop: null } };
  const shuffle = (wanted) => {
    const pick = (list) => list.find(({ id }) => id === wanted) ?? list[0];
    return refill({ world: world(now), now, player, pick });
  };
  const { itemInfoId } = shuffle().kmoneyItem;
  assert.ok(!shuffle(itemInfoId).items.some((slot) => slot.itemInfoId === itemInfoId));
  player.own.shop = { holdItem: { itemInfoId } };
  assert.notEqual(shuffle().kmoneyItem.itemInfoId, itemInfoId, 'put aside');
  player.items[itemInfoId] = [itemInfoId, 1, now, 0];
  player.own.shop = null;
  assert.notEqual(shuffle().kmoneyItem.itemInfoId, itemInfoId);
});

test('the valentine event leaves food and bath on the shelves', () => {
  const now = Date.parse('2021-06-02T15:00:00+09:00');
  const here = world(now, { valentine: 'running' });
  const player = { level: 40, shopLevel: 16, items: {}, own: { shop: null, valentine: { level: 18 } } };
  const { items } = refill({ world: here, now, player, pick: ([first]) => first });
  const types = items.map(({ itemInfoId }) => here.info(itemInfoId).type);
  assert.deepEqual(types.slice(0, 3), ['ItemInfoFood', 'ItemInfoFood', 'ItemInfoBath']);
  assert.equal(types.filter((type) => type === 'ItemInfoMaterial').length, 3);
});

test('the K-money shop and the medal castle keep their limits', async (t) => {
  const { me } = await richPlayer(t);
  const bought = await me('vipShop2 buy', 7, 33007);
  assert.deepEqual([bought.items[1038][2], bought.items[33007][2], ...added(bought, 'kmoney')], [1, 1, -30]);
  await refused(me('vipShop2 buy', 7, 33007), 10058);
  await refused(me('vipShop2 buy', 0, 33007), 10003);
  await refused(me('vipShop2 buy', 5, 33005), 10003); // needs a flag
  await me.add([20002, 95]);
  await refused(me('vipShop2 buy', 2, 33002), 10033);

  const [{ index, itemInfoId }] = (await me('medalShop getMedalShop')).items;
  await refused(me('medalShop buy', index, itemInfoId), 10000);
  await me.add([30006, 3]);
  assert.deepEqual((await me('medalShop buy', index, itemInfoId)).medal, [3, 0, -3]);
});

test('the lottery draws by its own weights and prices', async (t) => {
  const { server, me } = await richPlayer(t);
  let set = await me('bottaShop getShop');
  const draw = async (price, method, sent = set) => {
    const changes = await me('bottaShop buy', sent, price, method);
    set = changes.additional;
    return Object.keys(changes.items).map(Number);
  };
  const allThrownAway = { ...set, items: set.items.map(([id]) => [id, 0, 2]) };
  assert.deepEqual(await draw(100, 1, allThrownAway), [15010], 'only what was drawn can be thrown away');
  await refused(draw(100, 1), 10000);
  assert.deepEqual(await draw(200, 1, allThrownAway), [15009]);
  assert.deepEqual(set.items.map(([, , status]) => status), [2, 1, 0, 0]);
  await draw(400, 2);
  await refused(draw(400, 2), 10060);
  for (let i = 0; i < 5; ++i) await draw(50, 0);
  server.pass(13 * 60); // past midnight
  await refused(draw(50, 0), 10058);
  server.pass(60);
  const thursdays = await me('bottaShop getShop');
  await assert.rejects(draw(50, 0), { code: 10004, data: thursdays });
  await draw(100, 1, thursdays);

  await refused(me('slot play'), 10016);
  await me('debug addSlotTicket', 1);
  assert.equal((await me('slot play')).items[30002][1], 0);
});

test('a payment is credited once, to whoever ordered it', async (t) => {
  const server = await startServer(t);
  const [me, other] = [await server.player(), await server.player()];
  const { items } = await me('purchase3 getProducts');
  const order = (index, isAndroid) => me('purchase3 startPurchase', index, items[index].itemInfoId, isAndroid);
  const kmoney = async (call) => added(await call, 'purchasedKmoney')[0];

  const code = await order(0, true);
  await refused(me('purchase3 androidVerify', 'test.kmoney3000.1', code), 10000);
  await refused(me('purchase3 androidVerify', 'forged', code), 10000);
  await refused(other('purchase3 androidVerify', 'test.kmoney100.1', code), 10000);
  assert.equal(await kmoney(me('purchase3 androidVerify', 'test.kmoney100.1', code)), 100);
  assert.equal(await kmoney(me('purchase3 restore', ['test.kmoney100.1'], [code])), 0);
  assert.equal(await kmoney(me('purchase3 androidVerify', 'test.kmoney100.1', await order(0, true))), 0);

  await order(3, false); // and cancelled
  await order(1, false);
  const receipts = ['nonsense', 'receipt.test.kmoney550.2'];
  assert.equal(await kmoney(other('purchase3 restoreIos', 1, receipts)), 0);
  assert.equal(await kmoney(me('purchase3 restoreIos', 2, ['test.kmoney550.2'])), 0);
  assert.equal((await me.self()).purchasedKmoney, 650);
  assert.equal(await kmoney(me('purchase3 iosVerify', 2, 'test.kmoney100.3', await order(0, false))), 100);

  const pack = await order(4, false);
  await server.rules({ purchasesWithoutStore: false });
  await refused(me('purchase3 debugPurchase', pack), 10000);
  await server.rules({ purchasesWithoutStore: true });
  for (const credited of [300, 0]) assert.equal(await kmoney(me('purchase3 debugPurchase', pack)), credited);
  await refused(order(4, false), 10058);
});
