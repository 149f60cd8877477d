#pragma once

#include "zel/display/MSprite.h"

/// A board with what a player has to say to his friends.
class DengonFukidashi : public MSprite {
 public:
  /// What would take more lines than that is written smaller.
  explicit DengonFukidashi(QString message, std::optional<int> mostLines = {})
      : rawMessage(std::move(message)), mostLines_(mostLines) {}

  const QString rawMessage;
  /// With two line breaks at most.
  QString formattedMessage() const;

 protected:
  void setUp() override;

 private:
  std::optional<int> mostLines_;
};
