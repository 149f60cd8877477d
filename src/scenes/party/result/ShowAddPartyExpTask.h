#pragma once

#include "model/guest/Guest.h"
#include "model/player/ChangeValues.h"
#include "task/FutureTask.h"

class EventLevelWindow;
class Scene;

/// Shows what each guest of a party has brought the player in the event, and runs his meter up.
/// It shows nothing unless an event is on, he has gained something, and could still rise.
class ShowAddPartyExpTask : public FutureTask {
 public:
  /// `satisfied` holds the guests' grades, in their order.
  ShowAddPartyExpTask(Scene* scene, Ref<ChangeValues> changeValues, std::vector<Ref<Guest>> guests,
                      std::vector<int> satisfied)
      : scene_(scene),
        changeValues_(std::move(changeValues)),
        guests_(std::move(guests)),
        satisfied_(std::move(satisfied)) {}

 protected:
  void run(const Value&) override;
  virtual bool isDue() const;

 private:
  void closeSoon(EventLevelWindow* window);

  Scene* scene_;
  Ref<ChangeValues> changeValues_;
  std::vector<Ref<Guest>> guests_;
  std::vector<int> satisfied_;
};
