/*
 * The player's message and an optional picture go out by one of three routes: the device's own
 * sheet, Facebook or mixi. Each route starts with `checkMessage` and stops if the text is refused.
 * The mixi route may first have to link the account, and then `imgShare` decides whether the post
 * goes straight to mixi or through the comic service, whose answer can carry a bonus.
 */
#include "scenes/etc/share/ShareScene.h"

#include "helper/system/ShareUtil.h"
#include "model/player/ChangeValues.h"
#include "platform/art/View.h"
#include "platform/base/App.h"
#include "platform/display/Bitmap.h"
#include "platform/display/Pixels.h"
#include "quorbi/model/Errors.h"
#include "quorbi/rpc/MixiRpc.h"
#include "scenes/common/StageTextField.h"
#include "scenes/etc/Mascot.h"
#include "scenes/etc/account/Account.h"
#include "service/FourkomaService.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/toast/Toast.h"
#include "ui/window/BonusWindow.h"
#include "util/DisplayErrorUtil.h"
#include "util/InputTextValidator.h"
#include "util/waiting/HandleFutureUtil.h"
#include "zel/core/Director.h"
#include "zel/ui/component/TmButton.h"
#include "zel/util/OsUtil.h"

namespace {

struct ShareSceneView : ViewOf<ShareSceneView> {
  static constexpr auto File = "etc/share.svg";
  Part<Container> textContainer{this, "textContainer"}, pomul{this, "pomul"};
  Part<TmButton> closeBtn{this, "closeBtn"}, btnMixi{this, "btnMixi"};
  Part<TmButton> btnNativeShare{this, "btnNativeShare"}, btnFacebook{this, "btnFacebook"};

  /// Those that the device has, without gaps between them.
  void arrangeButtons() {
    btnNativeShare->setVisible(ShareUtil::isSupported());
    btnFacebook->setVisible(OsUtil::isIos() && ShareUtil::isNetworkSupported("facebook"));
    // The step is read from the layout before a button moves. If the three stand at 100, 180 and
    // 260 and the first is hidden, mixi moves to 100 and Facebook to 180, because a hidden button
    // doesn't advance `y`.
    double step = btnMixi->y() - btnNativeShare->y(), y = btnNativeShare->y();
    for (TmButton* button : {btnNativeShare.get(), btnMixi.get(), btnFacebook.get()}) {
      button->setY(y);
      if (button->visible()) y += step;
    }
  }
};

void tellShared() {
  Toast::show("シェアが完了しました", 2);
}

}  // namespace

ShareScene::ShareScene() = default;
ShareScene::~ShareScene() = default;

void ShareScene::initialize() {
  auto view = make<ShareSceneView>();
  view->arrangeButtons();
  // Index 0 puts the view beneath whatever the scene already holds, such as a preview from an
  // earlier `attachImage`.
  addChildAt(view, 0);
  Mascot::standAt(*view->pomul);
  StageTextField::Look look{.fontSize = 24,
                            .blankMessage = "メッセージを入力してください",
                            .width = 790,
                            .height = 200,
                            .multiline = true};
  stfMessage_ = make<StageTextField>(data["message"] ? data["message"].toText() : "", LIMIT, look);
  stfMessage_->setName("stfMessage");
  stfMessage_->setPosition(34, 116);
  view->textContainer->addChild(stfMessage_);
  if (Value picture = data["bitmap_data"]) attachImage(picture.toObject<Pixels>());

  view->closeBtn->sigTouch.addOnce(this, [] { Director::popScene(); });
  view->btnNativeShare->sigTouch.add(this, &ShareScene::shareBySheet);
  view->btnMixi->sigTouch.add(this, &ShareScene::shareToMixi);
  view->btnFacebook->sigTouch.add(this, &ShareScene::shareToFacebook);
}

void ShareScene::attachImage(const Ref<Pixels>& picture) {
  // A second picture replaces the first, so there is one preview at most.
  if (previewImage_) previewImage_->removeFromParent();
  bitmapData_ = picture;
  // The longer side becomes 104, and the 1 prevents a division by zero for an empty picture. One
  // of 310 by 1110 is scaled by about 0.094 to 29 by 104. Its lower right corner is then set at
  // (815, 310), whatever its shape.
  double scale = 104. / std::max({picture->width(), picture->height(), 1});
  previewImage_ = addChild(make<Bitmap>(picture));
  previewImage_->setName("previewImage");
  previewImage_->setScale(scale);
  previewImage_->setPosition(815 - scale * picture->width(), 310 - scale * picture->height());
}

bool ShareScene::checkMessage() const {
  return InputTextValidator::check(stfMessage_->text(), LIMIT);
}

void ShareScene::shareBySheet() {
  // The empty handler drops errors, so a share that fails here passes without a word.
  if (checkMessage()) ShareUtil::share(stfMessage_->text(), bitmapData_).onError(this, [] {});
}

void ShareScene::shareToFacebook() {
  // A true result from `sharePost` ends the matter; a false one leads to the alert below.
  if (!checkMessage() || ShareUtil::sharePost({{}, bitmapData_, {}}, "facebook")) return;
  TamveloDialog::showAlert("", "お使いの機種はFacebookでのシェアに対応しておりません。");
}

void ShareScene::shareToMixi() {
  if (!checkMessage()) return;
  if (Account::person()->mixiLogin()) return postToMixi();
  // Linking the account can outlast the scene. Its result is therefore handled under `app()`, and
  // the scene is held weakly so that it isn't kept alive or used after it has gone.
  auto connect = [self = WeakRef(this)] {
    HandleFutureUtil::syncNoTimeout(Quorbi::current()->connectMixi())
        .then(
            app(),
            [self] {
              // `keepsPlayer` stands first so that it runs even when the scene has gone; with the
              // operands swapped it would be skipped then. It also handles the failure of the
              // link.
              if (Account::keepsPlayer() && self) self.get()->postToMixi();
            },
            &Account::keepsPlayer);
  };
  TamveloDialog::showAlert("確認", "シェアするために、アプリとmixiの連携をします。")
      .then(this, connect);
}

void ShareScene::postToMixi() {
  const QString& message = stfMessage_->text();
  QString imageUrl;
  // The picture travels inside the address itself as a PNG in base64. Without a picture the
  // address stays empty.
  if (bitmapData_) imageUrl = "data:image/png;base64," + bitmapData_->toPng().toBase64();

  auto onError = [](const Error& error) {
    // The message counts as shared even if today's bonus was already paid, so this error is
    // reported as a success.
    if (error.code == Errors::ALREADY_GOT_SHARE_BONUS) return tellShared();
    DisplayErrorUtil::show(error);
  };
  // A missing entry differs from true as well, so posting directly is the default.
  if (data["imgShare"] != Value(true)) {
    auto post = Quorbi::current()->mixi->postMixiVoice(message, imageUrl);
    HandleFutureUtil::syncNoTimeout(post, true, false).then(this, [] { tellShared(); }, onError);
    return;
  }
  auto onShared = [this](const Ref<ChangeValues>& changes) {
    // The service may answer without changes, or with ones that leave `kmoney` alone; then there
    // is no bonus to show, just the notice.
    if (!changes || !changes->kmoney.isChanged()) return tellShared();
    BonusWindow::show(Ref(this), changes->kmoney.add);
  };
  HandleFutureUtil::syncNoTimeout($fourkoma().shareMixi(message, imageUrl), true, false)
      .then(this, onShared, onError);
}
