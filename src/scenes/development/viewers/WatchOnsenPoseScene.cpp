/*
 * Shows the catalogue's clothes in their bath pose on a grid of reused buttons. initialize takes
 * the list once, makes up to 24 cells and fills them with the first page; turnTo then gives the
 * same cells other clothes and hides those past the end. Each cell loads its own picture and sets
 * the pose when that is done.
 */
#include "scenes/development/viewers/WatchOnsenPoseScene.h"

#include "model/Master.h"
#include "model/itemInfo/equipment/ItemInfoClothes.h"
#include "platform/art/View.h"
#include "platform/clip/Clip.h"
#include "platform/clip/Loader.h"
#include "scenes/room/Chara.h"
#include "service/LoaderService.h"
#include "service/Services.h"
#include "ui/image/LoaderWrapper.h"
#include "zel/core/Console.h"
#include "zel/display/TouchButton.h"
#include "zel/ui/component/TmButton.h"

/// One of them. Its `data` is the catalogue entry.
class OnsenButton : public TouchButton {
 public:
  OnsenButton() : TouchButton(make<Container>(), nullptr, 0, 0) {}

  void refreshContent(const Ref<ItemInfoClothes>& clothes) {
    data = clothes;
    setName(clothes->name);
    // Null on the first call. Later the old picture is taken down and disposed of first, so that
    // pictures don't pile up in a reused cell.
    if (picture_) {
      picture_->removeFromParent();
      picture_->dispose();
    }
    picture_ = face().addChild(
        make<LoaderWrapper>($loader().createLoader(clothes), LoaderWrapper::createLoadingMark()));
    picture_->setPosition(60, 150);
    picture_->setScale(0.72);  // ears and all
    picture_->setMarkOffset({0, -60});
    // Labels can be looked up only once the content is loaded. A file without a creature's clip or
    // without an "onsen" label is left as it came.
    picture_->sigComplete.add(this, [this] {
      Ref<Clip> clip = Chara::clipOf(picture_->loader()->content());
      if (clip && clip->hasLabel("onsen")) clip->gotoAndStop("onsen");
    });
  }

 protected:
  void setUp() override {
    face().addChild(Art::make("common.svg#panel", {132, 142}))->setPosition(-6, 14);
    TouchButton::setUp();
  }

 private:
  // The cast rests on the constructor, which hands a Container to TouchButton as the normal face.
  Container& face() const { return *spriteNormal()->asContainer(); }

  Ref<LoaderWrapper> picture_;
};

namespace {

struct WatchOnsenPoseView : ViewOf<WatchOnsenPoseView> {
  static constexpr auto File = "development/onsen_poses.svg";
  Part<Container> cells{this, "cells"};
  Part<TmButton> cursorLeft{this, "cursorLeft"}, cursorRight{this, "cursorRight"};
};

}  // namespace

WatchOnsenPoseScene::WatchOnsenPoseScene() = default;
WatchOnsenPoseScene::~WatchOnsenPoseScene() = default;

void WatchOnsenPoseScene::initialize() {
  auto view = addChild(make<WatchOnsenPoseView>());
  clothes_ = Master::itemInfoManager()->findItemInfoByType<ItemInfoClothes>();
  // With fewer than 24 clothes, only that many cells are made. The type is spelled out because
  // size() is unsigned and PerPage an int.
  for (int i = 0; i < std::min<int>(PerPage, clothes_.size()); ++i) {
    auto cell = cells_.emplace_back(make<OnsenButton>());
    // Six cells to a row: i = 8 is column 2 of row 1, at (295, 175).
    cell->setPosition(i % 6 * 140 + 15, i / 6 * 150 + 25);
    cell->refreshContent(clothes_[i]);
    // Asks the button for its clothes instead of capturing them, as they change with the page.
    cell->sigTouch.add(this, [](TouchButton* touched) {
      auto clothes = touched->data.toObject<ItemInfoClothes>();
      Console::log(QString::number(clothes->id) + " " + clothes->name + " " + clothes->swfName);
    });
    view->cells->addChild(cell);
  }
  cursorRight_ = view->cursorRight;
  // Never goes below 0; on the first page it just loads the same clothes again.
  view->cursorLeft->sigTouch.add(this, [this] { turnTo(std::max(first_ - PerPage, 0)); });
  cursorRight_->sigTouch.add(this, [this] { turnTo(first_ + PerPage); });
}

void WatchOnsenPoseScene::turnTo(int first) {
  first_ = first;
  int count = static_cast<int>(clothes_.size()), index = first;
  // With 30 clothes, a page that starts at 24 fills cells 0 to 5 and hides the other 18, which
  // keep their old clothes unseen.
  for (const Ref<OnsenButton>& cell : cells_) {
    cell->setVisible(index < count);
    if (index < count) cell->refreshContent(clothes_[index]);
    ++index;
  }
  cursorRight_->setEnabled(first + PerPage <= count);
}
