#pragma once

#include <array>

#include "async/Future.h"
#include "model/player/UserData.h"

/// The job that the player has chosen, and who is to come along.
class ChoicedWork : public Object {
 public:
  explicit ChoicedWork(Ref<WorkInfo> info) : info(std::move(info)) {}
  /// Of a job that has begun. A companion whose record isn't at hand leaves his place empty.
  static Ref<ChoicedWork> of(const Work& work);
  /// The same, once their records have been fetched. Those that don't come have an empty place.
  static Future<Ref<ChoicedWork>> load(const Work& work);

  Ref<WorkInfo> info;
  std::array<Ref<UserData>, 2> users;  // null for an empty place

  // Between the screen of companions and its picker.
  int lastIndex = 0;       // the place to be filled
  bool isChanged = false;  // it was, and hasn't been drawn yet

  // A spare creature stands in an empty place. The server never hears of it.
  Ref<UserData> getUserDataOrDummy(int index) const;
  QStringList getUserNames() const;
};
