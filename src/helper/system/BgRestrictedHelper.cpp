/*
 * Decides whether the player should be told that Android restricts the game in the background, and
 * shows that help over a dark pane. The future that `showHelp` returns completes when the player
 * closes the view, while the checkbox is saved at each change.
 */
#include "helper/system/BgRestrictedHelper.h"

#include "helper/ad/AdmobHelper.h"
#include "model/ClientConfig.h"
#include "model/player/UserData.h"
#include "platform/art/View.h"
#include "platform/net/Servers.h"
#include "platform/text/Text.h"
#include "util/WebViewUtil.h"
#include "zel/display/TransparentTouchButton.h"
#include "zel/ui/component/TmButton.h"
#include "zel/ui/component/TmCheckBox.h"
#include "zel/util/OsUtil.h"

namespace {

class BgRestricHelpView : public ViewOf<BgRestricHelpView> {
 public:
  static constexpr auto File = "ui/background_data.svg";

  Part<TmButton> btnDetailHelp{this, "btnDetailHelp"}, btnClose{this, "btnClose"};
  Part<TmCheckBox> check{this, "check"};
  Part<Text> tfConfiigLabel{this, "tfConfiigLabel"};
};

}  // namespace

bool BgRestrictedHelper::isRestrected() {
  // On other systems the second question isn't asked.
  return OsUtil::isAndroid() && AdmobHelper::isBackgroundRestricted();
}

bool BgRestrictedHelper::needShowHelp() {
  const auto& player = UserData::viewer();
  // The player is dereferenced only under a restriction, and must be present then.
  return isRestrected() && player->level >= 5 &&
         player->notificationConfig.isEnableNotification() &&
         ClientConfig::instance().isAvailableBgRestrictHelp();
}

void BgRestrictedHelper::showDetailHelpWebPage(Container& container) {
  WebViewUtil::show(Servers::content() + "/tamvelo_info/detail/help_android_notification.html",
                    container);
}

Future<> BgRestrictedHelper::showHelp(Container& container, bool showCheckbox,
                                      Container* infoContainer) {
  Completer<> closed;
  // Added before the view, so that it lies beneath it.
  auto dark = container.addChild(TransparentTouchButton::createPane(0.7));
  auto view = container.addChild(make<BgRestricHelpView>());
  // The `Ref` keeps the container for the web page alive as long as the button can open it.
  view->btnDetailHelp->sigTouch.add(
      view.get(),
      [page = Ref(infoContainer ? infoContainer : &container)] { showDetailHelpWebPage(*page); });
  // The view is captured as a plain pointer, because a `Ref` held by its own button would keep it
  // alive. Touching once is enough, so the future is completed only once.
  view->btnClose->sigTouch.addOnce(view.get(), [=, view = view.get()] {
    dark->removeFromParent();
    view->removeFromParent();
    closed.complete();
  });
  view->check->setVisible(showCheckbox);
  view->tfConfiigLabel->setVisible(showCheckbox);
  auto& config = ClientConfig::instance();
  // Set before the listener is added, so that showing the stored state doesn't save it again.
  view->check->setChecked(config.disableBgRestrictHelp);
  view->check->sigChange.add(view.get(), [&config](bool checked) {
    config.disableBgRestrictHelp = checked;
    config.save();
  });
  return closed.future();
}
