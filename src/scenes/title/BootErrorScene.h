#pragma once

#include "platform/base/Error.h"
#include "zel/core/Scene.h"

/// The end of a start that came to nothing. The player reads here what went wrong, can copy it for
/// those who help him, and starts the game again.
class BootErrorScene : public Scene {
 public:
  /// Without an error it took too long. The percentage is how far it had come.
  BootErrorScene(std::optional<Error> error, int percent);

  bool globalTabVisibleOnNarrowScreen() const override { return false; }
  /// There may be no player yet to go anywhere.
  bool globalTabEnabled() const override { return false; }
  const QString& errorDetail() const { return errorDetail_; }

 protected:
  void initialize() override;

 private:
  static void showHints();
  void copy();
  void restart();

  QString errorDetail_;
};
