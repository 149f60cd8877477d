#include "model/Master.h"
#include "service/activity/AtelierService.h"
#include "support/Journey.h"

namespace {

struct AtelierNoticeJourney : Journey {};

TEST_F(AtelierNoticeJourney, AMakingIsAnnouncedAtHome) {
  startAs("veteran");
  $atelier().startMakeItem(*Master::getItemInfoById(16006).as<ItemInfoRecipe>());
  until([] { return UserData::viewer()->isMaking(); });
  restart();
  skip(10min);
  see("どんぐりの山の製造が完了しました");
}

TEST_F(AtelierNoticeJourney, AMakingThatEndsWhileHeIsAwayIsAnnouncedOnce) {
  const QString notice = "どんぐりの山の製造が完了しました";
  startAs("veteran");
  $atelier().startMakeItem(*Master::getItemInfoById(16006).as<ItemInfoRecipe>());
  until([] { return UserData::viewer()->isMaking(); });
  away(1h);  // after which the game starts anew
  see("btnStartApp");
  EXPECT_TRUE(shows(notice));
  EXPECT_FALSE(shows(nth(1, notice)));
}

}  // namespace
