#pragma once

#include "script/Command.h"

// The guests of parties: their entrance, and the talks that the server keeps count of.

/// The guest whose script this is.
class AddCurrentGuestCommand : public CommandWith<int, int, int> {
  using CommandWith::CommandWith;
  void run(int id, int x, int y) override;
};

class GuestInfo;

/// Tells the server of a talk with a guest, as a step that "wait_loadscript" waits for. A failure
/// shows as a toast alone.
class GuestTalkCommand : public CommandWith<> {
 protected:
  /// Whom the player talks to, or null.
  static Ref<GuestInfo> talkedTo();
  void report(const Ref<GuestInfo>& guest, const std::function<AnyFuture(int guestId)>& call);
};

class CompleteFirstVistTalkCommand : public GuestTalkCommand {
  void run() override;
};

class CompleteRoomInviteTalkCommand : public GuestTalkCommand {
  void run() override;
};

/// That of the "level" in the script's data.
class CompleteLevelupTalkCommand : public GuestTalkCommand {
  void run() override;
};

class CompleteWishStartCommand : public GuestTalkCommand {
  void run() override;
};

/// It only takes ten seconds.
class GuestPresentCommand : public GuestTalkCommand {
  void run() override;
};

// The valentine party.

/// The guest of the outing, whose clip has come with it.
class AddGuestCharaCommand : public CommandWith<int, int, int> {
  using CommandWith::CommandWith;
  void run(int id, int x, int y) override;
};

/// Jumps when that is who has come.
class IfGuest : public CommandWith<int, Label> {
  using CommandWith::CommandWith;
  void run(int guestId, Label label) override;
};

/// Jumps when the guest of this script has been to a valentine party.
class IfFindValentineCommand : public CommandWith<Label> {
  using CommandWith::CommandWith;
  void run(Label label) override;
  void onConverted(Script& script) override;
};

/// How the guest liked it.
class ShowCurrentGuestCommand : public CommandWith<> {
  using CommandWith::CommandWith;
  void run() override;
};

/// The experience that the party has brought.
class ReflectValentineCommand : public CommandWith<> {
  using CommandWith::CommandWith;
  void run() override;
};
