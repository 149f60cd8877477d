/*
 * Checks the caption and the open state that AirportRules derives from a destination's periods,
 * using a clock fixed at World::now. Periods are written as hours from that moment, so each case
 * builds a TravelInfo and compares both answers.
 */
#include "model/Master.h"
#include "scenes/travel/airport/AirportRules.h"
#include "support/Screen.h"
#include "support/World.h"
#include "util/DisplayStringUtil.h"
#include "zel/time/GameClock.h"

namespace {

struct AirportRulesTest : ScreenTest {
  AirportRulesTest() {
    GameClock::setSource([] { return World::now; });
  }

  static QDateTime in(int hours) { return World::now.addSecs(hours * 3600); }

  World world;
};

}  // namespace

// It is 21:00 in Japan.
TEST_F(AirportRulesTest, ALimitedDestinationSaysUntilOrFromWhenItIsOpen) {
  using Text = DisplayStringUtil;
  const Duration past{in(-50), in(-40)};
  // A start exactly at now counts as open. A time stands without a date while the period ends
  // today: in(2) is 23:00, but in(30) is 03:00 two days on.
  const struct {
    std::vector<Duration> periods;
    QString caption;
    bool isOpen;
  } cases[] = {
      {{{in(-1), in(2)}}, Text::date_HMM(in(2)) + "まで期間限定", true},
      {{{in(0), in(30)}}, Text::date_MD(in(30)) + "まで期間限定", true},
      {{{in(1), in(2)}}, Text::date_HMM(in(1)) + " 開始", false},
      {{{in(1), in(30)}}, Text::date_MDHMM(in(1)) + " 開始", false},
      {{past, {in(1), in(2)}}, "次回 " + Text::date_HMM(in(1)) + "〜", false},
      {{past, {in(9), in(12)}}, "次回 " + Text::date_MDHMM(in(9)) + "〜", false},
      {{past}, "", false},
  };
  for (const auto& [periods, caption, isOpen] : cases) {
    auto place = make<TravelInfo>();
    place->durations.all = periods;
    EXPECT_EQ(AirportRules::periodCaption(*place).text, caption);
    EXPECT_EQ(AirportRules::isOpen(*place), isOpen) << qPrintable(caption);
  }
}
