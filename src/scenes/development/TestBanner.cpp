/*
 * Puts a drawn strip on the director's ad layer and tells `TopBanner` to make room for it, or
 * undoes both. No flag is kept: the strip counts as shown when the layer has a node of its name.
 */
#include "scenes/development/TestBanner.h"

#include "helper/system/ReinitializeHelper.h"
#include "platform/art/View.h"
#include "zel/core/Director.h"
#include "zel/core/TopBanner.h"

namespace {

constexpr double Height = 60;

class TestBannerView : public ViewOf<TestBannerView> {
 public:
  static constexpr auto File = "development/banner.svg";

 protected:
  void setUp() override {
    ViewOf::setUp();
    // `toggle` finds the strip by this name, so the two must match.
    setName("testBanner");
    setX((LayoutConst::SCREEN_WIDTH - LayoutConst::MAX_SCREEN_WIDTH) / 2);
  }
};

void hide(const Ref<Node>& banner) {
  banner->removeFromParent();
  banner->dispose();
  TopBanner::hide();
}

}  // namespace

void TestBanner::toggle() {
  const auto& layer = Director::selfAdLayer();
  if (Ref<Node> banner = layer->find<Node>("testBanner")) return hide(banner);
  auto banner = layer->addChild(make<TestBannerView>());
  ReinitializeHelper::sigReinitialize.add(banner.get(),
                                          [banner = banner.get()] { hide(Ref<Node>(banner)); });
  TopBanner::show(Height);
}
