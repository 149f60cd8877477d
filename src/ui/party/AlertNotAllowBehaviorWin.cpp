#include "ui/party/AlertNotAllowBehaviorWin.h"

#include "helper/system/ReinitializeHelper.h"
#include "service/PartyService.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/window/ModalLayer.h"
#include "util/waiting/HandleFutureUtil.h"
#include "zel/core/Director.h"

Future<> AlertNotAllowBehaviorWin::showAlert(const QString& message,
                                             const Ref<Container>& container) {
  auto window = make<AlertNotAllowBehaviorWin>();
  window->tfCaption->setText(message);
  window->btnSkip->sigTouch.add(window.get(), &AlertNotAllowBehaviorWin::askToSkip);
  auto layer = ModalLayer::open(container ? container : Director::topLayerSprite(), window,
                                {.darkness = 0.8});
  window->answer_.wrap(layer->closeOn(*window->btnOk));
  return window->answer_.future();
}

void AlertNotAllowBehaviorWin::askToSkip() {
  TamveloDialog::showQuestionDialog(
      "確認",
      "スキップすると、もう2度とチュートリアルを行うことはできません。それでもスキップしますか？",
      "スキップする", "しない")
      .then(this, [this](bool yes) {
        if (yes) skip();
      });
}

void AlertNotAllowBehaviorWin::skip() {
  enableButtons(false);
  auto restart = [answer = answer_] {
    answer.completeError(Error(Error::Kind::Cancelled, "the tutorial was skipped"));
    TamveloDialog::showAlert("", "チュートリアルをスキップしました。アプリを再起動します。")
        .then(&$party(), [] { ReinitializeHelper::restart(); });
  };
  HandleFutureUtil::syncNoTimeout($party().skipTutorial(), true, false)
      .then(&$party(), restart)
      .onError(this, [this] {
        TamveloDialog::showAlert("", "チュートリアルのスキップに失敗しました").then(this, [this] {
          enableButtons(true);
        });
      });
}

void AlertNotAllowBehaviorWin::enableButtons(bool enabled) {
  btnOk->setEnabled(enabled);
  btnSkip->setEnabled(enabled);
}
