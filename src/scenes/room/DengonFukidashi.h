#pragma once

#include "zel/display/MSprite.h"

/// A board with what a player has to say to his friends.
class DengonFukidashi : public MSprite {
 public:
  explicit DengonFukidashi(QString message) : rawMessage(std::move(message)) {}

  const QString rawMessage;
  /// With two line breaks at most.
  QString formattedMessage() const;

 protected:
  void setUp() override;
};
