#pragma once

#include <array>

#include "model/UserData.h"

/// The job that the player has chosen, and who is to come along.
// To come: the spare pomul.
class ChoicedWork : public Object {
 public:
  explicit ChoicedWork(Ref<WorkInfo> info) : info(std::move(info)) {}

  Ref<WorkInfo> info;
  std::array<Ref<UserData>, 2> users;  // null for an empty place
};
