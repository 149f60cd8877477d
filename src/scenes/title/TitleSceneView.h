#pragma once

#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "scenes/title/TitlePomul.h"
#include "ui/component/Meter.h"
#include "zel/ui/component/TmButton.h"

/// The picture of the title, with the gauge that fills while the game starts, and the buttons that
/// show when it has.
class TitleSceneView : public ViewOf<TitleSceneView> {
 public:
  static constexpr auto File = "title/title.svg";

  Part<Container> logo{this, "logo"}, meadow{this, "meadow"};
  Part<TmButton> btnStartApp{this, "btnStartApp"}, btnMenu{this, "btnMenu"};
  Part<Node> meterBg{this, "meterBg"};
  Part<Meter> meter{this, "meter"};
  Part<Text> ctfAppVersion{this, "ctfAppVersion"};
  Ref<TitlePomul> pomul;

 protected:
  void setUp() override {
    ViewOf::setUp();
    logo->addChild(Art::make<Clip>("title/logo.svg"));
    pomul = meadow->addChild(make<TitlePomul>());
    pomul->setScale(1.25);
  }
};
