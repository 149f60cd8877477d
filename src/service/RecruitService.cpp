/*
 * Posts, deletes and finds notices, and keeps the player's own in `own_` in step with the replies.
 */
#include "service/RecruitService.h"

Future<Ref<Recruit>> RecruitService::recruit(int level, int period, int strokeFrequency,
                                             const QString& message, int num) {
  // Level 5 is sent as the bounds -5 and 5.
  return call<Ref<Recruit>>("recruit", -level, level, period, strokeFrequency, orEmpty(message),
                            num)
      .apply([this](const Ref<Recruit>& posted) { own_.set(posted); });
}

Future<> RecruitService::deleteRecruit() {
  return call("delete").apply([this] { own_.set(nullptr); });
}

Future<std::vector<Ref<Recruit>>> RecruitService::find() {
  return ask<std::vector<Ref<Recruit>>>("find");
}
