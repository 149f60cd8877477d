/*
 * Shows a black screen, explains the error after half a second and restarts the game when the
 * alert has been answered.
 */
#include "scenes/common/ErrorScene.h"

#include "helper/system/ReinitializeHelper.h"
#include "platform/display/Shape.h"
#include "ui/dialog/TamveloDialog.h"
#include "util/DisplayErrorUtil.h"
#include "zel/core/Director.h"

void ErrorScene::initialize() {
  auto black = addChild(make<Shape>());
  black->fill(0).rect(0, 0, LayoutConst::SCREEN_WIDTH, LayoutConst::SCREEN_HEIGHT);
  Director::delayCall(this, 0.5, &ErrorScene::explain);
}

void ErrorScene::explain() {
  QString message = "動作が継続できないエラーが発生しました。アプリを再起動します。";
  // A server error adds its message in brackets; any other kind adds the error's own text.
  if (error_.kind == Error::Kind::Server) {
    message += "(" + DisplayErrorUtil::getErrorMessage(error_) + ")";
  } else {
    message += " " + DisplayErrorUtil::toString(error_);
  }
  TamveloDialog::showAlert("エラー", message).then(this, &ReinitializeHelper::restart);
}
