/*
 * Opens the help window in a DropLayer and, from its certificate button, pushes a list of the
 * certificates still to be had. The layer is hidden while that list is in front and comes back
 * when it closes.
 */
#include "scenes/kingbonus/ExplainKingBonusWindow.h"

#include "helper/reward/CertUtil.h"
#include "scenes/cert/SpecificCertScene.h"
#include "scenes/kingbonus/DropLayer.h"
#include "ui/dialog/TamveloDialog.h"
#include "zel/core/Director.h"

Future<> ExplainKingBonusWindow::show(const Ref<Container>& container, double offsetX) {
  auto window = make<ExplainKingBonusWindow>();
  DropLayer* layer =
      DropLayer::open(container, window, {.offsetX = offsetX, .fromY = -600, .restY = 28}).get();
  window->btnKingPointCert->sigTouch.add(layer, [layer] { showCerts(layer); });
  return layer->closeOn(*window->btnClose);
}

void ExplainKingBonusWindow::showCerts(DropLayer* layer) {
  CertUtil::Certs certs = CertUtil::getNoHaveKingPointCerts();
  // With nothing to list the window stays as it is, and neither signal is sent.
  if (certs.empty()) {
    TamveloDialog::showAlert("", "未入手のキングポイントがもらえる賞状はありません。");
    return;
  }
  // Each sigHide is answered by a sigShow when the list returns; that callback is tied to the
  // layer, which must still exist to be shown.
  sigHide.dispatch();
  layer->hide();
  Director::pushScene(classOf<SpecificCertNoGlobalTabScene>(),
                      ValueMap{{"certs", ValueList(certs.begin(), certs.end())},
                               {"title", "未入手のキングポイントがもらえる賞状"}},
                      {layer, [layer] {
                         sigShow.dispatch();
                         layer->showAgain();
                       }});
}
