/*
 * Runs in timed stages: the effect at once, the sound after 0.4 seconds, the window after 1.8.
 * Effect and window share one container, `shown_`, on the layer above all scenes, so it has to be
 * taken away by hand on each way out. The player may go to the list of items and back as often as
 * he likes before `close` ends the task.
 */
#include "task/AtelierLevelupTask.h"

#include "async/Futures.h"
#include "helper/item/ItemInfoUtil.h"
#include "model/Master.h"
#include "scenes/atelier/AtelierScene.h"
#include "scenes/select/MakeItemScene.h"
#include "service/analytics/AppsFlyerUtil.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/level/LevelupEffect.h"
#include "zel/core/Director.h"
#include "zel/sound/SeAssets.h"
#include "zel/sound/XSoundManager.h"
#include "zel/ui/touch/TouchGuard.h"

class AtelierLevelupUiView : public ViewOf<AtelierLevelupUiView> {
 public:
  static constexpr auto File = "atelier/levelup.svg";
  Part<Text> tfLevel{this, "tfLevel"};
  Part<TmButton> closeBtn{this, "closeBtn"}, btnShowItems{this, "btnShowItems"};
};

AtelierLevelupTask::AtelierLevelupTask(Scene& scene, int level, int offsetX)
    : scene_(scene), level_(level), offsetX_(offsetX) {}

AtelierLevelupTask::~AtelierLevelupTask() = default;

void AtelierLevelupTask::run(const Value&) {
  endWith(scene_);
  // Another kind of scene is left as it is. `close` makes the same check before it undoes this.
  if (auto* atelier = dynamic_cast<AtelierScene*>(&scene_)) atelier->darken();
  TouchGuard::of(this).enableTouchArea(true);
  shown_ = Director::topLayerSprite()->addChild(make<Container>());
  // Moves all that is added to the container later, the window included.
  shown_->setX(offsetX_);
  $(LevelupEffect::createAtelier()).pos(LayoutConst::SCREEN_WIDTH / 2, 200).addTo(shown_);
  AppsFlyerUtil::trackEvent("atelier_level" + QString::number(level_), QString(""));
  Director::delayCall(this, 0.4, [] { XSoundManager::playSe(SeAssets::getXSound("sys_lvup")); });
  Director::delayCall(this, 1.8, &AtelierLevelupTask::showWindow);
}

void AtelierLevelupTask::showWindow() {
  auto window = make<AtelierLevelupUiView>();
  window->setName("levelupWindow");
  window->tfLevel->setText(QString::number(level_));
  // Comes on top of the container's own shift: with an offset of 30 the button ends up 60 to the
  // right, and the rest of the window 30.
  window->closeBtn->setX(window->closeBtn->x() + offsetX_);
  // The scene is dark by now, so the buttons need a priority above that of the darkness to receive
  // touches.
  window->closeBtn->touchPriority = window->btnShowItems->touchPriority =
      AtelierScene::DarkPriority + 10;
  window->closeBtn->sigTouch.addOnce(this, &AtelierLevelupTask::close);
  // Stays connected, unlike the close button, since the window comes back after the list.
  window->btnShowItems->sigTouch.add(this, &AtelierLevelupTask::showItems);
  shown_->addChild(window);
}

void AtelierLevelupTask::showItems() {
  auto recipes = Master::itemInfoManager()->findItemInfoRecipeByUnlockLevel(
      level_, /*includeLimited=*/false, /*excludeCharaItems=*/false);
  std::ranges::sort(recipes, {}, [](const Ref<ItemInfo>& recipe) { return recipe->id; });
  auto entries = ItemInfoUtil::convertItemInfosToCheckableItems(recipes);

  // On the top layer it would cover the new scene. `shown_` keeps the container alive, and
  // `comeBack` puts the same one back with its window and handlers.
  shown_->removeFromParent();
  auto comeBack = [this] {
    Director::topLayerSprite()->addChild(shown_);
    TouchGuard::of(this).disableGlobalTab(true);
  };
  Director::pushScene(make<MakeItemScene>(std::vector<Ref<Item>>(entries.begin(), entries.end()),
                                          "新しく製造できるようになったアイテム"),
                      {}, {this, comeBack});
}

void AtelierLevelupTask::close() {
  if (auto* atelier = dynamic_cast<AtelierScene*>(&scene_)) atelier->undarken();
  shown_->removeFromParent();
  shown_->dropCallbacks();
  complete();
}

// The celebration failed but the level did rise, so the player learns it from a plain message.
Future<> AtelierLevelupTask::onErrorByExecutor(const Error&) {
  return TamveloDialog::showAlert("", "工房レベルがアップしました");
}

void AtelierLevelupTask::dropCallbacks() {
  // It stands above all screens, and wouldn't go with its own.
  if (shown_) shown_->removeFromParent();
  FutureTask::dropCallbacks();
}
