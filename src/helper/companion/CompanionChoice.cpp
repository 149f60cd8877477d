/*
 * Draws companions from valid friends and fills up with strangers when there are fewer than two
 * such friends. choiceDefaultMembers fetches the friends unless they are cached, and strangers are
 * requested only when needed. candidates_ holds the combined list, which the random choice and
 * getCandidates share.
 */
#include "helper/companion/CompanionChoice.h"

#include "async/Futures.h"
#include "platform/base/App.h"
#include "service/social/FriendHelper.h"
#include "service/social/NoFriendMemberHelper.h"
#include "ui/dialog/TamveloDialog.h"
#include "util/DisplayErrorUtil.h"
#include "util/waiting/BusyWait.h"
#include "zel/util/RandomUtil.h"

namespace {

CompanionChoice::Users loadedFriends() {
  return FriendHelper::cachedUserDatas().value_or(CompanionChoice::Users());
}

}  // namespace

Future<CompanionChoice::Members> CompanionChoice::choiceDefaultMembers() {
  if (FriendHelper::isCached()) return choiceAmongFriendsFirst();
  // fetchFriends has already shown its alert, so the failure ends here as two empty places.
  return fetchFriends().chain(this, [this] { return choiceAmongFriendsFirst(); }).recover(this, [] {
    return Members();
  });
}

Future<> CompanionChoice::fetchFriends() {
  return BusyWait::during(FriendHelper::getFriends().within(30).withoutValue())
      .then(
          app(), [] {},
          [](const Error& error) {
            TamveloDialog::showAlert(
                "エラー", "ぽむる友の取得に失敗しました。 " + DisplayErrorUtil::reason(error));
          });
}

Future<CompanionChoice::Members> CompanionChoice::choiceAmongFriendsFirst() {
  Users friends = validOnes(loadedFriends());
  if (friends.size() >= 2) {
    Completer<Members> atOnce;
    atOnce.complete(choiceRandom(friends));
    return atOnce.future();
  }
  return getNoFriendUsersIfNeed().chain(this, [this, friends](bool hasStrangers) {
    // Without strangers the draw is limited to the valid friends.
    if (!hasStrangers) candidates_ = friends;
    // With exactly one valid friend he is forced into the first place; with none, both places are
    // open.
    return choiceRandom(*candidates_, friends.empty() ? nullptr : friends.front());
  });
}

Future<CompanionChoice::Users> CompanionChoice::getCandidates() {
  return getNoFriendUsersIfNeed().chain(this, [this] { return *candidates_; });
}

Future<bool> CompanionChoice::getNoFriendUsersIfNeed() {
  if (candidates_) return Futures::success(true);
  // Filled before the server is asked, so getCandidates has a list even if the strangers don't
  // come. It also marks the request as made: later calls don't repeat it.
  candidates_ = loadedFriends();
  return BusyWait::during(NoFriendMemberHelper::getUsers(TIMEOUT_SEC))
      .chain(this,
             [this](const Users& strangers) {
               for (const Ref<UserData>& user : validOnes(strangers)) {
                 if (!user->isKuragepomul()) candidates_->push_back(user);
               }
               return true;
             })
      .recover(this, [] { return false; });
}

CompanionChoice::Members CompanionChoice::choiceRandom(const Users& users,
                                                       const Ref<UserData>& forced) const {
  Users left = validOnes(users);
  // Removed by id, or the forced player could be drawn a second time. With A forced among A, B and
  // C, the second place goes to B or C.
  if (forced) std::erase_if(left, [&](const Ref<UserData>& one) { return one->id == forced->id; });
  Members members{forced};
  // places_ must not exceed 2, the size of Members. When the users run out, the remaining places
  // stay null.
  for (int place = forced ? 1 : 0; place < places_ && !left.empty(); ++place) {
    auto drawn = left.begin() + RandomUtil::generateInt(0, static_cast<int>(left.size()) - 1);
    members[place] = *drawn;
    left.erase(drawn);
  }
  return members;
}

CompanionChoice::Users CompanionChoice::validOnes(Users users) const {
  // Works on its own copy, and drops null entries before the test could dereference them.
  std::erase_if(users, [this](const Ref<UserData>& user) { return !user || !isValid_(*user); });
  return users;
}
