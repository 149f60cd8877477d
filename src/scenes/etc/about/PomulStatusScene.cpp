/*
 * Writes the player's values into a drawing and offers a way to the account settings on the web.
 * The values are written once, in initialize(). After a visit to the settings,
 * onReturnFromBrowser() reloads the profile picture alone, so the texts stay as they were first
 * written.
 */
#include "scenes/etc/about/PomulStatusScene.h"

#include "model/player/PersonalityInfo.h"
#include "model/player/UserData.h"
#include "platform/art/View.h"
#include "platform/stage/Stage.h"
#include "platform/time/Clock.h"
#include "quorbi/Quorbi.h"
#include "quorbi/QuorbiWebUrl.h"
#include "scenes/etc/Mascot.h"
#include "scenes/etc/account/OwnProfileImage.h"
#include "util/waiting/HandleFutureUtil.h"
#include "zel/core/Director.h"
#include "zel/display/text/FTETextFieldBuilder.h"
#include "zel/ui/component/TmButton.h"

namespace {

struct PomulStatusSceneView : ViewOf<PomulStatusSceneView> {
  static constexpr auto File = "etc/status.svg";
  Part<Container> pomul{this, "pomul"};
  Part<TmButton> closeBtn{this, "closeBtn"}, btnTransitQuorbiConfig{this, "btnTransitQuorbiConfig"};
  Part<Text> tfTitle{this, "tfTitle"};
  Part<Text> tfLevel{this, "tfLevel"}, tfHappy{this, "tfHappy"};
  Part<Text> tfShopLevel{this, "tfShopLevel"}, tfNeedItems{this, "tfNeedItems"};
  Part<Text> tfFriendNum{this, "tfFriendNum"}, tfNadePower{this, "tfNadePower"};
  Part<Text> tfNadeBonusAmount{this, "tfNadeBonusAmount"}, tfNadeBousRate{this, "tfNadeBousRate"};

  // Meant to be called once for a view: the name and the personality have no text part here, so
  // new fields are added for them at fixed places, and a second call would lay more on top.
  void show(const UserData& player) {
    auto outOf = [](qint64 part, qint64 whole) { return QString("%1 / %2").arg(part).arg(whole); };
    auto write = [this](const QString& text, double x, double y, double width) {
      FTETextFieldBuilder::build(text)
          .width(width)
          .size(28)
          .autoSize()
          .color(0x534128)
          .pos(x, y)
          .addTo(this);
    };
    // Without a name the title stays as it is in the drawing.
    if (!player.pomulName.isEmpty()) tfTitle->setText(player.pomulName + "の状態");
    write(player.pomulName, 218, 135, 250);
    if (auto personality = player.personalityInfo()) write(personality->nameJp, 576, 138, 236);
    tfLevel->setText(QString::number(player.level));
    tfHappy->setText(outOf(player.exp, 100));
    tfShopLevel->setText(QString::number(player.shopLevel));
    // Counts from the start of the current shop level. If that level needed 30 items, the next
    // needs 50 and the player has 42, it shows "12 / 20". At the highest level the next one isn't
    // asked for.
    tfNeedItems->setText(
        player.isMaxShopLevel()
            ? "-"
            : outOf(player.collectedItems - player.currentShopLvNeedItems(),
                    player.nextShopLvNeedItems() - player.currentShopLvNeedItems()));
    tfFriendNum->setText(outOf(std::ssize(player.friendIds), player.maxFriendNum));
    tfNadePower->setText(outOf(player.strokePower, player.maxStrokePower));
    tfNadeBonusAmount->setText(QString::number(player.strokeBonusTolmi) + "T");
    tfNadeBousRate->setText(QString::number(player.strokeBonusRate) + "%");
  }
};

}  // namespace

PomulStatusScene::PomulStatusScene() = default;
PomulStatusScene::~PomulStatusScene() = default;

void PomulStatusScene::initialize() {
  auto view = addChild(make<PomulStatusSceneView>());
  // The player's record must exist before this scene opens, as it is dereferenced here.
  view->show(*UserData::viewer());
  Mascot::standAt(*view->pomul);
  profileImage_ = addChild(make<OwnProfileImage>(this));
  profileImage_->setPosition(70, 465);
  view->closeBtn->sigTouch.addOnce(this, [] { Director::popScene(); });
  view->btnTransitQuorbiConfig->sigTouch.add(this, &PomulStatusScene::openAccountSettings);
}

void PomulStatusScene::openAccountSettings() {
  // Listening starts before the browser is asked for, so the return can't be missed. It is good
  // for one return, and each touch of the button sets it up anew.
  Stage::get().sigReturn.addOnce(this, &PomulStatusScene::onReturnFromBrowser);
  HandleFutureUtil::syncNormal(
      Quorbi::current()->navigateToUrlWithLogin(QuorbiWebUrl::CONFIG() + "?menu=0"));
}

void PomulStatusScene::onReturnFromBrowser() {
  // The reload follows shortly after the signal, not within it. profileImage_ is set by then,
  // since initialize() makes it before it connects the button that leads here.
  Clock::after(this, 0.1, [this] { profileImage_->reload(); });
}
