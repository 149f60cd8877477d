/*
 * Rebuilds the choice for a job that has begun by looking up its two companions in the user cache.
 * `load` fetches the records first and then goes through `of` as well, even when the fetch fails
 * or takes over 15 seconds.
 */
#include "scenes/work/ChoicedWork.h"

#include "platform/base/App.h"
#include "service/social/UserDataCache.h"

Ref<ChoicedWork> ChoicedWork::of(const Work& work) {
  auto known = [](const QString& id) {
    return id.isEmpty() ? nullptr : UserDataCache::getUser(id);
  };
  auto choice = make<ChoicedWork>(work.workInfo());
  choice->users = {known(work.friend1), known(work.friend2)};
  return choice;
}

Future<Ref<ChoicedWork>> ChoicedWork::load(const Work& work) {
  std::vector<QString> ids{work.friend1, work.friend2};
  std::erase(ids, QString());
  return UserDataCache::loadUsers(ids)
      .within(15)
      .withoutValue()
      .recover(app(), [] {})
      .chain(app(), [work] { return of(work); });
}

Ref<UserData> ChoicedWork::getUserDataOrDummy(int index) const {
  // Made at the first call and kept for good. Empty places share this one record, so it mustn't be
  // changed.
  static const auto* dummy = [] {
    auto spare = make<UserData>();
    spare->pomulName = spare->userName = "お助けぽむる";
    spare->equipments.clothesId = 1000;
    return new Ref(spare);
  }();
  return users.at(index) ? users[index] : *dummy;
}

QStringList ChoicedWork::getUserNames() const {
  return {getUserDataOrDummy(0)->userName, getUserDataOrDummy(1)->userName};
}
