#pragma once

#include <optional>

#include "async/Future.h"
#include "ui/window/AgreeMessageMonitoringResult.h"
#include "zel/display/MSprite.h"

/// Asks the player, before he writes to others, to agree that messages are monitored. It stores
/// nothing: the caller sends a changed answer to the server.
class WinAgreeMessageMonitoring : public MSprite {
 public:
  /// Asks only when the player hasn't agreed before and there is a message of his own to read.
  static Future<AgreeMessageMonitoringResult> IsAgree(Container& container,
                                                      const std::optional<QString>& message,
                                                      int width = 854);
  /// Asks in any case, for the settings.
  static Future<AgreeMessageMonitoringResult> rechoice(Container& container, int width = 854);

  explicit WinAgreeMessageMonitoring(int width) : width_(width) {}

 protected:
  void setUp() override;

 private:
  void darken();
  void answer(bool agreed);

  int width_;
  Ref<Node> blocker_;
  Completer<AgreeMessageMonitoringResult> answer_;
};
