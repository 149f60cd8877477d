/*
 * Leads a purchase from the server's product list through the store to the credited K-money. `buy`
 * first gets a code from the server, then opens the store, takes the payment, and has the server
 * verify it in `credit`. Only then are the changes applied and the purchase consumed. A failure at
 * any of these steps ends the chain, except for a lost answer whose K-money has arrived.
 */
#include "service/purchase/AbstractPurchaseService.h"

#include "async/Futures.h"

Future<Ref<Products>> AbstractPurchaseService::getProducts() {
  // A known list is returned at once, without starting the store service; whoever needs the store
  // goes through `openStore`.
  if (*products_) return Futures::success(*products_);
  return ask<Ref<Products>>("getProducts").apply([this](const Ref<Products>& products) {
    *products_ = products;
    return describe(products);
  });
}

Future<Ref<Products>> AbstractPurchaseService::describe(const Ref<Products>& products) {
  return startService(products->pkey)
      .chain(this, [this, products] { return loadItemDetails(products->productIds()); })
      .chain(this, [products](const StoreProducts& known) {
        for (const auto& item : products->items) {
          auto found =
              std::ranges::find(known, item->productId, [](const auto& one) { return one->id; });
          // The details are written into the items of the shared list. An item that the store
          // doesn't know keeps its `nativeProduct` as it was.
          if (found != known.end()) item->nativeProduct = *found;
        }
        return products;
      });
}

Future<QString> AbstractPurchaseService::getPublicKey() {
  return getProducts().chain(this, [](const Ref<Products>& products) { return products->pkey; });
}

Future<Ref<Products>> AbstractPurchaseService::openStore() {
  return getProducts().chain(this, [this](const Ref<Products>& products) {
    // Started here as well, because `getProducts` skips `describe` when it already has the list.
    return startService(products->pkey).chain(this, [products] { return products; });
  });
}

AbstractPurchaseService::Changes AbstractPurchaseService::buy(const Ref<ShopItem>& shopItem) {
  // The product id is copied out for the steps that follow, and the code ties the later payment to
  // this start.
  return call<QString>("startPurchase", shopItem->index, shopItem->itemInfoId, isAndroid())
      .apply([this, productId = shopItem->productId](const QString& code) {
        // What is paid without a code can't be credited.
        if (code.isEmpty()) {
          return Futures::error<Ref<ChangeValues>>(
              Error(Error::Kind::Data, "購入を開始できませんでした。"));
        }
        return openStore().chain(this, [this, productId, code](const Ref<Products>& products) {
          return payAndCredit(products, productId, code);
        });
      });
}

AbstractPurchaseService::Changes AbstractPurchaseService::payAndCredit(
    const Ref<Products>& products, const QString& productId, const QString& code) {
  return purchaseItem(products, productId, code)
      .chain(this, [this, products, code](const StorePurchase& purchase) {
        return credit(products, purchase, code)
            .chain(this, [this](const Ref<ChangeValues>& changes) {
              // Runs for both ways in which `credit` succeeds: with the server's answer, or with
              // the balance as proof.
              onCredited(*changes);
              return changes;
            });
      });
}

AbstractPurchaseService::Changes AbstractPurchaseService::credit(const Ref<Products>& products,
                                                                 const StorePurchase& purchase,
                                                                 const QString& code) {
  return RemoteCall(verify(*products, purchase, code), this)
      .apply([=, this](const Ref<ChangeValues>& changes) {
        // Applied before the purchase is consumed, so a purchase is never used up while its
        // K-money is still missing from the record.
        applyChanges(changes);
        // `before` is the balance when verifying begins. From 100 to 600 the changes read {100,
        // 600, 500}. If the balance hasn't grown, or the error is of another kind, the error goes
        // on to the caller.
        consumeItem(purchase);
      })
      .orElse([before = player().kmoney](const Error& error) -> Result<Ref<ChangeValues>> {
        // His K-money has come all the same. The purchase stays open until `restore` has the
        // server's word.
        const int now = player().kmoney;
        if (!JsonRpcError::isAnswerLost(error) || now <= before) return error;
        auto changes = make<ChangeValues>();
        changes->kmoney = {before, now, now - before};
        return changes;
      });
}

AbstractPurchaseService::Changes AbstractPurchaseService::restore() {
  // Fails at once, without asking the server or the store.
  return Futures::error<Ref<ChangeValues>>(Error("この端末では購入を復元できません。"));
}
