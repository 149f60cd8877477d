#pragma once

#include "scenes/development/DevelopmentListScene.h"

/// Fetches a job's animation from the content server's "work_anime_test/", anew each time, to see
/// how fast the device plays it.
class SelectWorkAnimeScene : public DevelopmentListScene {
 protected:
  void fillLists() override;

 private:
  void fetch(const QString& name);
};
