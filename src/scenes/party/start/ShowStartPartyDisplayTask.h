#pragma once

#include "model/guest/PartyEventInfo.h"
#include "task/FutureTask.h"

class Container;

/// Darkens the screen and announces the party: its name, and how many of that name there have been.
/// All of it stays when the task is over.
class ShowStartPartyDisplayTask : public FutureTask {
 public:
  /// Without a logo the name is written out.
  ShowStartPartyDisplayTask(Container* scene, Ref<PartyEventNameInfo> partyNameInfo,
                            Ref<Node> logo);
  ~ShowStartPartyDisplayTask() override;

  Ref<Node> bg, display;  // once they show
  void removeDisplay();
  void removeLogo();

 protected:
  void run(const Value&) override;

 private:
  void announce();

  Container* scene_;
  Ref<PartyEventNameInfo> partyNameInfo_;
  Ref<Node> logo_;
};
