#pragma once

#include "async/Future.h"
#include "zel/core/ActorSprite.h"

class FTETextField;

/// Counts the frames of each second while it is on the stage, and shows the last count.
class FpsDisplay : public ActorSprite {
 public:
  ~FpsDisplay() override;

  void start();
  /// The second that has begun is dropped.
  void end() { clearUpdateFunc(); }
  /// Of the whole seconds; not a number without one.
  double getAvearge() const;
  /// Ends, leaves the stage and tells the average in a message box.
  Future<> report();

 protected:
  void setUp() override;

 private:
  void count();

  Ref<FTETextField> text_;
  double sampleStart_ = 0;
  int frames_ = 0;
  std::vector<int> samples_;
};
