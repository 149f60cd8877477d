/*
 * Plays the growth of the shop level from an earlier mark to the player's present state. Mark
 * takes a snapshot of the viewer's progress, setUp hands the starting one to a ShopLevelComponent,
 * and add or addWithChangeValues then runs the animation on it. The helper must therefore be set
 * up before either is called, and it stays on screen until hide.
 */
#include "scenes/message/ShopLevelHelper.h"

#include "model/Master.h"
#include "model/player/ChangeValues.h"
#include "model/player/UserData.h"
#include "platform/art/View.h"
#include "ui/level/ShopLevelComponent.h"
#include "zel/core/Scene.h"
#include "zel/display/Layouter.h"
#include "zel/display/TransparentTouchButton.h"
#include "zel/ui/touch/TouchGuard.h"

namespace {

struct MailShopLevelView : ViewOf<MailShopLevelView> {
  static constexpr auto File = "message/shop_level.svg";
  Part<CachedTextField> ctfLevel{this, "ctfLevel"}, ctfLevelMeter{this, "ctfLevelMeter"};
  Part<Meter> meterLevel{this, "meterLevel"};
};

}  // namespace

// Value and span count from the start of the current level, while collectedItems stays a total. If
// the level begins at 20 items, the next at 30 and the player has 25, value is 5 and span is 10.
ShopLevelHelper::Mark ShopLevelHelper::Mark::now() {
  const UserData& player = *UserData::viewer();
  int begin = player.currentShopLvNeedItems();
  return {player.shopLevel, player.collectedItems - begin, player.nextShopLvNeedItems() - begin,
          player.collectedItems};
}

// Compares the live total with the stored one, but tests the stored level, so a rise that reaches
// the maximum still counts.
bool ShopLevelHelper::Mark::hasRisen() const {
  return UserData::viewer()->collectedItems > collectedItems && level < Master::maxShopLevel();
}

ShopLevelHelper::ShopLevelHelper(Scene& scene, const Mark& start) : scene_(scene), start_(start) {}

ShopLevelHelper::~ShopLevelHelper() = default;

Ref<ShopLevelHelper> ShopLevelHelper::show(Scene& scene, const Mark& start) {
  return scene.addChild(make<ShopLevelHelper>(scene, start));
}

void ShopLevelHelper::setUp() {
  MSprite::setUp();
  addChild(make<TransparentTouchButton>(
      LayoutConst::SCREEN_WIDTH, LayoutConst::SCREEN_HEIGHT,
      TransparentTouchButton::Options{.autoRemove = false, .alpha = 0.5}));
  auto view = $(make<MailShopLevelView>()).pos(294, 275).addTo(this);
  auto gains = addChild(make<Container>());
  component_ = keep(make<ShopLevelComponent>(
      scene_, LevelComponent::Parts{view->ctfLevel, view->ctfLevelMeter, view->meterLevel}, gains,
      LevelComponent::Start{start_.value, start_.level, start_.span}));
  // The gains container sits at the helper's own origin, not inside the gauge, so the component is
  // told where the gauge stands.
  component_->origin = {view->x(), view->y()};
  TouchGuard::of(this).enableMouseEvent(false).disableGlobalTab(true);
}

Future<> ShopLevelHelper::add() {
  // The goal is read when add is called, so the received items must be in the viewer's data by
  // then.
  Mark goal = Mark::now();
  LevelComponent::Gain gain{start_.level, goal.level, start_.value, goal.value,
                            goal.collectedItems - start_.collectedItems};
  return pause(0.2)
      .chain(this, [this, gain] { return component_->addWithLevelupAnime(gain); })
      .chain(this, [this] { return pause(0.8); });
}

Future<> ShopLevelHelper::addWithChangeValues(const Ref<ChangeValues>& change) {
  return pause(0.2).chain(this, [this, change] { return component_->addWithChangeValues(change); });
}

void ShopLevelHelper::hide() {
  // Holds a reference until the end of the method, as leaving the parent may drop the last other
  // one before dispose runs.
  Ref<ShopLevelHelper> self(this);
  removeFromParent();
  dispose();
}

// Turns the scene's delayed callback into a future, so that a wait can stand in a chain beside the
// animations.
Future<> ShopLevelHelper::pause(double seconds) {
  Completer<> over;
  scene_.delay(this, seconds, [over] { over.complete(); });
  return over.future();
}
