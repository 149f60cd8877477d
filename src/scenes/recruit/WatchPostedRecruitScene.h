#pragma once

#include "model/player/UserData.h"
#include "model/social/Recruit.h"
#include "zel/core/Scene.h"

/// One notice, with a picture of its poster's room. The player deletes his own; another's leads to
/// that room, or to a friend request.
class WatchPostedRecruitScene : public Scene {
 public:
  WatchPostedRecruitScene(Ref<Recruit> recruit, Ref<UserData> poster)
      : recruit_(std::move(recruit)), poster_(std::move(poster)) {}

 protected:
  void initialize() override;

 private:
  void showPictures(const Ref<Container>& face, const Ref<Container>& room);
  void askToDelete();

  Ref<Recruit> recruit_;
  Ref<UserData> poster_;
};
