/*
 * Fetches a certificate's picture through a `ShowLoaderTask`, writes the names on it once it has
 * loaded, and adds marks beside it once it rests. A tap takes the marks away. When the picture has
 * left, an award goes on to its rewards, and a mere look is over. `currentCertInfo` is shared by
 * all instances: `run` sets it, and it is cleared when the award is noted or the callbacks are
 * dropped.
 */
#include "task/ShowCertTask.h"

#include "model/ContentPath.h"
#include "model/DebugConfig.h"
#include "model/Master.h"
#include "model/itemInfo/ItemInfoInternal.h"
#include "model/itemInfo/ItemInfoRecipe.h"
#include "model/player/ClientStatus.h"
#include "model/player/UserData.h"
#include "platform/art/Art.h"
#include "platform/clip/Loader.h"
#include "platform/text/Text.h"
#include "task/FutureFunctionTask.h"
#include "task/FutureTaskExecutor.h"
#include "task/ShowGetRecipeTask.h"
#include "task/ShowLoaderTask.h"
#include "task/ShowUnlockWorkTask.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/item/GetItemWindow.h"
#include "ui/stamp/StampHelper.h"
#include "ui/toast/Toast.h"
#include "zel/display/TransparentTouchButton.h"
#include "zel/display/text/FTETextFieldBuilder.h"
#include "zel/ui/touch/TouchGuard.h"

namespace {

// Hides the drawn "nameField" and builds a new text at its height and in its colour. A picture
// without that field stays as it is.
void writeNamesOn(const Ref<Loader>& certificate) {
  auto paper = certificate->content().as<Container>();
  Ref<Text> field = paper ? paper->find<Text>("nameField") : nullptr;
  if (!field) return;
  field->setVisible(false);
  const UserData& player = *UserData::viewer();
  FTETextFieldBuilder::build(player.userName + "、" + player.pomulName + "殿")
      .width(436)
      .size(17)
      .autoSize()
      .alignCenter()
      .color(field->style().color)
      .pos(16, field->y())
      .addTo(paper);
}

}  // namespace

void ShowCertTask::run(const Value&) {
  currentCertInfo = cert_;
  TouchGuard::of(this).disableGlobalTab(true);
  auto slide = make<ShowLoaderTask>(contentPath("/cert/", cert_->swfName, ".svg"), container_,
                                    options_.darken, 1.5, 126 + options_.offsetX, 68);
  // The slide is captured as a bare pointer, since a `Ref` kept in its own signal would hold it in
  // a circle.
  slide->sigCompleteLoad.add(this, [this, slide = slide.get()](const Ref<Loader>& picture) {
    writeNamesOn(picture);
    slide->sigCompleteShow.add(this, [this, picture] { onArrived(*picture); });
  });
  // `marks_` is set by then: the slide dispatches `sigCompleteShow` before it begins to wait for a
  // tap.
  slide->sigTapped.add(this, [this] { marks_->removeFromParent(); });
  bool showsBonus = options_.isGet || DebugConfig::isDevelopment;
  slide->start().then(
      this, [=, this] { showsBonus ? presentBonus() : complete(); }, &ShowCertTask::fail);
}

void ShowCertTask::onArrived(const Node& picture) {
  marks_ = container_->addChild(make<Container>());
  if (cert_->kingPoint > 0) {
    auto badge = $(Art::make("cert/marks.svg#KingPointView"))
                     .pos(picture.bounds().right() - 130, picture.y() - 54)
                     .addTo(marks_);
    badge->find<Text>("text.tfPoint")->setText("+" + QString::number(cert_->kingPoint));
  }
  if (!options_.isGet) return;
  $(Art::make("cert/marks.svg#TextGetCert"))
      .rotation(-15)
      .pos(96 + options_.offsetX, 94)
      .addTo(marks_);
  for (const Ref<Item>& item : cert_->bonus) {
    // Stamps and items with an `ItemInfo` are left to `presentBonus`; the toast names the others.
    if (item->itemInfo() || item->itemInfoId == ItemInfoInternal::ID_STAMP) continue;
    Toast::show("ごほうびの" + item->displayName() + "がメッセージBOXに入りました", 4);
  }
  noteShown();
}

// Called on arrival, before the tap and the rewards, and also when the picture failed, so the
// award is noted either way.
void ShowCertTask::noteShown() {
  ClientStatus::instance().removeAchivedCert(cert_->id);
  ClientStatus::instance().save();
  forgetCurrent();
}

void ShowCertTask::forgetCurrent() {
  // Another task may have put its own certificate there since, and that entry has to stay.
  if (currentCertInfo == cert_) currentCertInfo = nullptr;
}

void ShowCertTask::presentBonus() {
  // A job that the certificate unlocks is presented alone, and the bonus list isn't gone through.
  if (cert_->unlockWorkInfoId != CertInfo::ID_NO_WORK) {
    return follow(make<ShowUnlockWorkTask>(cert_->unlockWorkInfoId, container_)->start());
  }
  std::vector<Ref<FutureTask>> windows, stamps;
  std::vector<Ref<Item>> recipes;
  for (const Ref<Item>& item : cert_->bonus) {
    Ref<ItemInfo> info = item->itemInfo();
    if (item->itemInfoId == ItemInfoInternal::ID_STAMP) {
      // For a stamp, `num` holds the stamp's id and not an amount. Ids that the tables lack are
      // passed over.
      if (Master::getStampInfoById(item->num)) stamps.push_back(stampTask(item->num));
    } else if (info.as<ItemInfoRecipe>()) {
      recipes.push_back(item);
    } else if (info) {
      // The function task puts off the call until its turn comes. Calling `show` here would open
      // the windows all at once.
      windows.push_back(make<FutureFunctionTask>([container = container_, info, num = item->num] {
        return GetItemWindow::show(container, info, num, {.mailboxNote = true});
      }));
    }
  }
  // The recipes are gathered first, so that they share one display after the other windows.
  if (!recipes.empty()) windows.push_back(make<ShowGetRecipeTask>(recipes, container_));
  follow(FutureTaskExecutor::executeTasks(windows.empty() ? stamps : windows));
}

Ref<FutureTask> ShowCertTask::stampTask(int stampId) {
  return make<FutureFunctionTask>([container = container_, stampId] {
    auto dark = container->addChild(TransparentTouchButton::createPane(0.6));
    TouchGuard::of(dark.get()).enableTouchArea(true);
    return StampHelper::showGetStampWindow(stampId, "【ごほうび】", container)
        .chain(dark.get(), [dark] {
          TouchGuard::of(dark.get()).release();
          dark->removeFromParent();
        });
  });
}

Future<> ShowCertTask::onErrorByExecutor(const Error&) {
  noteShown();
  return TamveloDialog::showAlert(
      "", cert_->name + "の賞状を入手しましたが、賞状画像の取得に失敗しました。");
}

void ShowCertTask::dropCallbacks() {
  forgetCurrent();
  FutureTask::dropCallbacks();
}
