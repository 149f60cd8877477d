#pragma once

#include <QStringList>

#include "task/FutureTask.h"

class MyRoomScene;

/// Shows the friend points of a job in a window that slides in and leaves on a tap. The player has
/// the new total from the moment when it stands.
class GetFriendPointTask : public FutureTask {
 public:
  /// Each of the companions got `friendPoint`. A job that was done alone has no list of them.
  GetFriendPointTask(MyRoomScene* scene, int gotPoint, int friendPoint,
                     std::optional<QStringList> memberNames, int curFriendPoint)
      : scene_(scene),
        gotPoint_(gotPoint),
        friendPoint_(friendPoint),
        memberNames_(std::move(memberNames)),
        curFriendPoint_(curFriendPoint) {}

 protected:
  void run(const Value&) override;

 private:
  MyRoomScene* scene_;
  int gotPoint_, friendPoint_;
  std::optional<QStringList> memberNames_;
  int curFriendPoint_;
};
