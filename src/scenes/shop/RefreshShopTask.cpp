/*
 * Restocks through the scene under a time limit, and completes on failure too, once the refusal
 * has been shown.
 */
#include "scenes/shop/RefreshShopTask.h"

#include "scenes/shop/ShopScene.h"
#include "service/Services.h"
#include "service/shop/ShopService.h"

void RefreshShopTask::run(const Value&) {
  scene_.restock($shop().refresh().within(20))
      .then(
          this, [this] { complete(); },
          [this](const Error& error) {
            scene_.showRefusal(error);
            complete();
          });
}
