#pragma once

#include "ui/popup/QuestionPopup.h"

/// Reminds the player of the day's present for looking at the contest's photos. Turned down, it
/// stays away for that day.
class PhotoBonusPopup : public QuestionPopup {
 public:
  PhotoBonusPopup();

 protected:
  bool isDue() const override;
  void accept() override;
  void decline() override;
};
