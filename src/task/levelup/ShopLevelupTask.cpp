/*
 * Runs the celebration of a new shop level in two steps: the effect with the level's text over a
 * darkened scene, then a window laid into the same layer. The window's buttons either close the
 * task or push a scene with the items of that level. For that visit the layer leaves the stage and
 * comes back afterwards, so the task goes on until `close`.
 */
#include "task/levelup/ShopLevelupTask.h"

#include "model/ItemInfoManager.h"
#include "model/Master.h"
#include "platform/art/View.h"
#include "scenes/common/Darkenable.h"
#include "scenes/select/CommonShowItemScene.h"
#include "service/analytics/AppsFlyerUtil.h"
#include "ui/GlobalTab.h"
#include "ui/level/LevelupEffect.h"
#include "zel/core/Director.h"
#include "zel/screen/ScreenResolutionUtil.h"
#include "zel/ui/touch/TouchGuard.h"
#include "zel/ui/touch/TouchManager.h"

namespace {

class ShopLevelupUiView : public ViewOf<ShopLevelupUiView> {
 public:
  static constexpr auto File = "shop/levelup.svg";

  Part<TmButton> closeBtn{this, "closeBtn"};
  Part<TmButton> btnShowItems{this, "btnShowItems"};
};

}  // namespace

ShopLevelupTask::ShopLevelupTask(Scene& scene, int level, double offsetX)
    : LevelupTask(scene, "ショップランクがアップしました"), level_(level), offsetX_(offsetX) {}

Darkenable* ShopLevelupTask::darkenable() const {
  return dynamic_cast<Darkenable*>(&scene_);
}

void ShopLevelupTask::run(const Value&) {
  if (darkenable()) darkenable()->darken();
  auto effect = LevelupEffect::createShop();
  effect->setPosition(480, 280);
  effect->find<Text>("tfExplain")
      ->setText(QString("ランク%1のアイテムがショップで販売されるようになりました").arg(level_));

  celebrate(effect, 0);
  // Needs the layer, so it comes after `celebrate`. The x of 0 given there is replaced here by one
  // that follows the scene, while y stays.
  ScreenResolutionUtil::keepFitted(*layer_, [this] {
    double x = offsetX_ + ScreenResolutionUtil::getSceneX(scene_);
    TouchManager::move(*layer_, {x, layer_->y()});
  });
  AppsFlyerUtil::trackEvent("shoplevel" + QString::number(level_), "");
}

void ShopLevelupTask::afterEffect() {
  auto window = make<ShopLevelupUiView>();
  // The layer is already shifted by `offsetX_`, so the button moves by it twice, the rest of the
  // window once.
  window->closeBtn->setX(window->closeBtn->x() + offsetX_);
  window->closeBtn->sigTouch.add(this, [this] {
    if (darkenable()) darkenable()->undarken();
    close();
  });
  window->btnShowItems->sigTouch.add(this, &ShopLevelupTask::showItems);
  layer_->addChild(window);
}

void ShopLevelupTask::showItems() {
  std::vector<int> ids;
  for (const auto& info : Master::itemInfoManager()->findItemInfoByShopLevel(level_)) {
    ids.push_back(info->id);
  }
  std::ranges::sort(ids);
  // The layer stands above the scenes and would cover the new one. `layer_` keeps it and its
  // window alive until `comeBack`.
  layer_->removeFromParent();
  auto comeBack = [this] {
    Director::topLayerSprite()->addChild(layer_);
    if (GlobalTab::instance().visible()) TouchGuard::of(this).disableGlobalTab(true);
  };
  Director::pushScene(make<CommonShowItemScene>(ids, "新しくショップで販売されるアイテム"), {},
                      {this, comeBack});
}
