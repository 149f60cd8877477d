/*
 * Fetches a picture and stretches it to the panel's fixed size, or shows the failure mark instead.
 */
#include "scenes/fourkoma/FourkomaPanel.h"

#include "async/OutsidePicture.h"
#include "platform/display/Bitmap.h"
#include "platform/display/Pixels.h"

FourkomaPanel::FourkomaPanel() = default;
FourkomaPanel::~FourkomaPanel() = default;

void FourkomaPanel::load(const QString& url) {
  failure->setVisible(false);
  OutsidePicture::load(url, {.seconds = 20}).then(this, &FourkomaPanel::show, [this] {
    loading->setVisible(false);
    failure->setVisible(true);
  });
}

void FourkomaPanel::show(const Ref<Pixels>& picture) {
  picture_ = picture;
  loading->setVisible(false);
  auto shown = addChild(make<Bitmap>(picture));
  shown->setWidth(514);
  shown->setHeight(394);
  // Comes after `picture_` is set, because the listener in `FourkomaScene` reads `picture()` to
  // choose which buttons to enable.
  sigComplete.dispatch();
}
