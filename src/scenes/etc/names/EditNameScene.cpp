/*
 * Renames the player or his creature in a fixed order: the checked name goes to the server, then a
 * message confirms it, and closing that message closes the page.
 */
#include "scenes/etc/names/EditNameScene.h"

#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "scenes/common/StageTextField.h"
#include "scenes/etc/Mascot.h"
#include "ui/dialog/TamveloDialog.h"
#include "util/waiting/HandleFutureUtil.h"
#include "zel/core/Director.h"
#include "zel/ui/component/TmButton.h"

namespace {

struct EditNameSceneView : ViewOf<EditNameSceneView> {
  static constexpr auto File = "etc/edit_name.svg";
  Part<Text> tfTitle{this, "tfTitle"};
  Part<Container> pomul{this, "pomul"};
  Part<TmButton> btnSearch{this, "btnSearch"}, closeBtn{this, "closeBtn"};
};

}  // namespace

void EditNameScene::initialize() {
  auto view = addChild(make<EditNameSceneView>());
  view->tfTitle->setText(isPomul() ? "ぽむるてきろの名前変更" : "ユーザーの名前変更");
  Mascot::standAt(*view->pomul);
  addNameBox(*view->btnSearch);
  // Going back this way sends nothing.
  view->closeBtn->sigTouch.addOnce(this, [] { Director::popScene(); });
}

void EditNameScene::updateName(const QString& name) {
  // This runs on success alone. After a failure the page stays open with the typed name still in
  // its box, and the button can be tapped again.
  HandleFutureUtil::syncNormal(send(whose, name)).then(this, [=, this] {
    TamveloDialog::showAlert("変更完了", subject(whose) + "を" + name + "に変更しました")
        .then(this, [] { Director::popScene(); });
  });
}
