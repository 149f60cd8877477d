#pragma once

#include <array>

#include "script/ScriptBuilder.h"

class ChoicedWork;
class Loader;
class WorkInfo;

/// Lines that the scripts of going to a job and of coming home share.
class WorkSteps {
 public:
  WorkSteps() = delete;

  // Whom a script addresses.
  static constexpr int POMUL = 0, KOBITO = 1, LEFT_COMPANION = 1, RIGHT_COMPANION = 2;
  static constexpr int LEFT_X = 146, RIGHT_X = 350;  // where the companions stand

  enum class Kind : std::uint8_t {
    Away,
    AtHome,
    Kobito  // the creature sleeps, and a little worker goes in its place
  };
  /// A job that the tables don't know is away from home.
  static Kind kindOf(const Ref<WorkInfo>& info);

  static void fallAsleep(ScriptBuilder& script);
  /// Behind the creature. The lines that follow mean him.
  static void addKobito(ScriptBuilder& script, int x, int y);
  static void setKobitoSpeed(double ratio);
  /// The lines that follow mean the creature again.
  static void removeKobito(ScriptBuilder& script);
  static void poseCompanions(ScriptBuilder& script, const QString& pose);
};

/// The two creatures that come along, in one run of a script.
class WorkCompanions : public Object {
 public:
  WorkCompanions();
  ~WorkCompanions() override;

  /// Never fails: who can't have his own clothes wears the player's, or else none.
  Future<> load(const Ref<ChoicedWork>& members);
  /// On the creature's line.
  void enter(double leftX, double rightX);

  const Ref<ChoicedWork>& members() const { return members_; }

 private:
  Ref<ChoicedWork> members_;
  std::array<Ref<Loader>, 2> clips_;
};
