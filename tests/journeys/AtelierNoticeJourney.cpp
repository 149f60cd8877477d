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
  standIn.slow(1, "getMakeItem");  // the record comes first
  away(1h);                        // after which the game starts anew
  see(notice);
  EXPECT_FALSE(waitFor([&] { return shows(nth(1, notice)); }, 3s));
  seeNo(notice);
  away(1h);
  see(notice);  // as at each start, while it waits for him
}

}  // namespace
