/*
 * Fetches photos and lays them out as rows, with the steps that differ left to subclasses. The
 * first activation calls reload, which asks fetch() for the photos, keeps them in photos_, calls
 * updateView and then builds the rows. The UI layout is shared with other scenes and may be gone
 * when this one is active again, so the rows can be rebuilt from photos_ without another fetch.
 */
#include "scenes/contest/AbstractRoomPhotoListScene.h"

#include "lumcomponents/UI.h"
#include "lumcomponents/list/UIList.h"
#include "lumcomponents/picture/UIImage.h"
#include "platform/display/Pixels.h"
#include "scenes/contest/PhotoTouchButton.h"
#include "scenes/contest/RoomContestHelper.h"
#include "ui/toast/Toast.h"
#include "util/waiting/HandleFutureUtil.h"
#include "zel/core/Director.h"
#include "zel/ui/touch/TouchGuard.h"

namespace {

struct ConnectErrorView : ViewOf<ConnectErrorView> {
  static constexpr auto File = "contest/connect_error.svg";
  Part<TmButton> btnRetry{this, "btnRetry"};
};

struct FavoNumComponent : ViewOf<FavoNumComponent> {
  static constexpr auto File = "contest/favo_num.svg";
  Part<Text> tfNum{this, "tfNum"};
};

constexpr double PhotoListHeight = 494;
// The ids tie this layout to showRows: its row maps use them as keys, and findViewById looks the
// boxes up by them.
constexpr auto PhotoRows = R"(
  <pages id="pages">
    <list id="list1" gapV="12" gapH="24" background="#FFFFFF" colour="#E3C08C">
      <horizontal gapH="20">
        <imageLoader id="image" stretch="true">180,134</imageLoader>
        <vertical>
          <horizontal>
            <label id="title" width="500" autosize="true"><font color="#524027" size="28"/></label>
            <label id="date" alignH="right" right="true"><font color="#8A6333" size="20"/></label>
          </horizontal>
          <label id="user_name"><font color="#524027" size="24"/></label>
          <image id="favo">160,44</image>
        </vertical>
      </horizontal>
    </list>
  </pages>)";

}  // namespace

AbstractRoomPhotoListScene::AbstractRoomPhotoListScene(QString title) : title_(std::move(title)) {}

AbstractRoomPhotoListScene::~AbstractRoomPhotoListScene() = default;

void AbstractRoomPhotoListScene::initialize() {
  addChild(make<Shape>())
      ->fill(0xFFFFFF)
      .rect(0, 0, LayoutConst::SCREEN_WIDTH, LayoutConst::SCREEN_HEIGHT);
  listArea_ = addChildWithMouseEnabled(make<Container>());
  listArea_->setY(LayoutConst::SCENE_BAR_HEIGHT);
  TouchGuard::enableMouseEventWhileActive(this);

  view_ = addChild(make<PhotoListView>());
  view_->tfTitle->setText(title_);
  view_->text_no_message->setVisible(false);
  for (TmButton* button : {view_->closeBtn.get(), view_->btnReturn.get()}) {
    button->sigTouch.add(this, [] { Director::popScene(); });
  }
  prepareView();
  // Fetching happens on the first activation; later ones merely restore a list that has been
  // destroyed meanwhile. While no fetch has succeeded list_ is null, and the second handler does
  // nothing.
  sigSceneActive.addOnce(this, &AbstractRoomPhotoListScene::reload);
  sigSceneActive.add(this, [this] {
    if (list_ && list_->isDestroyed()) showRows();
  });
}

void AbstractRoomPhotoListScene::prepareView() {
  // A subclass that needs the tabs or the page footer overrides this without calling it, since
  // both are taken out of the view here.
  view_->tabs->removeFromParent();
  view_->paginationFooter->removeFromParent();
}

void AbstractRoomPhotoListScene::reload() {
  // Empties the member as it removes the view, so that a later reload does not remove the same
  // view again.
  if (errorView_) std::exchange(errorView_, nullptr)->removeFromParent();
  clearRows();
  view_->text_no_message->setVisible(false);
  std::optional<Future<Photos>> call = fetch();
  if (!call) {
    // No request was made, but the player gets the same retry button as after a failed one, and a
    // tap on it asks fetch() again.
    Toast::show(RoomContestHelper::HAS_ENDED, 2);
    return offerRetry();
  }
  HandleFutureUtil::syncNormal(*call, 30).then(
      this,
      [this](const Photos& photos) {
        photos_ = photos;
        view_->text_no_message->setVisible(photos.empty());
        // Runs between storing the photos and building the rows, so a subclass can set here what
        // firstRank() and detailOptions() depend on.
        updateView();
        showRows();
      },
      &AbstractRoomPhotoListScene::offerRetry);
}

void AbstractRoomPhotoListScene::offerRetry() {
  auto view = addChild(make<ConnectErrorView>());
  view->btnRetry->sigTouch.add(this, &AbstractRoomPhotoListScene::reload);
  errorView_ = view;
}

void AbstractRoomPhotoListScene::clearRows() {
  // UI::clear() names no list, so it is called just while this scene's own list is alive;
  // otherwise it could take down the layout of another scene.
  if (list_ && !list_->isDestroyed()) UI::clear();
  list_ = nullptr;
}

void AbstractRoomPhotoListScene::showRows() {
  UI::create(listArea_, PhotoRows, LayoutConst::SCREEN_WIDTH, PhotoListHeight);
  list_ = UI::findViewById<UIList>("list1");
  list_->sigClicked().add(this, &AbstractRoomPhotoListScene::openDetail);

  ValueList rows;
  for (const Ref<RoomPhoto>& photo : photos_) {
    // rows.size() is the index of the row being built: with a firstRank() of 11, the third row
    // gets 11 + 2 = 13.
    QString rank = firstRank() > 0 ? QString::number(firstRank() + rows.size()) + "位 " : "";
    rows.push_back(ValueMap{{"title", rank + RoomContestHelper::titleLine(*photo)},
                            {"date", RoomContestHelper::getDateText(*photo)},
                            {"user_name", "投稿者: " + RoomContestHelper::getUserName(*photo)},
                            {"favo", make<FavoNumComponent>()}});
  }
  list_->setData(std::move(rows));

  // The boxes are looked up by row, so this has to wait until setData has been given the rows.
  for (int row = 0; row < std::ssize(photos_); ++row) {
    showLikes(row);
    auto box = list_->findViewById<UIImage>("image", row);
    // The callback is bound to the box and not to the scene, because the rows may be rebuilt while
    // thumbnails are still on their way. A null thumbnail is passed on uncut.
    photos_[row]->createThumbnailBitmap().then(
        box.get(), [box = box.get()](const Ref<Pixels>& photo) {
          box->setPixels(photo ? PhotoTouchButton::cutTo(photo, {180, 134}) : photo);
        });
  }
}

void AbstractRoomPhotoListScene::showLikes(int row) {
  // This also runs when a detail page closes, at which point the list or the row's box may not be
  // there.
  auto box = list_ ? list_->findViewById<UIImage>("favo", row) : nullptr;
  if (!box) return;
  int likes = ContestDetailScene::likesOf(*photos_[row], detailOptions().period);
  box->image().as<FavoNumComponent>()->tfNum->setText(QString::number(likes));
}

void AbstractRoomPhotoListScene::openDetail() {
  // The row is copied now, since the list may have been rebuilt, with another index, by the time
  // the detail page closes.
  int row = list_->index();
  Director::pushScene(make<ContestDetailScene>(photos_[row], detailOptions()), {},
                      {this, [this, row] { showLikes(row); }});
}
