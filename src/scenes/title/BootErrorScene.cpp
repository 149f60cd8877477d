/*
 * Builds one text from the error and the device's data when the scene is made, then shows it on
 * the view and hands it to the clipboard on request. Four buttons lead to the menu, a row of
 * hints, the copy and the restart. The text is not changed afterwards, so what the player sees and
 * what he copies agree. The restart is refused for the first seconds, measured by the scene's own
 * time.
 */
#include "scenes/title/BootErrorScene.h"

#include "async/Futures.h"
#include "helper/system/ReinitializeHelper.h"
#include "platform/art/View.h"
#include "platform/device/Device.h"
#include "platform/text/Text.h"
#include "quorbi/Quorbi.h"
#include "quorbi/model/QuorbiConfig.h"
#include "scenes/etc/EtcScene.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/toast/Toast.h"
#include "util/DisplayErrorUtil.h"
#include "util/FutureUtil.h"
#include "zel/core/Director.h"
#include "zel/display/UiColor.h"
#include "zel/display/text/FTETextFieldBuilder.h"
#include "zel/ui/component/TmButton.h"
#include "zel/util/DeviceUtil.h"
#include "zel/util/OsUtil.h"

namespace {

// restart() compares it with updateTime(), and the text of its dialog names the same ten seconds,
// so both have to change together.
constexpr double RestartAfter = 10;  // seconds in front
constexpr double PaperHeight = 276;

class BootErrorSceneView : public ViewOf<BootErrorSceneView> {
 public:
  static constexpr auto File = "title/error.svg";

  Part<TmButton> btnMenu{this, "btnMenu"}, btnHint{this, "btnHint"};
  Part<TmButton> btnCopy{this, "btnCopy"}, btnRestart{this, "btnRestart"};
  Part<Text> tfUserId{this, "tfUserId"};
};

// The start may have broken off before there was a configuration or a user, so each pointer is
// tested before the next is followed. Otherwise a fixed number takes the place of the id.
QString platformId() {
  const auto& quorbi = Quorbi::current();
  bool known = quorbi && quorbi->config() && quorbi->config()->user;
  return known ? quorbi->config()->user->id : "000000000";
}

QString describe(const std::optional<Error>& error) {
  if (!error) return "通信状態が悪いため、タイムアウトしました。";
  auto results = DisplayErrorUtil::resultsOf(*error);
  if (results.empty()) return DisplayErrorUtil::detail(*error);
  QString lines;
  for (const auto& result : results) {
    // One error can bundle the results of several loads, and those that went well are skipped.
    // Each detail ends its own line, so after two failures the part with ",os=" begins on the
    // third.
    if (result->isError()) lines += DisplayErrorUtil::detail(result->error()) + "\n";
  }
  return lines;
}

}  // namespace

BootErrorScene::BootErrorScene(std::optional<Error> error, int percent)
    : errorDetail_(describe(error) + ",os=" + OsUtil::osName() +
                   ",device=" + DeviceUtil::getName() + ",percent=" + QString::number(percent)) {}

void BootErrorScene::initialize() {
  auto view = addChild(make<BootErrorSceneView>());
  auto detail = FTETextFieldBuilder::build(errorDetail_)
                    .width(676)
                    .size(20)
                    .multiline()
                    .leading(6)
                    .color(UiColor::TEXT_BROWN)
                    .pos(135, 183)
                    .addTo(this);
  // Several failures take more lines than the paper has.
  while (detail->height() > PaperHeight && detail->size() > 8) detail->setSize(detail->size() - 1);
  view->tfUserId->setText(platformId());
  view->btnMenu->sigTouch.add(this, [] {
    // True on iOS, and elsewhere only when the configuration reports isOutOfReach(), the case in
    // which BootLoadingScene::fail points the player to this menu.
    bool mayBeginAnew = OsUtil::isIos() || Quorbi::current()->config()->isOutOfReach();
    Director::pushScene(make<EtcScene>(mayBeginAnew));
  });
  view->btnHint->sigTouch.add(this, &BootErrorScene::showHints);
  view->btnCopy->sigTouch.add(this, &BootErrorScene::copy);
  view->btnRestart->sigTouch.add(this, &BootErrorScene::restart);
}

void BootErrorScene::showHints() {
  static const std::vector<QString> Hints{
      "アプリが起動できない場合、通信状態が悪くないかどうかをご確認ください。",
      "通信ができる状態にも関わらず、起動できない場合は、アプリを一度終了して再起動してください。",
      "それでも起動ができない場合は、端末を再起動して頂いたうえ、アプリが起動できるかをお試しください。",
      "それらを行って頂いたうえで起動ができない場合は、お手数ですが「メニュー」→「お問合せ」よりお問合せください。その際には、エラー詳細をコピーして貼りつけて頂けると問題の特定が行いやすいです。"};
  FutureUtil::forEachLoop(
      Hints, [](const QString& hint, int) { return TamveloDialog::showAlert("", hint); });
}

void BootErrorScene::copy() {
  Device::setClipboard("くおるびID:" + platformId() + "\n\n" + errorDetail_);
  Toast::show("コピーしました", 1);
}

void BootErrorScene::restart() {
  // At 9.9 seconds the dialog comes, from 10 on the game restarts.
  if (updateTime() >= RestartAfter) return ReinitializeHelper::restart();
  TamveloDialog::showAlert(
      "",
      "エラー発生直後は、再スタートできません。再スタート可能になるまで10秒ほどお待ちください。");
}
