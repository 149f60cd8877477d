/*
 * Shows what an appraisal earned and a grid of its photos, each of which opens its detail page.
 * The thumbnails load independently of each other, and addThumbnail puts each in the cell of its
 * index, whatever order they arrive in.
 */
#include "scenes/contest/CompleteAppraiseScene.h"

#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "scenes/contest/ContestDetailScene.h"
#include "scenes/contest/PhotoTouchButton.h"
#include "ui/item/ItemIcon.h"
#include "zel/core/Director.h"
#include "zel/ui/component/TmButton.h"

namespace {

struct CompleteAppraiseSceneView : ViewOf<CompleteAppraiseSceneView> {
  static constexpr auto File = "contest/appraised.svg";

  Part<Container> iconPlace{this, "iconPlace"}, grid{this, "grid"};
  Part<Text> tfBonus{this, "tfBonus"}, tfNoBonus{this, "tfNoBonus"};
  Part<TmButton> closeBtn{this, "closeBtn"}, btnOk{this, "btnOk"};
};

constexpr int ThumbnailColumns = 5;
constexpr QSizeF ThumbnailCell{152, 115}, ThumbnailSize{143, 107.55};

}  // namespace

void CompleteAppraiseScene::initialize() {
  auto view = addChild(make<CompleteAppraiseSceneView>());
  if (bonus_) {
    view->iconPlace->addChild(ItemIcon::create(bonus_, 60));
    view->tfBonus->setText(bonus_->displayName());
  } else {
    view->tfNoBonus->setText("本日のボーナスは入手済みです");
  }
  for (TmButton* button : {view->closeBtn.get(), view->btnOk.get()}) {
    button->sigTouch.add(this, [] { Director::popScene(); });
  }

  Container* grid = view->grid.get();
  for (int i = 0; i < std::ssize(photos_); ++i) {
    // A failed load also ends in addThumbnail, with null, so the photo keeps its cell and can
    // still be opened.
    photos_[i]->createThumbnailBitmap().then(
        this, [=, this](const Ref<Pixels>& thumbnail) { addThumbnail(*grid, i, thumbnail); },
        [=, this] { addThumbnail(*grid, i, nullptr); });
  }
}

void CompleteAppraiseScene::addThumbnail(Container& grid, int index, const Ref<Pixels>& thumbnail) {
  Ref<RoomPhoto> photo = photos_[index];
  // Looks for the record itself, so liked_ has to hold the same references as photos_.
  bool isLiked = std::ranges::find(liked_, photo) != liked_.end();
  // The filter changes the thumbnail in place, so it must come before the button is made from it.
  if (thumbnail && !isLiked) thumbnail->apply({Filter::colors(ColorMatrix::grey())});
  auto button = make<PhotoTouchButton>(thumbnail, ThumbnailSize);
  button->setName("photo" + QString::number(index));
  // Index 7 is column 2 of row 1, which puts it at x 2 * 152 = 304 and y 115.
  button->setPosition(index % ThumbnailColumns * ThumbnailCell.width(),
                      index / ThumbnailColumns * ThumbnailCell.height());
  button->sigTouch.add(this, [photo] { Director::pushScene(make<ContestDetailScene>(photo)); });
  grid.addChild(button);
}
