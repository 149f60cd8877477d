#pragma once

#include "model/guest/PartyEventData.h"
#include "task/FutureTask.h"

class Container;

/// A congratulation in a party event, above all screens. It tells the server that it was shown, and
/// doesn't wait for the answer: after a failure it is due again.
class CompletionTask : public FutureTask {
 protected:
  /// One of `party/top/completion.svg`, until a tap.
  void showPicture(const char* name, const QString& count, PartyEventData::Flag flag);
  static void noteAsTold(PartyEventData::Flag flag);
};

/// All guests have come; it shows how many items are owned.
class ShowCompleteGuestTask : public CompletionTask {
 protected:
  void run(const Value&) override;
};

/// All items are owned; it shows how many guests have come.
class ShowCompleteItemTask : public CompletionTask {
 protected:
  void run(const Value&) override;
};

/// Both. It completes while the window about the guests' coins still shows.
class ShowEventClearTask : public CompletionTask {
 protected:
  void run(const Value&) override;
};

/// All certificates of the event are won.
class ShowCompleteFullTask : public CompletionTask {
 protected:
  void run(const Value&) override;
};
