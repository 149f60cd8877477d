/*
 * Stacks the notices for running campaigns and limited offers along the right edge of the title.
 * y_ is the height of the next free place, and each notice that takes one moves it down. The
 * campaign banner stands at a fixed height outside that stack.
 */
#include "scenes/title/TitleNotices.h"

#include <algorithm>

#include "helper/reward/CampaignHelper.h"
#include "model/Master.h"
#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "ui/parts/LimitedTravelOrWorkAlertText.h"
#include "util/DisplayStringUtil.h"
#include "zel/display/LayoutConst.h"
#include "zel/screen/ScreenResolutionUtil.h"

namespace {

class NadeMileBonusText : public ViewOf<NadeMileBonusText> {
 public:
  static constexpr auto File = "title/stroke_mile.svg";

  Part<Text> tfDate{this, "tfDate"};
};

}  // namespace

void TitleNotices::setUp() {
  MSprite::setUp();
  ScreenResolutionUtil::keepToEdge(*this, 1);
  if (auto campaign = Master::getCurrentCampaign()) {
    // There may be a campaign without a banner of its own.
    if (auto banner = CampaignHelper::createCamplaignTextSprite(*campaign)) {
      banner->setPosition(LayoutConst::SCREEN_WIDTH - banner->width(), 40);
      addChild(banner);
    }
  }
  if (auto campaign = Master::currentStrokeMileCampaign()) {
    auto notice = addChild(make<NadeMileBonusText>());
    notice->tfDate->setText(DisplayStringUtil::date_MDHMM(campaign->period.end) + "まで");
    notice->setPosition(LayoutConst::SCREEN_WIDTH - 524, y_ + 4);
    // From a y_ of 100 this notice stands at 104, and the limited ones follow at 174 and 244.
    y_ += 74;
  }
  addLimited(Master::findAvailableOrSoonTravelInfo());
  addLimited(Master::findAvailableOrSoonWorkInfo());
}

template <class Info>
void TitleNotices::addLimited(const std::vector<Ref<Info>>& infos) {
  for (const auto& info : infos) {
    if (!info->isLimited()) continue;
    auto notice = addChild(make<LimitedTravelOrWorkAlertText>(*info));
    // Waits just beyond the right edge until it is ready. Its place in the stack is taken at once,
    // so the order doesn't depend on which is ready first.
    notice->setPosition(LayoutConst::SCREEN_WIDTH, y_);
    notice->sigReady.addOnce(this, [this, notice = notice.get()] {
      notice->setX(LayoutConst::SCREEN_WIDTH - LimitedTravelOrWorkAlertText::FIELD_WIDTH - 12);
    });
    y_ += 70;
  }
}
