#pragma once

#include "zel/core/Scene.h"

/// The second page of a new notice: its message. The navigation bar is locked for as long as this
/// page lives, also under the next one.
class SendRecruitMessageScene : public Scene {
 public:
  static constexpr int LIMIT = 200;

 protected:
  void initialize() override;
};
