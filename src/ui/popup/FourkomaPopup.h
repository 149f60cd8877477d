/*
 * Supplies the texts of the question; turning it down has no effect.
 */
#pragma once

#include "ui/popup/QuestionPopup.h"

/// Offers today's comic strip.
class FourkomaPopup : public QuestionPopup {
 public:
  FourkomaPopup()
      : QuestionPopup("無料でKマネーをゲット!", "今日の4コマを見て、KマネーをGETしよう！",
                      "見に行く") {}

 protected:
  bool isDue() const override;
  void accept() override;
};
