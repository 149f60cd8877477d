/*
 * Lays a shade at the right edge and a return button over the outing that the base has built; the
 * button hands control back through the callback in the params.
 */
#include "scenes/travel/outing/MemoryTravelScene.h"

#include "helper/ad/AdBannerManager.h"
#include "model/DebugConfig.h"
#include "platform/art/Art.h"
#include "platform/stage/Stage.h"
#include "scenes/travel/outing/TravelParams.h"
#include "zel/screen/ScreenResolutionUtil.h"
#include "zel/ui/component/TmButton.h"

void MemoryTravelScene::initialize() {
  TravelBaseScene2::initialize();
  auto shade = addChild(Art::make<Node>("travel/parts.svg#tabShade"));
  shade->setX(LayoutConst::MAIN_SCREEN_WIDTH);
  ScreenResolutionUtil::keepToEdge(*shade, 1);

  auto button = Art::make<TmButton>("ad/parts.svg#ButtonReturnWork");
  button->setName("btnReturn");
  // A banner that overlaps by 50 lifts the button from 560 to 510.
  button->setPosition(12, 560 - AdBannerManager::instance().leftBottomBannerOverlapHeight());
  ScreenResolutionUtil::keepToEdge(*button, -0.5);
  // The handler goes after the first touch, so a second tap can't call back twice.
  button->sigTouch.addOnce(this, [this] { params->returnCallback(); });
  ui->addChild(button);

  if (!DebugConfig::isDevelopment) return;
  Stage::get().sigKeyDown.add(this, [this](KeyEvent& event) {
    if (event.key == Qt::Key_H && isActive()) ui->setVisible(!ui->visible());
  });
}
