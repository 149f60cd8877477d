#pragma once

#include "scenes/room/RoomLoadingBaseScene.h"

/// Every way into the player's own room leads through here. Beside the room it completes a job that
/// has ended and loads the talks that are due, and it queues them: the greeting, what was reserved,
/// the returns from a party, an outing and a job, a step of a tutorial, notices, certificates.
///
/// It tries again for as long as it takes, and a try that fails uses up none of those. When an
/// answer of the server got lost, the player's record is taken anew first.
class MyRoomLoadingScene : public RoomLoadingBaseScene {
 public:
  MyRoomLoadingScene();
  ~MyRoomLoadingScene() override;

 protected:
  Ref<UserData> userData() const override;
  bool opensWithoutBrokenFiles() const override { return true; }
  PopupChoice::Destination destination() const override { return PopupChoice::Destination::Home; }

  AnyFuture load() override;
  void handlePararellError(const std::vector<Ref<ParallelResult>>& results) override;
  bool retry() override;
  std::vector<Ref<Script>> getScripts() override;
  void transitScene(const Ref<RoomParams>& params) override;
  void finalize() override;

 private:
  using Scripts = std::vector<Ref<Script>>;

  Future<ParallelValues> loadHome();
  AnyFuture completeWork();
  void loadNotices(std::vector<AnyFuture>& futures);
  void loadValentineResult(std::vector<AnyFuture>& futures);
  void loadCertScripts(std::vector<AnyFuture>& futures);

  void addPartyAndTravelReturn(Scripts& queue);
  void addWorkReturn(Scripts& queue);
  void queueModes();
  void enterRoom(const Ref<RoomParams>& params);

  Scripts noticeScripts_;  // null for one that the room does without
  Ref<Script> vtGuestScript_;
  Scripts certScripts_;
  bool hasHandedOver_ = false;
};
