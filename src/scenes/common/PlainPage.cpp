/*
 * Shows a title and a back button, which pops the scene if others lie on the stack and goes home
 * if not.
 */
#include "scenes/common/PlainPage.h"

#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "util/TransitSceneUtil.h"
#include "zel/core/Director.h"
#include "zel/ui/component/TmButton.h"

namespace {

class PlainPageView : public ViewOf<PlainPageView> {
 public:
  static constexpr auto File = "ui/plain_page.svg";

  Part<Text> tfTitle{this, "tfTitle"};
  Part<TmButton> btnBack{this, "btnBack"};
};

}  // namespace

void PlainPage::initialize() {
  auto view = addChild(make<PlainPageView>());
  view->tfTitle->setText(title_);
  // Listens for one touch, as a second could pop a further screen.
  view->btnBack->sigTouch.addOnce(this, [] {
    Director::numStackScenes() > 0 ? Director::popScene() : TransitSceneUtil::transitHome();
  });
}
