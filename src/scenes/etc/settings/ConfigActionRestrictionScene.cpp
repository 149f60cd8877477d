/*
 * The viewer's restrictions are copied when the scene opens, and both edit buttons work on that
 * copy. A touch on one opens a number editor, whose result goes back into the copy and the text
 * field beside it. The copy is sent to the service when the player decides; closing the scene
 * drops it.
 */
#include "scenes/etc/settings/ConfigActionRestrictionScene.h"

#include "model/Master.h"
#include "model/Versions.h"
#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "service/UserDataService.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/editor/EditNumComponent.h"
#include "util/waiting/HandleFutureUtil.h"
#include "zel/core/Director.h"
#include "zel/ui/component/TmButton.h"

namespace {

struct ConfigActionRestrictionSceneView : ViewOf<ConfigActionRestrictionSceneView> {
  static constexpr auto File = "etc/action_restriction.svg";
  Part<TmButton> btnKettei{this, "btnKettei"}, closeBtn{this, "closeBtn"};
  Part<TmButton> btnPresentEdit{this, "btnPresentEdit"};
  Part<TmButton> btnFriendRequestEdit{this, "btnFriendRequestEdit"};
  Part<Text> tfPresentLevel{this, "tfPresentLevel"};
  Part<Text> tfFriendRequestLevel{this, "tfFriendRequestLevel"};
};

}  // namespace

void ConfigActionRestrictionScene::initialize() {
  actionRestriction_ = UserData::viewer()->actionRestriction;
  auto view = addChild(make<ConfigActionRestrictionSceneView>());
  // `level` must refer to a member of the scene, because the touch handler keeps the reference
  // long after this method has returned. A local number passed here would be gone by the first
  // touch.
  auto offer = [this](int& level, const Ref<Text>& field, TmButton& button, const QString& title) {
    field->setText(QString::number(level));
    button.sigTouch.add(this, [=, this, &level] { edit(level, field, title); });
  };
  offer(actionRestriction_.presentMinLevel, view->tfPresentLevel, *view->btnPresentEdit,
        "プレゼント受付の最低レベル");
  offer(actionRestriction_.friendRequestMinLevel, view->tfFriendRequestLevel,
        *view->btnFriendRequestEdit, "ぽむる友申請 受付の最低レベル");
  view->btnKettei->sigTouch.add(this, &ConfigActionRestrictionScene::decide);
  view->closeBtn->sigTouch.addOnce(this, [] { Director::popScene(); });
}

void ConfigActionRestrictionScene::edit(int& level, const Ref<Text>& field, const QString& title) {
  auto editor = make<EditNumComponent>();
  editor->initialize(level, 1, static_cast<int>(Master::versions()->maxLevel), title, "");
  // The editor is captured as a bare pointer, since a `Ref` to it inside its own signal would keep
  // it alive for ever.
  editor->sigComplete.add(this, [&level, field, editor = editor.get()](int chosen) {
    level = chosen;
    field->setText(QString::number(chosen));
    editor->removeFromParent();
  });
  addChild(editor);
}

void ConfigActionRestrictionScene::decide() {
  // The steps run in order: update, then alert, then the return to the scene before.
  HandleFutureUtil::syncNormal($userData().updateActionRestriction(actionRestriction_), 30)
      .chain(this, [] { return TamveloDialog::showAlert("", "設定を反映しました。"); })
      .then(this, [] { Director::popScene(); });
}
