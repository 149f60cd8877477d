#include "helper/ad/SkyflagUtil.h"

#include "scenes/common/PlainPage.h"
#include "zel/core/Director.h"

// To come.
void SkyflagUtil::transitCushionScene() {
  Director::pushScene(make<PlainPage>("無料Kマネー"));
}
