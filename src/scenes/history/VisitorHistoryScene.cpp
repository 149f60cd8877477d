/*
 * Puts the visitors screen on the stage and connects its page buttons and page label to a
 * VisitorHistoryUI. That object is made inside the function passed to showPages, in the container
 * that the base class provides.
 */
#include "scenes/history/VisitorHistoryScene.h"

#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "scenes/history/VisitorHistoryUI.h"
#include "zel/core/Director.h"
#include "zel/ui/component/TmButton.h"

namespace {

struct VisitorHistorySceneView : ViewOf<VisitorHistorySceneView> {
  static constexpr auto File = "history/visitors.svg";
  Part<Text> tfPage{this, "tfPage"};
  Part<TmButton> btnPrev{this, "btnPrev"}, btnNext{this, "btnNext"}, closeBtn{this, "closeBtn"};
};

}  // namespace

void VisitorHistoryScene::initialize() {
  ListPage::initialize();
  auto view = addChild(make<VisitorHistorySceneView>());
  view->closeBtn->sigTouch.addOnce(this, [] { Director::popScene(); });
  // The function keeps its own copy of view, so it doesn't depend on this method still running
  // when it is called.
  showPages([this, view] {
    auto pages = make<VisitorHistoryUI>(container_);
    pages->initializePageElement(view->btnPrev, view->btnNext, view->tfPage);
    return pages;
  });
}
