// Buying for real money. The game orders, the player pays at his app store, and the store's proof
// of that is credited: once, however often it comes.
//
// The only store that this server knows is the game's test store. Its transaction ids read
// "test.<product id>.<serial>", and a receipt is "receipt." and the transaction id.
import { randomBytes } from 'node:crypto';

import { ERRORS } from '../errors.js';
import { remember } from '../social/histories.js';
import { needs } from '../needs.js';
import { deliver, offered, products } from './offers.js';

const BY_TRANSACTION_ID = 2;

needs({
  common: {
    orders: [], // { code, buyer, productId, isAndroid } of those that aren't paid yet
    transactions: {}, // who was credited, by the transaction's id
  },
});

export function order(game, index, itemInfoId, isAndroid) {
  const { productId } = offered(game, products(game), index, itemInfoId);
  const code = randomBytes(16).toString('hex');
  game.common.orders.push({ code, buyer: game.player.id, productId, isAndroid });
  return code;
}

function transactionOf(id) {
  const [, productId] = /^test\.(\w+)\.[\w-]+$/.exec(id) ?? [];
  return productId && { id, productId };
}

function iosTransactionOf(version, proof) {
  if (version === BY_TRANSACTION_ID) return transactionOf(proof);
  return transactionOf(/^receipt\.(.+)$/.exec(proof)?.[1] ?? '');
}

/** Credits the transaction to the first open order that it may have paid, the caller's own before
 * others'. The result is the buyer's id, also when that was done before; undefined without an order. */
function credit(game, transaction, mayHavePaid) {
  const { orders, transactions } = game.common;
  if (!transaction) return undefined;
  if (Object.hasOwn(transactions, transaction.id)) return transactions[transaction.id];
  const fitting = orders.filter((one) => one.productId === transaction.productId && mayHavePaid(one));
  const paid = fitting.find(({ buyer }) => buyer === game.player.id) ?? fitting[0];
  const product = products(game).find(({ productId }) => productId === paid?.productId);
  if (!product) return undefined;
  orders.splice(orders.indexOf(paid), 1);
  const buyer = paid.buyer === game.player.id ? game : game.as(game.players[paid.buyer]);
  deliver(buyer, product);
  const { itemInfoId, productName } = product;
  remember(buyer, 'Purchase', { shopItem: { itemInfoId, productName } });
  return (transactions[transaction.id] = paid.buyer);
}

function verify(game, transaction, mayHavePaid) {
  if (credit(game, transaction, mayHavePaid) !== game.player.id) {
    game.refuse(ERRORS.GENERAL, '購入を確認できませんでした。');
  }
}

const onAndroid = (code) => (one) => one.isAndroid && one.code === code;

export function verifyAndroid(game, id, code) {
  verify(game, transactionOf(id), onAndroid(code));
}

export function verifyIos(game, version, proof, code) {
  verify(game, iosTransactionOf(version, proof), (one) => !one.isAndroid && one.code === code);
}

/** A desktop has no store, and its orders count as paid. */
export function verifyWithoutStore(game, code) {
  const { productId } = game.common.orders.find((one) => one.code === code) ?? {};
  verify(game, { id: `desktop.${code}`, productId }, (one) => one.code === code);
}

// The device may have played for another account since it paid, and the game closes all that it has
// sent. So whoever ordered is credited, and what nobody ordered doesn't hold up the rest.

export function restoreAndroid(game, ids, codes) {
  if (ids.length !== codes.length) game.refuse(ERRORS.GENERAL, '購入を確認できませんでした。');
  ids.forEach((id, i) => credit(game, transactionOf(id), onAndroid(codes[i])));
}

export function restoreIos(game, version, proofs) {
  for (const proof of proofs) credit(game, iosTransactionOf(version, proof), (one) => !one.isAndroid);
}
