/*
 * Fills the four pages that follow the top scene, one running and one ended page for each kind of
 * player. Each takes its title and close button from addView and leads to a reward list through
 * CollabPage. CollabCollabAppScene alone changes while it is open: a successful registration runs
 * showRegistration again, which chooses buttons and text by the id that the viewer's data then
 * holds.
 */
#include "scenes/collab/CollabPlayerScenes.h"

#include "platform/art/View.h"
#include "platform/device/Device.h"
#include "scenes/common/StageTextField.h"
#include "service/UserDataService.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/toast/Toast.h"
#include "util/DisplayErrorUtil.h"
#include "util/DisplayStringUtil.h"
#include "util/WebViewUtil.h"
#include "util/waiting/HandleFutureUtil.h"
#include "zel/util/OsUtil.h"

// It stands outside the unnamed namespace because the header declares it for the member view_, and
// both must be the same type.
class CollabCollabAppSceneView : public ViewOf<CollabCollabAppSceneView> {
 public:
  static constexpr auto File = "collab/register.svg";

  Part<Text> tfAsk{this, "tfAsk"}, textExplain{this, "textExplain"};
  Part<Container> idPlace{this, "idPlace"};
  Part<TmButton> registerBtn{this, "registerBtn"}, updateButton{this, "updateButton"},
      missionBtn{this, "missionBtn"};
};

namespace {

struct CollabPomulAppSceneView : ViewOf<CollabPomulAppSceneView> {
  static constexpr auto File = "collab/own_id.svg";

  Part<Text> textId{this, "textId"};
  Part<TmButton> copyBtn{this, "copyBtn"}, missionBtn{this, "missionBtn"},
      downloadBtn{this, "downloadBtn"}, helpBtn{this, "helpBtn"};
};

struct CollabExpirePomulAppSceneView : ViewOf<CollabExpirePomulAppSceneView> {
  static constexpr auto File = "collab/own_ended.svg";

  Part<Text> textExplain{this, "textExplain"};
  Part<TmButton> missionBtn{this, "missionBtn"};
};

struct CollabExpireCollabAppSceneView : ViewOf<CollabExpireCollabAppSceneView> {
  static constexpr auto File = "collab/register_ended.svg";

  Part<Text> textId{this, "textId"}, tfNote{this, "tfNote"};
  Part<TmButton> missionBtn{this, "missionBtn"};
};

constexpr int PartnerIdLimit = 30;

}  // namespace

void CollabPomulAppScene::initialize() {
  auto view = addView<CollabPomulAppSceneView>();
  view->textId->setText(UserData::viewer()->id);
  view->copyBtn->sigTouch.add(this, [] {
    Device::setClipboard(UserData::viewer()->id);
    Toast::show("IDをコピーしました", 1);
  });
  // iOS gets the App Store address, and every other system the Play Store one.
  view->downloadBtn->sigTouch.add(this, [this] {
    WebViewUtil::openOutside(OsUtil::isIos() ? info_->appStoreUrl : info_->playStoreUrl);
  });
  view->helpBtn->sigTouch.add(this, [this] { showHelp(); });
  view->missionBtn->sigTouch.add(this, [this] { showOwnRewards(); });
}

void CollabExpirePomulAppScene::initialize() {
  auto view = addView<CollabExpirePomulAppSceneView>();
  // Once rewarded is set the text says that the rewards were sent; until then it names the planned
  // date from rewardSchedule.
  view->textExplain->setText(
      info_->rewarded
          ? "コラボ期間は終了致しました。\n報酬をメッセージにて送付済みです。"
          : "コラボ期間は終了致しました。\n現在計測中です。配布は" +
                DisplayStringUtil::date_MDY(info_->rewardSchedule) + "を予定しています。");
  view->missionBtn->sigTouch.add(this, [this] { showOwnRewards(); });
}

// Constructor and destructor are defined here, where the view's class is complete; the header
// knows only its name, which is not enough to release view_.
CollabCollabAppScene::CollabCollabAppScene(Ref<CollabInfo> info) : CollabPage(std::move(info)) {}

CollabCollabAppScene::~CollabCollabAppScene() = default;

// The view must be in view_ before showRegistration runs, as that works on the member. The text
// field starts with the registered id, or empty when there is none.
void CollabCollabAppScene::initialize() {
  view_ = addView<CollabCollabAppSceneView>();
  view_->tfAsk->setText(info_->gameName + "のIDを登録してください。");
  auto box = view_->idPlace->addChild(make<StageTextField>(
      registeredId(), PartnerIdLimit,
      StageTextField::Look{.blankMessage = "入力してください", .width = 540, .height = 56}, true));
  // Both buttons do the same, and only one of them is visible at a time. The closure holds the box
  // and reads its text at the touch, not now.
  for (TmButton* button : {view_->registerBtn.get(), view_->updateButton.get()}) {
    button->sigTouch.add(this, [this, box] { onUpdate(box->text()); });
  }
  view_->missionBtn->sigTouch.add(this, [this] { showOtherAppRewards(); });
  showRegistration();
}

// Reads the registered id anew on each call. After an update it is therefore right only if the
// viewer's data already has the new id when the request's future completes.
void CollabCollabAppScene::showRegistration() {
  bool isRegistered = !registeredId().isEmpty();
  view_->registerBtn->setVisible(!isRegistered);
  view_->updateButton->setVisible(isRegistered);
  // The QString around the choice is needed, since two plain string literals can't be joined with
  // a plus.
  view_->textExplain->setText(QString(isRegistered ? "IDは登録済みです。" : "IDを登録して、") +
                              "本アプリで条件を達成すると、\n" + info_->gameName +
                              "で報酬がもらえます。");
}

void CollabCollabAppScene::onUpdate(const QString& id) {
  // An empty id is turned away before any request, so a registration can't be removed by clearing
  // the field. The cast drops the alert's result, as this method returns nothing.
  if (id.isEmpty()) return void(TamveloDialog::showAlert("エラー", "IDが入力されていません"));
  // Taken before the request: afterwards an id is registered in either case, and a first
  // registration would be announced as an update. Both the success and the failure text depend on
  // it.
  bool hadOne = !registeredId().isEmpty();
  HandleFutureUtil::syncNoTimeout($userData().updateCollabUserId(info_, id), true, false)
      .then(
          this,
          [this, hadOne] {
            showRegistration();
            Toast::show(hadOne ? "IDを更新しました。" : "IDを登録しました。", 2);
          },
          [hadOne](const Error& error) {
            QString what = hadOne ? "IDの更新に失敗しました。" : "IDの登録に失敗しました。";
            TamveloDialog::showAlert("エラー", what + "\n" + DisplayErrorUtil::reason(error));
          });
}

void CollabExpireCollabAppScene::initialize() {
  auto view = addView<CollabExpireCollabAppSceneView>();
  // A player without an id gets a line that says so, in place of an empty value after the label.
  view->textId->setText(registeredId().isEmpty() ? "【IDは登録されていません】"
                                                 : "登録したID：" + registeredId());
  view->tfNote->setText("※ 報酬の配布状況は、" + info_->gameName + "のアプリをご確認ください。");
  view->missionBtn->sigTouch.add(this, [this] { showOtherAppRewards(); });
}
