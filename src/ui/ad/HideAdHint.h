#pragma once

#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "zel/util/OsUtil.h"

/// Stands below windows that offer a video: it can be had without advertising too.
class HideAdHint : public ViewOf<HideAdHint> {
 public:
  static constexpr auto File = "ui/hint_hide_ad.svg";
  static bool isNeedShow() { return true; }

  Part<Text> tfText{this, "tfText"};

 protected:
  void setUp() override {
    ViewOf::setUp();
    if (!OsUtil::isIos()) return;
    QString text = tfText->text();
    tfText->setText(text.replace(text.indexOf("500円"), 4, "600円"));
  }
};
