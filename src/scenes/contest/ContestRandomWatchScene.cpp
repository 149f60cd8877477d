/*
 * Leads the player through a set of photos one by one, collects the likes, and sends them together
 * at the end. For each photo awaitPhoto locks the buttons and waits for the picture, showPhoto
 * reveals it, and answer moves index_ on. After the last photo sendLikes replaces the scene with
 * the summary. Until then the likes exist in liked_ alone.
 */
#include "scenes/contest/ContestRandomWatchScene.h"

#include "helper/item/ChangeValuesHelpler.h"
#include "platform/art/View.h"
#include "platform/stage/Stage.h"
#include "platform/text/Text.h"
#include "scenes/contest/CompleteAppraiseScene.h"
#include "scenes/contest/PhotoTouchButton.h"
#include "scenes/contest/PreviewPhotoScene.h"
#include "scenes/contest/RoomContestHelper.h"
#include "scenes/contest/SerialLoadLoaders.h"
#include "scenes/contest/ShowContestBonusExplainTask.h"
#include "ui/dialog/TamveloDialog.h"
#include "util/TransitSceneUtil.h"
#include "util/waiting/HandleFutureUtil.h"
#include "zel/core/Director.h"
#include "zel/ui/component/TmButton.h"

class ContestRandomWatchSceneView : public ViewOf<ContestRandomWatchSceneView> {
 public:
  static constexpr auto File = "contest/appraise.svg";

  Part<Text> tfTheme{this, "tfTheme"}, tfTitle{this, "tfTitle"}, tfPoster{this, "tfPoster"},
      tfPage{this, "tfPage"};
  Part<Container> photoPlace{this, "photoPlace"};
  Part<Node> loading{this, "loading"}, failure{this, "failure"}, iconFriend{this, "iconFriend"};
  Part<TmButton> closeBtn{this, "closeBtn"}, btnFavo{this, "btnFavo"}, btnSkip{this, "btnSkip"};
};

ContestRandomWatchScene::ContestRandomWatchScene(RoomContestService::Photos photos, QString theme)
    : photos_(std::move(photos)), theme_(std::move(theme)) {
  // Cuts the set to GOAL before the loaders and the page count are made from it. At least one
  // photo is needed, as photos_[index_] is read without a check.
  if (photos_.size() > GOAL) photos_.resize(GOAL);
}

ContestRandomWatchScene::~ContestRandomWatchScene() = default;

void ContestRandomWatchScene::initialize() {
  view_ = addChild(make<ContestRandomWatchSceneView>());
  view_->tfTheme->setText("テーマ: " + theme_);
  view_->btnFavo->sigTouch.add(this, [this] { answer(true); });
  view_->btnSkip->sigTouch.add(this, [this] { answer(false); });
  view_->closeBtn->sigTouch.add(this, &ContestRandomWatchScene::askToStop);
  // The loaders have to exist before awaitPhoto, which asks them for the first picture.
  loaders_ = make<SerialLoadLoaders>(photos_);
  keep(loaders_);
  awaitPhoto();
  // Once is enough: coming back from a preview must not start the loading or the explanation
  // again.
  sigSceneActive.addOnce(this, &ContestRandomWatchScene::begin);
}

void ContestRandomWatchScene::begin() {
  loaders_->startLoad();
  if (RoomContestHelper::isNeedBonusExplain()) {
    make<ShowContestBonusExplainTask>(Ref(this))->start();
  }
}

void ContestRandomWatchScene::awaitPhoto() {
  view_->tfPage->setText(QString("%1 / %2").arg(index_ + 1).arg(photos_.size()));
  view_->tfTitle->setText({});
  view_->tfPoster->setText({});
  view_->photoPlace->removeAllChildren();
  view_->iconFriend->setVisible(false);
  view_->failure->setVisible(false);
  view_->loading->setVisible(true);
  // With both buttons off, index_ cannot move while a picture is awaited, so showPhoto finds the
  // photo that the picture belongs to.
  view_->btnFavo->setEnabled(false);
  view_->btnSkip->setEnabled(false);
  loaders_->getPicture(index_).then(
      this, [this](const Ref<Pixels>& picture) { showPhoto(picture); },
      [this] { showPhoto(nullptr); });
}

void ContestRandomWatchScene::showPhoto(const Ref<Pixels>& picture) {
  const RoomPhoto& photo = *photos_[index_];
  view_->loading->setVisible(false);
  view_->failure->setVisible(!picture);
  // The second tap of a quick finger is still about the photo before.
  delay(this, Stage::TimeToSee, [this, isThere = bool(picture)] {
    // A photo that could not be loaded cannot be liked, but it can be skipped, so one failure does
    // not block the rest.
    view_->btnFavo->setEnabled(isThere);
    view_->btnSkip->setEnabled(true);
  });
  view_->tfTitle->setText(RoomContestHelper::titleLine(photo));

  Text& poster = *view_->tfPoster;
  poster.setText("投稿者:" + RoomContestHelper::getUserName(photo));
  view_->iconFriend->setVisible(!photo.hideName && UserData::viewer()->isFriend(photo.userId));
  // Places the icon left of a text that ends at the right edge of its field, so the text must be
  // set first. With x 100, width 400 and a text 150 wide, it goes to 100 + 400 - 150 - 42 = 308.
  view_->iconFriend->setX(poster.x() + poster.style().width - poster.textWidth() - 42);

  if (!picture) return;
  auto button = make<PhotoTouchButton>(picture, PhotoTouchButton::LARGE);
  button->setName("photo");
  button->sigTouch.add(this, [picture] { Director::pushScene(make<PreviewPhotoScene>(picture)); });
  view_->photoPlace->addChild(button);
}

void ContestRandomWatchScene::answer(bool likes) {
  // On the last photo the buttons stay in use, so that a failed sending can be repeated with
  // another tap. The flag keeps that tap from adding the photo twice; the first answer to it
  // counts.
  if (likes && !isAnswered_) liked_.push_back(photos_[index_]);
  if (index_ + 1 == std::ssize(photos_)) {
    isAnswered_ = true;
    return sendLikes();
  }
  // Releases the photo just answered and moves on in one step, so awaitPhoto already sees the next
  // index.
  loaders_->release(index_++);
  awaitPhoto();
}

void ContestRandomWatchScene::sendLikes() {
  // Checked at the end because the contest may run out during the appraisal. The likes are then
  // not sent, and the player is taken home.
  if (!RoomContestHelper::isInPeriod()) {
    TamveloDialog::showAlert("", RoomContestHelper::HAS_ENDED).then(this, [] {
      TransitSceneUtil::transitHome();
    });
    return;
  }
  HandleFutureUtil::syncNormal($roomContest().likePhotos(liked_, true), 30)
      .then(this, [this](const Ref<ChangeValues>& changes) {
        // Marks the records after the sending has succeeded, so that detail pages opened from the
        // summary show these photos as liked.
        for (const Ref<RoomPhoto>& photo : liked_) photo->liked = true;
        // Replaces this scene, so closing the summary leads back to whatever lay beneath the
        // appraisal. Without changes the bonus is null, and the summary shows its notice instead
        // of an item.
        Director::replaceSceneWithoutClearStack(make<CompleteAppraiseScene>(
            photos_, liked_, changes ? ChangeValuesHelpler::getItem(*changes) : nullptr));
      });
}

void ContestRandomWatchScene::askToStop() {
  TamveloDialog::showQuestionDialog("確認",
                                    "評価を中断しますか？\n(中断した場合、いいねは送信されません)")
      .then(this, [](bool yes) {
        if (yes) Director::popScene();
      });
}
