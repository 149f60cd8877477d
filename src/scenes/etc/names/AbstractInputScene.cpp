/*
 * Checks a typed name and hands it to updateName, which the derived page defines, only when
 * faultOf finds nothing. The static methods pick by Whose the wording, the field in the record and
 * the call to the server, so the pages needn't tell the two names apart themselves.
 */
#include "scenes/etc/names/AbstractInputScene.h"

#include "scenes/common/StageTextField.h"
#include "service/UserDataService.h"
#include "ui/dialog/TamveloDialog.h"
#include "util/InputTextValidator.h"
#include "zel/ui/component/TmButton.h"

AbstractInputScene::~AbstractInputScene() = default;

QString AbstractInputScene::faultOf(const QString& name) {
  // The slash is looked for first, so a name that also breaks another rule is told of the slash.
  if (name.contains('/')) return "「/」は名前に使えません。";
  return InputTextValidator::validate(name, limit, "名前");
}

Ref<StageTextField> AbstractInputScene::addNameBox(TmButton& btnSearch) {
  StageTextField::Look look{.fontSize = 28,
                            .blankMessage = isPomul() ? "ぽむるの名前" : "ユーザーの名前",
                            .width = 790,
                            .height = 65,
                            .marginHeight = 12};
  auto stfName = make<StageTextField>(nameInRecord(whose), limit, look);
  stfName->setName("stfName");
  stfName->setPosition(32, 170);
  // The text is read at the tap, so after a refusal he can change it and tap again.
  btnSearch.sigTouch.add(this, [=, this] { onSelect(stfName->text()); });
  return addChild(stfName);
}

void AbstractInputScene::onSelect(const QString& name) {
  QString fault = faultOf(name);
  if (fault.isEmpty()) return updateName(name);
  TamveloDialog::showAlert("エラー", fault);
}

QString AbstractInputScene::subject(Whose whose) {
  return whose == Whose::Pomul ? "ぽむるてきろの名前" : "ユーザー名";
}

// This is a reference into the viewer's record: writing to it renames the player there at once,
// without the server.
QString& AbstractInputScene::nameInRecord(Whose whose) {
  return whose == Whose::Pomul ? UserData::viewer()->pomulName : UserData::viewer()->userName;
}

Future<QString> AbstractInputScene::send(Whose whose, const QString& name) {
  return whose == Whose::Pomul ? $userData().updatePomulName(name)
                               : $userData().updateUserName(name);
}
