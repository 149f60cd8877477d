// The app stores' side. game/shops/store.js says what counts as a proof of payment here.
import { action, query } from '../../game/action.js';
import { ERRORS } from '../../game/errors.js';
import { products } from '../../game/shops/offers.js';
import * as store from '../../game/shops/store.js';

export const rpc = {
  getProducts(call) {
    const { iosVerifyVersion, storeKey: pkey } = call.rules;
    return { iosVerifyVersion, pkey, items: query(products)(call) };
  },
  'startPurchase(int, int, flag)': query(store.order),
  'androidVerify(text, text)': action(store.verifyAndroid),
  'iosVerify(int, text, text)': action(store.verifyIos),
  'debugPurchase(text)'(call, code) {
    if (!call.rules.purchasesWithoutStore) call.refuse(ERRORS.GENERAL, 'この端末では購入できません。');
    return action(store.verifyWithoutStore)(call, code);
  },
  'restore([text], [text?])': action(store.restoreAndroid),
  'restoreIos(int, [text])': action(store.restoreIos),
};
