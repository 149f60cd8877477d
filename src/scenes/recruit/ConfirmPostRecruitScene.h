#pragma once

#include "zel/core/Scene.h"

/// The last page of a new notice shows it whole. Posting it closes all three pages.
class ConfirmPostRecruitScene : public Scene {
 protected:
  void initialize() override;

 private:
  void post();
};
