/*
 * Puts the history list on screen, with its paging buttons, a way to the purchase status and a
 * close button. The base page is initialized first, and the list itself is created in a callback
 * given to showPages.
 */
#include "scenes/history/HistoryScene.h"

#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "scenes/history/HistoryUI.h"
#include "scenes/history/PurchaseStatusScene.h"
#include "util/TransitSceneUtil.h"
#include "zel/core/Director.h"
#include "zel/ui/component/TmButton.h"

namespace {

struct HistorySceneView : ViewOf<HistorySceneView> {
  static constexpr auto File = "history/history.svg";
  Part<Text> tfPage{this, "tfPage"};
  Part<TmButton> btnPrev{this, "btnPrev"}, btnNext{this, "btnNext"},
      btnPurchaseStatus{this, "btnPurchaseStatus"}, closeBtn{this, "closeBtn"};
};

}  // namespace

void TransitSceneUtil::pushHistoryScene() {
  Director::pushScene(make<HistoryScene>());
}

void HistoryScene::initialize() {
  ListPage::initialize();
  auto view = addChild(make<HistorySceneView>());
  // Once only, so that a second tap can't pop the scene beneath as well.
  view->closeBtn->sigTouch.addOnce(this, [] { Director::popScene(); });
  view->btnPurchaseStatus->sigTouch.add(
      this, [] { Director::pushScene(classOf<PurchaseStatusScene>()); });
  showPages([this, view] {
    auto pages = make<HistoryUI>(container_);
    // The list gets its buttons and page label before it is handed back.
    pages->initializePageElement(view->btnPrev, view->btnNext, view->tfPage);
    return pages;
  });
}
