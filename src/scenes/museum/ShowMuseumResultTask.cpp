/*
 * Turns a donation's result into a row of windows. `run` lays two layers over the container, then
 * chains the miles of thanks, the bonuses and the certificates, and takes the layers away at the
 * end, whether that went well or not. `bonusesOf` is the common source: `showBonuses` walks
 * through its list, and `thanksMiles` uses it to keep bonus miles from being announced twice.
 */
#include "scenes/museum/ShowMuseumResultTask.h"

#include "model/Master.h"
#include "model/itemInfo/ItemInfoInternal.h"
#include "model/itemInfo/ItemInfoRecipe.h"
#include "service/social/MessageChecker.h"
#include "task/ShowCertsTask.h"
#include "task/ShowGetRecipeTask.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/item/GetItemWindow.h"
#include "ui/stamp/StampHelper.h"
#include "util/DisplayErrorUtil.h"
#include "util/FutureUtil.h"
#include "zel/display/TransparentTouchButton.h"
#include "zel/display/text/FTETextFieldBuilder.h"
#include "zel/ui/touch/TouchGuard.h"

namespace {
constexpr double ResultWindowShift = 53;  // half the navigation bar
}

ShowMuseumResultTask::ShowMuseumResultTask(Ref<MuseumResult> result, Ref<Container> container)
    : result_(std::move(result)), container_(std::move(container)) {}

ShowMuseumResultTask::~ShowMuseumResultTask() = default;

std::vector<ShowMuseumResultTask::BonusAndInfo> ShowMuseumResultTask::bonusesOf(
    const MuseumResult& result) {
  std::vector<BonusAndInfo> entries;
  for (const auto& [id, outcome] : result.materials) {
    auto material = Master::getItemInfoById(id).as<ItemInfoMaterial>();
    // An id that isn't a material in the catalogue is passed over, and its bonuses with it.
    if (!material) continue;
    for (const Ref<MuseumBonus>& step : material->getBonusByIds(outcome->bonusIds)) {
      // `showBonus` and `thanksMiles` use the reward without checking it, so steps that lack one,
      // or whose item is unknown, must be dropped here.
      if (step->bonus && step->bonus->itemInfo()) entries.push_back({material, step});
    }
  }
  return entries;
}

int ShowMuseumResultTask::thanksMiles(const MuseumResult& result) {
  // Without `changeValues` the count starts at 0.
  int miles = result.changeValues ? result.changeValues->mile.add : 0;
  for (const BonusAndInfo& entry : bonusesOf(result)) {
    const Item& reward = *entry.bonus->bonus;
    // The total includes miles that are bonuses. Of 50 miles with one bonus of 30, 20 remain as
    // thanks, and the 30 get their own window in `showBonus`.
    if (reward.itemInfoId == ItemInfoInternal::ID_MILE) miles -= reward.num;
  }
  return miles;
}

void ShowMuseumResultTask::run(const Value&) {
  // The order matters: `topLayer_` is added last and lies above the dark pane, which is the first
  // child of `mainLayer_`.
  mainLayer_ = container_->addChild(make<Container>());
  topLayer_ = container_->addChild(make<Container>());
  dark_ = mainLayer_->addChild(TransparentTouchButton::createPane(0.7));

  auto shown = showThanks().chain(this, &ShowMuseumResultTask::showBonuses).chain(this, [] {
    return make<ShowCertsTask>(/*offsetX=*/0)->start().withoutValue();
  });
  // Given for both outcomes, because the layers sit in a container that isn't the task's own and
  // would otherwise stay there, dark pane included.
  shown.then(this, &ShowMuseumResultTask::removeLayers, &ShowMuseumResultTask::removeLayers);
  follow(shown);
}

Future<> ShowMuseumResultTask::showThanks() {
  int miles = thanksMiles(*result_);
  // A result whose miles are all bonuses comes to 0 and shows no window of thanks.
  if (miles <= 0) return Futures::success();
  return awaitTap(GetItemWindow::show(
      topLayer_, Master::getItemInfoById(ItemInfoInternal::ID_MILE), miles,
      {.title = "寄贈のお礼", .offsetX = ResultWindowShift, .donateMileNote = true}));
}

Future<> ShowMuseumResultTask::showBonuses() {
  std::vector<BonusAndInfo> entries = bonusesOf(*result_);
  if (entries.empty()) return Futures::success();
  caption_ = topLayer_->addChild(make<Container>());
  // The windows outlast this call, so the step holds its own copy of the list and a reference that
  // keeps the task alive.
  auto step = [self = Ref(this), entries](int index) { return self->showBonus(entries[index]); };
  return FutureUtil::forLoop(std::ssize(entries), step).chain(this, [this] {
    caption_->removeFromParent();
    caption_->dispose();
    MessageChecker::instance().forceCheck();
  });
}

Future<> ShowMuseumResultTask::showBonus(const BonusAndInfo& entry) {
  writeCaption(entry);
  const Ref<Item>& reward = entry.bonus->bonus;
  QString title = QString("%1個 寄贈ボーナス").arg(entry.bonus->num);
  // The first case that fits decides. A decoration step is shown by its material, whatever its
  // reward is, so this test has to stay ahead of those on the reward.
  if (entry.bonus->isMaterialDecoBonus()) {
    return awaitTap(GetItemWindow::showMaterialDeco(
        topLayer_, entry.material, {.title = title, .offsetX = ResultWindowShift}));
  }
  if (reward->itemInfo().as<ItemInfoRecipe>()) {
    dark_->setVisible(false);  // it brings its own
    // Goes into `mainLayer_`, beneath the caption in `topLayer_`.
    return make<ShowGetRecipeTask>(std::vector{reward}, mainLayer_,
                                   "寄贈ボーナスで、\n新しいアイテムが製造できるようになりました")
        ->start()
        .chain(this, [this] { dark_->setVisible(true); });
  }
  if (reward->itemInfoId == ItemInfoInternal::ID_STAMP) {
    // The empty callback only drops the window's value, to give the plain `Future<>` that the loop
    // expects.
    return StampHelper::showGetStampWindow(reward->num, title, topLayer_).chain(this, [] {});
  }
  return awaitTap(GetItemWindow::show(topLayer_, reward->itemInfo(), reward->num,
                                      {.offsetX = ResultWindowShift}));
}

void ShowMuseumResultTask::writeCaption(const BonusAndInfo& entry) {
  // One caption serves all bonuses, so the icon and text of the one before must go first.
  caption_->dropCallbacks();
  caption_->removeAllChildren();
  $(make<ItemIcon>(entry.material, 48)).pos(20, 572).addTo(caption_);
  FTETextFieldBuilder::build(entry.material->name +
                             QString(" %1個 寄贈ボーナス").arg(entry.bonus->num))
      .width(800)
      .size(26)
      .color(0xFFFFFF)
      .multiline()
      .pos(80, 583)
      .addTo(caption_);
}

Future<> ShowMuseumResultTask::awaitTap(const Future<>& window) {
  // The guard goes up when the window has already been made, and is released once the window's
  // future completes.
  TouchGuard::of(this).enableTouchArea(false);
  return window.chain(this, [this] { TouchGuard::of(this).release(); });
}

void ShowMuseumResultTask::removeLayers() {
  for (const Ref<Container>& layer : {mainLayer_, topLayer_}) {
    layer->removeFromParent();
    layer->dispose();
  }
}

Future<> ShowMuseumResultTask::onErrorByExecutor(const Error& error) {
  return TamveloDialog::showAlert("エラー", DisplayErrorUtil::reason(error)).withoutValue();
}
