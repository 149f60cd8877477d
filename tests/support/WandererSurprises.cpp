// What happens to the wanderer's phone and its ads, beside what he does.

#include "model/player/UserData.h"
#include "platform/ads/PracticeAds.h"
#include "platform/time/Clock.h"
#include "support/Sight.h"
#include "support/Wanderer.h"
#include "util/TransitSceneUtil.h"
#include "zel/screen/IPhoneXUtil.h"

namespace {

constexpr int SlowestAd = 25;  // seconds

double now() {
  return Clock::now() / 1000;
}

}  // namespace

/// True when something has happened in place of his next step.
bool Wanderer::meetSurprise() {
  // The game knows the shape of a phone with a notch by its name.
  if (!IPhoneXUtil::isIPhoneXSeries() && oneIn(20 * calm_)) {
    turnPhone();
  } else if (!adsAnswerAt_ && oneIn(40 * calm_)) {
    note("the ads keep him waiting");
    PracticeAds::setOutcome(PracticeAds::Outcome::Silence);
    adsAnswerAt_ = now() + below(SlowestAd);
  } else if (oneIn(60 * calm_)) {
    return followLink();
  } else {
    return false;
  }
  return true;
}

void Wanderer::answerAds() {
  if (!adsAnswerAt_ || (walk_.eventful && now() < *adsAnswerAt_)) return;
  using enum PracticeAds::Outcome;
  const std::pair<PracticeAds::Outcome, const char*> outcomes[] = {
      {Reward, "come"},
      {NoFill, "are missing"},
      {Error, "fail"},
      {ClosedEarly, "are closed early"}};
  auto [outcome, what] = outcomes[below(std::size(outcomes))];
  note(QString("the ads ") + what);
  PracticeAds::setOutcome(outcome);
  adsAnswerAt_.reset();
}

void Wanderer::turnPhone() {
  constexpr QSize Shapes[] = {{960, 640}, {1024, 768}, {1200, 640}, {1408, 640}, {1600, 640}};
  QSize shape = Shapes[below(std::size(Shapes))];
  note(QStringLiteral("the window is %1 × %2 now").arg(shape.width()).arg(shape.height()));
  driver.resize(shape);
}

/// To a friend's room, from outside and while the game runs.
bool Wanderer::followLink() {
  const auto& friends = UserData::viewer()->friendIds;
  if (!UserData::viewer()->isLoaded() || friends.empty()) return false;
  const QString& host = friends[below(int(friends.size()))];
  note("follow a link to the room of " + host);
  explorer_.loseTrack();
  driver.setActive(false);
  TransitSceneUtil::directRoomAccessId = host;
  driver.setActive(true);
  return true;
}

void Wanderer::checkTouches() {
  QString wrong = watch_.look(Sight(), now());
  if (!wrong.isEmpty()) giveUp(wrong);
}
