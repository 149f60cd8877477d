#pragma once

#include <array>

#include "async/Future.h"
#include "model/player/UserData.h"

/// Finds the players whose creatures may come along to a job or an outing: friends first, and
/// strangers that the server offers. It serves one opening of a screen, which keeps it:
///
///     choice_ = keep(make<CompanionChoice>(isValid, 2));
///     choice_->choiceDefaultMembers().then(this, [this](const Members& drawn) { show(drawn); });
///     choice_->getCandidates().then(this, &Screen::openPicker);
///
/// It shows the busy screen while it waits, and its own futures never fail.
class CompanionChoice : public Object {
 public:
  using Users = std::vector<Ref<UserData>>;
  using Members = std::array<Ref<UserData>, 2>;  // null for an empty place
  using Test = std::function<bool(const UserData&)>;

  static constexpr double TIMEOUT_SEC = 5;  // for the strangers

  CompanionChoice(Test isValid, int places) : isValid_(std::move(isValid)), places_(places) {}

  /// By chance; an only friend always comes. When the friends can't be had, the player is told.
  Future<Members> choiceDefaultMembers();
  /// To choose from by hand: all friends, valid or not, and then the valid strangers.
  Future<Users> getCandidates();

  /// Under the busy screen. This one fails, and the player is told.
  static Future<> fetchFriends();

  /// The forced one takes the first place.
  Members choiceRandom(const Users& users, const Ref<UserData>& forced = nullptr) const;

 private:
  Future<Members> choiceAmongFriendsFirst();
  /// False when the strangers didn't come.
  Future<bool> getNoFriendUsersIfNeed();
  Users validOnes(Users users) const;

  Test isValid_;
  int places_;
  std::optional<Users> candidates_;
};
