#pragma once

#include "platform/art/View.h"
#include "platform/text/Text.h"

/// Tells, at the foot of a picker's panel, why the chosen item can't be used yet. 248 × 88; hidden
/// at first.
class AlertYellowText : public ViewOf<AlertYellowText> {
 public:
  static constexpr auto File = "party/alert_yellow.svg";
  Part<Text> tfText{this, "tfText"};

  /// Things with that parameter need that much of the level of that name.
  void showLock(const QString& key, const QString& levelName, int level) {
    tfText->setText("『" + key + "』は\n" + levelName + "\n" + QString::number(level) +
                    "以上で配置可能");
    setVisible(true);
  }

 protected:
  void setUp() override {
    ViewOf::setUp();
    setVisible(false);
  }
};
