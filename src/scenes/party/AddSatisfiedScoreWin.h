#pragma once

#include "async/Future.h"
#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "zel/ui/component/TmButton.h"

/// Tells that a guest is easier to satisfy from now on.
class AddSatisfiedScoreWin : public ViewOf<AddSatisfiedScoreWin> {
 public:
  static constexpr auto File = "party/add_score.svg";

  /// Slides in, and leaves by its button alone. Completes when it has gone.
  static Future<> show(const Ref<Container>& container, int score, const QString& title);

  /// Without its button it is part of another display.
  explicit AddSatisfiedScoreWin(QString title = {}, int score = 0, bool removeButton = false)
      : title_(std::move(title)), score_(score), removeButton_(removeButton) {}

 protected:
  void setUp() override;

 private:
  QString title_;
  int score_;
  bool removeButton_;
  Part<Text> tfTitle{this, "tfTitle"}, tfMain{this, "tfMain"};
  Part<TmButton> okButton{this, "okButton"};
};
