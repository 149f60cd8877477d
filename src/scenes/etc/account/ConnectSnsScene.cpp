/*
 * Draws the account page from two sources, the player's record and the platform's person, and
 * draws it again when a pushed page reports a change or a logout is tried. The view settles its
 * rows once in setUp, by what the device offers, while show fills in the texts and may run again
 * and again. Logging out goes in steps: fetch the person anew, make sure that he is still this
 * player, check that he may log out, and only then disconnect and restart.
 */
#include "scenes/etc/account/ConnectSnsScene.h"

#include "helper/system/ReinitializeHelper.h"
#include "model/player/UserData.h"
#include "platform/base/App.h"
#include "scenes/etc/account/AddSnsScene.h"
#include "scenes/etc/account/DisconnectSnsScene.h"
#include "scenes/etc/account/OwnProfileImage.h"
#include "ui/dialog/TamveloDialog.h"
#include "util/TransitSceneUtil.h"
#include "util/WebViewUtil.h"
#include "util/waiting/HandleFutureUtil.h"
#include "zel/core/Director.h"
#include "zel/display/text/FTETextFieldBuilder.h"

class ConnectSnsSceneView : public ViewOf<ConnectSnsSceneView> {
 public:
  static constexpr auto File = "etc/account/settings.svg";
  Part<TmButton> closeBtn{this, "closeBtn"}, btnCopy{this, "btnCopy"}, btnLogout{this, "btnLogout"};
  Part<TmButton> btnTransitQuorbiProfile{this, "btnTransitQuorbiProfile"};
  Part<TmButton> btnTransitQuorbiConfig{this, "btnTransitQuorbiConfig"};
  Part<TmButton> btnConnectSns{this, "btnConnectSns"}, btnDisconnectSns{this, "btnDisconnectSns"};

  void show(const UserData& player, const Person& person) {
    // A link without a name still counts: it reads as linked, and only a missing link reads as not
    // linked.
    auto linkOf = [](bool isLinked, const QString& name) -> QString {
      return !isLinked ? "連携していません" : name.isEmpty() ? "連携中です" : name;
    };
    tfUserId->setText(player.id);
    // The button follows the end of the id, which differs in length: an id at 200 that is 150 wide
    // puts it at 363. The touch area is refreshed after the move.
    btnCopy->setX(tfUserId->x() + tfUserId->textWidth() + 13);
    btnCopy->refreshTouchArea();
    tfQuorbiId->setText(person.id);
    ftfUserName->setText(player.userName);
    ftfTwitter->setText(linkOf(person.twitterLogin(), person.twitterName));
    ftfMixi->setText(linkOf(person.mixiLogin(), person.mixiName));
    ftfApple->setText(person.appleLogin() ? "サインインしています" : "サインインしていません");
    ftfMail->setText(person.emailLogin() ? person.email : "登録されていません");
    btnLogout->setVisible(person.enableClientLogout);
  }

 protected:
  void setUp() override {
    ViewOf::setUp();
    // The user name is placed on the page itself, the others inside their rows, so x and y mean
    // different things here.
    ftfUserName = write(*this, 306, 196, 504);
    ftfTwitter = write(*labelTwitter, 225, 0, 550);
    ftfMixi = write(*labelMixi, 225, 0, 550);
    ftfApple = write(*labelApple, 225, 0, 550);
    ftfMail = write(*labelMail, 225, 0, 550);

    // The order of these two blocks matters. A phone that offers only mail also lacks Apple's
    // sign-in, so it passes through both: mail first takes Apple's row, then Twitter's.
    if (Account::lacksAppleSignIn()) {
      labelApple->setVisible(false);
      labelMail->setY(labelApple->y());
    }
    if (Account::offersOnlyMail()) {
      labelTwitter->setVisible(false);
      labelMixi->setVisible(false);
      labelMail->setY(labelTwitter->y());
      btnConnectSns->setVisible(false);
      btnDisconnectSns->setY(btnDisconnectSns->y() + 30);
    }
  }

 private:
  static Ref<FTETextField> write(Container& into, double x, double y, double width) {
    return FTETextFieldBuilder::build("")
        .width(width)
        .size(26)
        .autoSize()
        .color(0x534128)
        .pos(x, y)
        .addTo(&into);
  }

  Part<Text> tfUserId{this, "tfUserId"}, tfQuorbiId{this, "tfQuorbiId"};
  // Whole rows, which take their states along when they move.
  Part<Container> labelTwitter{this, "labelTwitter"}, labelMixi{this, "labelMixi"};
  Part<Container> labelApple{this, "labelApple"}, labelMail{this, "labelMail"};
  Ref<FTETextField> ftfUserName, ftfTwitter, ftfMixi, ftfApple, ftfMail;
};

ConnectSnsScene::ConnectSnsScene() = default;
ConnectSnsScene::~ConnectSnsScene() = default;

template <class Page>
void ConnectSnsScene::changeMethodsOn() {
  // The listener is there before the page is pushed. One page reports after it has gone, the other
  // after each removal while it still lies on top, so the refresh must not count on this scene
  // being in front.
  auto page = make<Page>();
  page->sigComplete.add(this, &ConnectSnsScene::refreshSnsStatus);
  Director::pushScene(page);
}

void ConnectSnsScene::initialize() {
  view_ = addChild(make<ConnectSnsSceneView>());
  refreshSnsStatus();
  auto profileImage = addChild(make<OwnProfileImage>(this));
  profileImage->setPosition(48, 158);

  view_->closeBtn->sigTouch.addOnce(this, [] { Director::popScene(); });
  view_->btnCopy->sigTouch.add(this, [] { Account::copyUserId(); });
  view_->btnTransitQuorbiProfile->sigTouch.add(this, [] {
    WebViewUtil::openOutside(Quorbi::current()->getProfileUrl(Account::person()->id));
  });
  view_->btnTransitQuorbiConfig->sigTouch.add(this, [=, this] {
    // Waits for this scene to be in front again, since the image drops a picture that arrives
    // earlier. It is added for one time only, so other returns don't load anew.
    sigSceneActive.addOnce(profileImage.get(), &OwnProfileImage::reload);
    TransitSceneUtil::pushSelectProfileImageScene();
  });
  view_->btnConnectSns->sigTouch.add(this, [this] { changeMethodsOn<AddSnsScene>(); });
  view_->btnDisconnectSns->sigTouch.add(this, [this] { changeMethodsOn<DisconnectSnsScene>(); });
  view_->btnLogout->sigTouch.add(this, &ConnectSnsScene::onLogout);
}

void ConnectSnsScene::refreshSnsStatus() {
  // The ids too: a way that belonged to another account has signed him in to that one.
  view_->show(*UserData::viewer(), *Account::person());
}

/// The last way back to him may be gone: removed on another device, or by a call that seemed to
/// fail.
void ConnectSnsScene::onLogout() {
  HandleFutureUtil::syncNormal(Quorbi::current()->connect(/*forceRefresh=*/true))
      .then(this, [this] {
        // On false the game is already starting anew, so neither the page nor the logout may go
        // on.
        if (!Account::keepsPlayer()) return;
        refreshSnsStatus();
        if (!Account::person()->enableClientLogout) {
          TamveloDialog::showAlert("", "連携が解除されているため、ログアウトできません。");
          return;
        }
        // He is logged out before the message opens. The restart hangs on the app and not on this
        // scene, so it still comes if the scene has gone by then.
        Quorbi::current()->disconnect();
        TamveloDialog::showAlert("", "ログアウトしました。アプリを再起動します。").then(app(), [] {
          ReinitializeHelper::restart();
        });
      });
}
