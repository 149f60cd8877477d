/*
 * Keeps the player's settings on this device as one record, which `instance` reads and mends and
 * `save` writes back; changes made in between live only in memory. About half of the code decides
 * when an app-open ad may show. `hideAppOpenAdExpire` is the moment after which one may, and while
 * it's invalid none is scheduled. Each call of `updateAppOpenAdExpire` without a date notes a
 * showing and moves that moment on by the interval and the daily limit. The player's own data can
 * move it further.
 */
#include "model/ClientConfig.h"

#include "model/DeviceRecord.h"
#include "model/Master.h"
#include "model/player/FlagId.h"
#include "model/player/UserData.h"
#include "platform/time/Clock.h"
#include "zel/display/text/FontNames.h"

namespace {

constexpr qint64 HourSeconds = 3600;
// A showing counts towards the daily limit for 23 hours, not for a calendar day.
constexpr qint64 HistorySeconds = 23 * HourSeconds;
constexpr int DefaultAppOpenAdInterval = 8, DefaultAppOpenAdDailyLimit = 3;
constexpr size_t MostKeywords = 25;

using Choices = std::vector<ClientConfig::Choice>;

DeviceRecord<ClientConfig>& configRecord() {
  static DeviceRecord<ClientConfig> record("ClientConfig");
  return record;
}

bool isAmong(const Choices& choices, const QString& value) {
  return std::any_of(choices.begin(), choices.end(),
                     [&](const auto& choice) { return choice.value == value; });
}

int indexOf(const Choices& choices, const QString& value) {
  for (size_t i = 0; i < choices.size(); ++i) {
    if (choices[i].value == value) return static_cast<int>(i);
  }
  throw std::invalid_argument("illegal value=" + value.toStdString());
}

// Without master tables the answer is no, so then only the date saved on the device decides.
bool areAppOpenAdsOff() {
  return Master::isKnown() && Master::versions()->appOpenAdDailyLimit <= 0;
}

}  // namespace

ClientConfig& ClientConfig::instance() {
  // The corrections run after a reading of the file, not at each call. An opacity of 0 counts as
  // not set, so a saved 0 comes back as 60. Unknown choices have to be replaced here because
  // `indexOf` throws for them.
  return configRecord().get([](ClientConfig& config, bool) {
    int& opacity = config.objAndTableOpacityWhenLayoutDeco;
    if (opacity == 0) opacity = 60;
    if (!isAmong(stageQualityItems(), config.stageQuality)) config.stageQuality = "medium";
    if (!isAmong(animationItems(), config.animation)) config.animation = ANIMATION_AUTO_STOP;
  });
}

void ClientConfig::setUp() {
  Object::setUp();
  // Throws unless some `DeviceRecord` is loading at that moment, which keeps others from making a
  // second configuration.
  DeviceRecordLoading::check("ClientConfigはシングルトンです");
}

void ClientConfig::save() const {
  // What is written is the object that `configRecord` holds, not `this`.
  configRecord().save();
}

const Choices& ClientConfig::stageQualityItems() {
  static const Choices items{{"best", "最高"}, {"high", "高"}, {"medium", "中"}, {"low", "低"}};
  return items;
}

const Choices& ClientConfig::animationItems() {
  static const Choices items{{ANIMATION_ALLWAYS_ON, "常にアニメする"},
                             {ANIMATION_AUTO_STOP, "動作が重くなったら停止"},
                             {ANIMATION_ALLWAYS_OFF, "常に停止"}};
  return items;
}

const Choices& ClientConfig::fontItems() {
  static const Choices items = [] {
    Choices made;
    // The first font is shown as "自動", but its value remains the font's own name.
    for (const QString& font : FontNames::DEFAULT_FONT_LIST) {
      made.push_back({font, made.empty() ? "自動" : font});
    }
    return made;
  }();
  return items;
}

// Throws `std::invalid_argument` if the value was set to something outside the list since the
// reading.
int ClientConfig::stageQualityIndex() const {
  return indexOf(stageQualityItems(), stageQuality);
}

int ClientConfig::animationIndex() const {
  return indexOf(animationItems(), animation);
}

QString ClientConfig::getSort(const QString& screen) const {
  auto found = sort.find(screen);
  return found == sort.end() ? QString() : found->second;
}

void ClientConfig::addSearchHistory(const QString& keyword) {
  auto& words = searchKeywordHistories;
  // Taking the word out first keeps it from standing there twice: "b" added to a, b, c gives b, a,
  // c. Beyond 25 words the oldest go. The caller has to save.
  std::erase(words, keyword);
  words.insert(words.begin(), keyword);
  if (words.size() > MostKeywords) words.resize(MostKeywords);
}

bool ClientConfig::isAvailableBgRestrictHelp() const {
  if (disableBgRestrictHelp) return false;
  const QDateTime& last = lastShowBgRestrictHelpDate;
  // Shown on the 1st at 10:00, the help is available again from the 3rd at 10:00; if it was never
  // shown, at once.
  return !last.isValid() || last.addDays(2) <= Clock::date();
}

bool ClientConfig::isShowAppOpenAd() const {
  if (areAppOpenAdsOff()) return false;
  // An invalid date means that nothing is scheduled, so it gives no ad rather than an immediate
  // one.
  return hideAppOpenAdExpire.isValid() && hideAppOpenAdExpire < Clock::date();
}

void ClientConfig::updateAppOpenAdExpire() {
  int interval = DefaultAppOpenAdInterval, dailyLimit = DefaultAppOpenAdDailyLimit;
  if (Master::isKnown()) {
    interval = Master::versions()->appOpenAdInterval;
    dailyLimit = Master::versions()->appOpenAdDailyLimit;
  }
  QDateTime now = Clock::date();
  hideAppOpenAdExpire = now.addSecs(interval * HourSeconds);
  auto& shown = appOpenAdHistories;
  // Old showings must go before the count below, or they would use up the limit for good.
  std::erase_if(shown, [&](const QDateTime& date) { return date <= now.addSecs(-HistorySeconds); });
  shown.push_back(now);
  // With a limit of 3 and an interval of 1 hour, showings at 8:00, 9:00 and 10:00 first give
  // 11:00. The third reaches the limit, so the date becomes 8:00 plus 23 hours, which is 7:00 the
  // next day. The later of the two dates wins.
  if (dailyLimit > 0 && std::ssize(shown) >= dailyLimit) {
    QDateTime oldest = *std::min_element(shown.begin(), shown.end());
    hideAppOpenAdExpire = std::max(hideAppOpenAdExpire, oldest.addSecs(HistorySeconds));
  }
  save();
}

void ClientConfig::updateAppOpenAdExpire(const QDateTime& expire) {
  // The date only ever moves later here; an earlier or equal one changes nothing and isn't
  // written.
  if (hideAppOpenAdExpire.isValid() && hideAppOpenAdExpire >= expire) return;
  hideAppOpenAdExpire = expire;
  save();
}

void ClientConfig::registerHideAppOpenAdExpireUpdater(const Ref<UserData>& userData) {
  // The next start has no master tables yet, and would announce an ad if one were scheduled.
  if (areAppOpenAdsOff()) {
    // The old date is taken out and looked at in one step, so the file is written only if there
    // was one. No listener is added in this case.
    if (std::exchange(hideAppOpenAdExpire, {}).isValid()) save();
    return;
  }
  if (userData->flags.get(FlagId::COMPLETE_OPENING_TUTORIAL)) {
    if (userData->hideAdExpire.isValid()) {
      updateAppOpenAdExpire(userData->hideAdExpire);
    } else if (!hideAppOpenAdExpire.isValid()) {
      // Scheduling starts only after the opening tutorial. Setting it to now makes an ad due as
      // soon as the clock has moved on.
      updateAppOpenAdExpire(Clock::date());
    }
  }
  userData->sigChangeValues.add(
      this, [this](const Ref<ChangeValues>& changes, const Ref<UserData>& player) {
        // The flag is asked for at each change, since the tutorial may end after this
        // registration.
        bool isPast = player->flags.get(FlagId::COMPLETE_OPENING_TUTORIAL);
        if (isPast && changes->hideAdExpire.isValid()) updateAppOpenAdExpire(changes->hideAdExpire);
      });
}

void ClientConfig::debugForceUpdateAppOpenAdExpire() {
  hideAppOpenAdExpire = Clock::date();
  save();
}

void ClientConfig::debugForceDeleteAppOpenAdExpire() {
  hideAppOpenAdExpire = {};
  save();
}
