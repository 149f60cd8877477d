/*
 * Shows one contest photo and offers what the player may do with it. The options choose the period
 * of the numbers and, together with the poster's id, whether the photo can be liked or deleted.
 * The texts appear at once, while the picture is loaded separately and arrives in showPicture.
 * Requests to the server go first, and the shared record or the scene stack changes after they
 * succeed.
 */
#include "scenes/contest/ContestDetailScene.h"

#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "scenes/contest/PhotoTouchButton.h"
#include "scenes/contest/PreviewPhotoScene.h"
#include "scenes/contest/RoomContestHelper.h"
#include "scenes/select/CommonShowItemScene.h"
#include "service/RoomContestService.h"
#include "service/social/UserDataCache.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/toast/Toast.h"
#include "util/TransitSceneUtil.h"
#include "util/waiting/HandleFutureUtil.h"
#include "zel/core/Director.h"
#include "zel/ui/component/TmButton.h"

class ContestDetailSceneView : public ViewOf<ContestDetailSceneView> {
 public:
  static constexpr auto File = "contest/detail.svg";

  Part<Text> tfTitle{this, "tfTitle"}, tfUserName{this, "tfUserName"}, tfDate{this, "tfDate"},
      labelRank{this, "labelRank"}, tfRank{this, "tfRank"}, labelFavo{this, "labelFavo"},
      tfNum{this, "favoNumAll.tfNum"};
  Part<Container> photoPlace{this, "photoPlace"};
  Part<Node> loading{this, "loading"}, failure{this, "failure"},
      btnAlreadyFavo{this, "btnAlreadyFavo"};
  Part<TmButton> btnFavo{this, "btnFavo"}, btnDelete{this, "btnDelete"}, btnShare{this, "btnShare"},
      btnGoRoom{this, "btnGoRoom"}, btnWatchItems{this, "btnWatchItems"},
      btnReturn{this, "btnReturn"}, closeBtn{this, "closeBtn"};
};

ContestDetailScene::ContestDetailScene(Ref<RoomPhoto> photo, Options options)
    : photo_(std::move(photo)), options_(options) {}

ContestDetailScene::~ContestDetailScene() = default;

int ContestDetailScene::likesOf(const RoomPhoto& photo, Period period) {
  // Anything but the two timed periods, which leaves Period::All, gets the total.
  return period == Period::Hours24   ? photo.like24
         : period == Period::Hours72 ? photo.like72
                                     : photo.like;
}

std::vector<int> ContestDetailScene::placedItemsOf(const RoomPhoto& photo) {
  std::vector<int> ids;
  // Either half of the record may be missing. Its items are then left out, and with neither the
  // result is empty.
  if (const auto& worn = photo.equipments) {
    ids = {worn->clothesId, worn->wallId, worn->floorId, worn->tableId, worn->objId};
  }
  auto addOnce = [&](std::initializer_list<const DecoLayout::Layer*> layers) {
    // Duplicates are sought from this point on, so just among the items of the same call. An item
    // placed twice on the ceiling is listed once, but one on the ceiling and on the wall is listed
    // twice.
    size_t first = ids.size();
    for (const DecoLayout::Layer* layer : layers) {
      for (const DecoPlacement& piece : *layer) {
        if (std::find(ids.begin() + first, ids.end(), piece.itemInfoId) != ids.end()) continue;
        ids.push_back(piece.itemInfoId);
      }
    }
  };
  if (const auto& room = photo.decoLayout) {
    addOnce({&room->ceilingPlacements});
    addOnce({&room->overWallPlacements});
    // One call for three layers, so that an item found in several of them is still listed once.
    addOnce({&room->smallObjFrontPlacements, &room->smallObjPlacements,
             &room->smallObjBehindObjPlacements});
  }
  return ids;
}

bool ContestDetailScene::isOwn() const {
  // Either is enough: a caller that already knows the photo is the player's sets isSelf, and
  // otherwise the poster's id decides.
  return options_.isSelf || photo_->userId == UserData::viewer()->id;
}

void ContestDetailScene::initialize() {
  view_ = addChild(make<ContestDetailSceneView>());
  view_->tfTitle->setText(RoomContestHelper::titleLine(*photo_));
  view_->tfUserName->setText(RoomContestHelper::getUserName(*photo_));
  view_->tfDate->setText(RoomContestHelper::getDateText(*photo_));
  showRank();
  showLikes();
  view_->btnDelete->setVisible(!options_.past && isOwn());
  // The room can be visited if the poster shows his name, has an id, and is not the player
  // himself. Allowing it for a hidden name would give the poster away.
  view_->btnGoRoom->setEnabled(!photo_->hideName && !photo_->userId.isEmpty() &&
                               photo_->userId != UserData::viewer()->id);
  view_->failure->setVisible(false);
  // A picture that fails or takes too long goes the same way as one that arrives, but as null,
  // which brings up the failure notice.
  photo_->loadPicture().within(20).then(this, &ContestDetailScene::showPicture,
                                        [this] { showPicture(nullptr); });

  view_->btnFavo->sigTouch.add(this, &ContestDetailScene::like);
  view_->btnDelete->sigTouch.add(this, &ContestDetailScene::askToDelete);
  view_->btnShare->sigTouch.add(
      this, [this] { RoomContestHelper::pushShareScene(photo_, picture_, isOwn()); });
  view_->btnGoRoom->sigTouch.add(this, &ContestDetailScene::visitRoom);
  view_->btnWatchItems->sigTouch.add(this, &ContestDetailScene::showItems);
  for (TmButton* button : {view_->closeBtn.get(), view_->btnReturn.get()}) {
    button->sigTouch.add(this, [] { Director::popScene(); });
  }
}

void ContestDetailScene::showRank() {
  int rank = photo_->rankAll;
  if (options_.period != Period::All) {
    bool isDay = options_.period == Period::Hours24;
    rank = isDay ? photo_->rank24 : photo_->rank72;
    view_->labelRank->setText(isDay ? "24時間のいいね数 順位" : "72時間のいいね数 順位");
    view_->labelRank->setSize(19);
    view_->labelFavo->setText(isDay ? "過去24時間のいいね" : "過去72時間のいいね");
  }
  // Two values are not ranks: 0 means unranked and -1 means that counting is still going on. A
  // rank of 12 is shown as 12位.
  view_->tfRank->setText(rank == 0 ? "圏外" : rank == -1 ? "集計中" : QString::number(rank) + "位");
}

void ContestDetailScene::showLikes() {
  view_->tfNum->setText(QString::number(likesOf(*photo_, options_.period)));
  // At most one of the two buttons is visible. On the player's own photo, or in a contest that has
  // ended, both are hidden.
  bool canBeLiked = !options_.past && !isOwn();
  view_->btnFavo->setVisible(canBeLiked && !photo_->liked);
  view_->btnAlreadyFavo->setVisible(canBeLiked && photo_->liked);
}

void ContestDetailScene::showPicture(const Ref<Pixels>& picture) {
  picture_ = picture;
  // The loading sign leaves the view for good, so this method is meant to run once per scene.
  view_->loading->removeFromParent();
  view_->failure->setVisible(!picture);
  if (!picture) return;
  auto button = make<PhotoTouchButton>(picture, PhotoTouchButton::LARGE);
  button->setName("photo");
  button->sigTouch.add(this, [this] { Director::pushScene(make<PreviewPhotoScene>(picture_)); });
  view_->photoPlace->addChild(button);
}

void ContestDetailScene::like() {
  // The record is changed after the request succeeds, so a failed one leaves the count and the
  // button as they were. On success a total of 41 becomes 42, and showLikes swaps the button for
  // the mark.
  HandleFutureUtil::syncNormal($roomContest().likePhotos({photo_})).then(this, [this] {
    ++photo_->like;
    photo_->liked = true;
    showLikes();
  });
}

void ContestDetailScene::askToDelete() {
  TamveloDialog::showQuestionDialog("確認", "この投稿を削除しますか？")
      .then(this, [this](bool yes) {
        if (!yes) return;
        HandleFutureUtil::syncNormal($roomContest().deletePhoto(photo_)).then(this, [] {
          Toast::show("投稿を削除しました", 2);
          // Pops this page and the list beneath it, which still holds the deleted photo. The
          // minimum keeps the number within the stack: with a count of 1, one scene is popped.
          Director::popScene(std::min(Director::numStackScenes(), 2));
        });
      });
}

void ContestDetailScene::visitRoom() {
  // Shared by two cases: the request fails, or it succeeds but brings a null user.
  auto failed = [] { Toast::show("データ取得に失敗しました", 2); };
  HandleFutureUtil::syncNoTimeout(UserDataCache::loadUser(photo_->userId), true, false)
      .then(
          this,
          [failed](const Ref<UserData>& poster) {
            poster ? TransitSceneUtil::transitOtherUserRoomScene(poster) : failed();
          },
          failed);
}

void ContestDetailScene::showItems() {
  Director::pushScene(make<CommonShowItemScene>(
      placedItemsOf(*photo_),
      RoomContestHelper::getUserName(*photo_) + "の投稿で使われているアイテム"));
}
