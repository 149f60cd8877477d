/*
 * Darkens the atelier and lets `celebrate` play the effect; `afterEffect` then opens the window on
 * the same `layer_`. From there the close button ends the task, while the other button pushes a
 * scene with the new items and brings the layer back afterwards.
 */
#include "task/levelup/AtelierLevelupTask.h"

#include "helper/item/ItemInfoUtil.h"
#include "model/Master.h"
#include "scenes/atelier/AtelierScene.h"
#include "scenes/select/MakeItemScene.h"
#include "service/analytics/AppsFlyerUtil.h"
#include "ui/level/LevelupEffect.h"
#include "zel/core/Director.h"
#include "zel/ui/touch/TouchGuard.h"

class AtelierLevelupUiView : public ViewOf<AtelierLevelupUiView> {
 public:
  static constexpr auto File = "atelier/levelup.svg";
  Part<Text> tfLevel{this, "tfLevel"};
  Part<TmButton> closeBtn{this, "closeBtn"}, btnShowItems{this, "btnShowItems"};
};

AtelierLevelupTask::AtelierLevelupTask(Scene& scene, int level, int offsetX)
    : LevelupTask(scene, "工房レベルがアップしました"), level_(level), offsetX_(offsetX) {}

void AtelierLevelupTask::run(const Value&) {
  // In any other scene the cast gives null and nothing is darkened. The close button makes the
  // same test before it undoes this.
  if (auto* atelier = dynamic_cast<AtelierScene*>(&scene_)) atelier->darken();
  TouchGuard::of(this).enableTouchArea(true);
  auto effect = LevelupEffect::createAtelier();
  effect->setPosition(LayoutConst::SCREEN_WIDTH / 2, 200);
  celebrate(effect, offsetX_);
  AppsFlyerUtil::trackEvent("atelier_level" + QString::number(level_), QString(""));
}

void AtelierLevelupTask::afterEffect() {
  auto window = make<AtelierLevelupUiView>();
  window->setName("levelupWindow");
  window->tfLevel->setText(QString::number(level_));
  // Comes on top of the shift of `layer_`: with `offsetX_` = -50 the window stands 50 further
  // left, and this button 100.
  window->closeBtn->setX(window->closeBtn->x() + offsetX_);
  window->closeBtn->sigTouch.addOnce(this, [this] {
    if (auto* atelier = dynamic_cast<AtelierScene*>(&scene_)) atelier->undarken();
    close();
  });
  // Stays connected, unlike the close button, because the list can be opened again after coming
  // back.
  window->btnShowItems->sigTouch.add(this, &AtelierLevelupTask::showItems);
  layer_->addChild(window);
}

void AtelierLevelupTask::showItems() {
  auto recipes = Master::itemInfoManager()->findItemInfoRecipeByUnlockLevel(
      level_, /*includeLimited=*/false, /*excludeCharaItems=*/false);
  std::ranges::sort(recipes, {}, [](const Ref<ItemInfo>& recipe) { return recipe->id; });
  auto entries = ItemInfoUtil::convertItemInfosToCheckableItems(recipes);

  // On the top layer it would cover the pushed scene. The `layer_` field keeps it alive until
  // `comeBack` adds it again.
  layer_->removeFromParent();
  auto comeBack = [this] {
    Director::topLayerSprite()->addChild(layer_);
    TouchGuard::of(this).disableGlobalTab(true);
  };
  Director::pushScene(make<MakeItemScene>(std::vector<Ref<Item>>(entries.begin(), entries.end()),
                                          "新しく製造できるようになったアイテム"),
                      {}, {this, comeBack});
}
