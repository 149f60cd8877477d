#pragma once

#include "async/Future.h"
#include "scenes/party/start/ChoicedPartyMember.h"
#include "zel/core/Scene.h"

class AddParameterMiniPanel;
class ChoicePartyMemberSceneView;
class PartyResult;

/// The second step to a party: the two members, at first drawn by chance, and the start. Its data
/// is the `ChoicedPartyMember`. It leaves together with the choice of clothes below it, and pops
/// what that would. Parties are no longer held, so the start always ends in a message.
class ChoicePartyMemberScene : public Scene {
 public:
  ChoicePartyMemberScene();
  ~ChoicePartyMemberScene() override;

  Future<> showKurageExplain(const QStringList& texts, double delay = 0.6);
  /// What follows a start that was granted: the announcement, and then the room below with all in
  /// it.
  void beginParty(const Ref<PartyResult>& result);

  bool globalTabVisibleOnNarrowScreen() const override { return false; }

 protected:
  void initialize() override;

 private:
  using Users = std::vector<Ref<UserData>>;

  void choiceDefaultMembers();
  void drawLots();
  /// Fetched once; after a failure, anew.
  Future<Users> getCandidates();
  void openPicker(int slot);
  void showMembers();
  void showMember(int slot);

  void showForecast();
  void watchAd();
  void start();

  Ref<ChoicedPartyMember> choice_;
  Ref<ChoicePartyMemberSceneView> view_;
  Ref<AddParameterMiniPanel> sums_;
  std::optional<Users> candidates_;
};
