#pragma once

#include "model/player/UserData.h"
#include "script/Command.h"

// Others come into the room, and leave it. The script waits for a clip that isn't there yet.

class AddCharaCommand : public CommandWith<QString, int, int, int> {
  using CommandWith::CommandWith;
  void run(QString name, int id, int x, int y) override;
  void onConverted(Script& script) override;
};

/// At that place among all that is in the room, from the back.
class AddCharaAtCommand : public CommandWith<QString, int, int, int, int> {
  using CommandWith::CommandWith;
  void run(QString name, int id, int x, int y, int index) override;
  void onConverted(Script& script) override;
};

/// At that place among what goes with the creature: 0 is behind it.
class AddCharaToCharaContainerAtCommand : public CommandWith<QString, int, int, int, int> {
 public:
  using CommandWith::CommandWith;
  int& index() { return argument<4>(); }

 private:
  void run(QString name, int id, int x, int y, int index) override;
};

class AddCharaLeftSideCommand : public CommandWith<QString, int, int> {
  using CommandWith::CommandWith;
  void run(QString name, int id, int y) override;
};

class AddCharaRightSideCommand : public CommandWith<QString, int, int> {
  using CommandWith::CommandWith;
  void run(QString name, int id, int y) override;
};

/// Two of the player's friends by chance, as 1 and 2. Helpers stand in for those that he lacks.
class AddFriendCharaCommand : public CommandWith<int, int, int, int> {
  using CommandWith::CommandWith;
  void run(int x1, int y1, int x2, int y2) override;
  void invite(std::vector<Ref<UserData>> candidates, std::array<QPoint, 2> places);
  Ref<UserData> fallbackFriend();

  Ref<UserData> fallback_;
};

class RemoveCharaCommand : public CommandWith<int> {
  using CommandWith::CommandWith;
  void run(int id) override;
};

/// The nearest in front.
class RefreshCharaOrderCommand : public CommandWith<> {
  using CommandWith::CommandWith;
  void run() override;
};
