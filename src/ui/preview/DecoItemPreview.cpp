/*
 * Presents a decoration with its loader, after the base class has set itself up.
 */
#include "ui/preview/DecoItemPreview.h"

#include "helper/valentine/ValentineUtil.h"
#include "service/LoaderService.h"

void DecoItemPreview::setUp() {
  RoomScalePreview::setUp();
  present(info_, $loader().createDecoItemLoader(*info_),
          showExplain_ || ValentineUtil::isInperiod());
}
