/*
 * Collects the tabs from the art, brings the view to its resting state, and scales the pot.
 * `setUp` has to fill both rows before `hideTabs` can empty the screen; after that `showTab`
 * brings tabs back singly.
 */
#include "scenes/atelier/AtelierSceneView.h"

#include "async/Tween.h"
#include "util/TextFieldHelper.h"

void AtelierSceneView::setUp() {
  ViewOf::setUp();
  // The names count from 1 and the vectors from 0, so `longTabs[0]` is `btn1`.
  for (int i = 1; i <= 5; ++i) longTabs.push_back(find<TabButton>(QString("btn%1").arg(i)));
  for (int i = 1; i <= 8; ++i) shortTabs.push_back(find<TabButton>(QString("shortBtn%1").arg(i)));
  actionUniverseNormal();
  hideSerifu();
  hideTabs();
}

// Both halves get the same scale and time, so the future of the front stands for the whole pot.
Future<> AtelierSceneView::tweenTuboScale(double scaleX, double scaleY, double seconds) {
  Tween::to(tuboBack.get(), seconds, {.scaleX = scaleX, .scaleY = scaleY});
  return Tween::to(tuboFront.get(), seconds, {.scaleX = scaleX, .scaleY = scaleY})->done();
}

void AtelierSceneView::showTab(TabButton& tab, const QString& caption) {
  TextFieldHelper::setTextInContainer(tab, caption);
  tab.setVisible(true);
  tab.refreshTouchArea();
}

void AtelierSceneView::hideTabs() {
  for (const auto& row : {longTabs, shortTabs}) {
    for (const Ref<TabButton>& tab : row) {
      tab->setVisible(false);
      tab->removeTouchArea();
    }
  }
  for (auto* button :
       {&shortBtnArrowLeft, &shortBtnArrowRight, &btnReturn, &btnSort, &btnBatchWish}) {
    (*button)->setVisible(false);
  }
}
