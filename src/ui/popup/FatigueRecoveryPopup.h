#pragma once

#include "model/player/UserData.h"
#include "ui/popup/QuestionPopup.h"

/// Offers a tired creature its free recovery, while it is at work.
class FatigueRecoveryPopup : public QuestionPopup {
 public:
  FatigueRecoveryPopup()
      : QuestionPopup("つかれ回復",
                      "動画広告を見て、つかれを10回復しよう。\n( 現在のつかれ: " +
                          QString::number(UserData::viewer()->fatigue) + " )",
                      "回復する") {}

 protected:
  bool isDue() const override { return UserData::viewer()->fatigue >= 20; }
  void accept() override;
};
