#include "service/RecruitService.h"

Future<Ref<Recruit>> RecruitService::recruit(int level, int period, int strokeFrequency,
                                             const QString& message, int num) {
  return call<Ref<Recruit>>("recruit", -level, level, period, strokeFrequency, orEmpty(message),
                            num);
}

Future<Ref<Recruit>> RecruitService::getRecruit() {
  return ask<OrNull<Ref<Recruit>>>("get");
}

Future<> RecruitService::deleteRecruit() {
  return call("delete");
}

Future<std::vector<Ref<Recruit>>> RecruitService::find() {
  return ask<std::vector<Ref<Recruit>>>("find");
}
