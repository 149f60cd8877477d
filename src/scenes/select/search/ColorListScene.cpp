/*
 * Fills a fixed set of buttons with the game's colours and closes with the id of the one touched.
 * `ItemSearch` pushes this scene and turns the id back into a colour; closing it without a choice
 * starts no search.
 */
#include "scenes/select/search/ColorListScene.h"

#include "model/Master.h"
#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "zel/core/Director.h"
#include "zel/ui/component/TmButton.h"

namespace {

class ColorListSceneView : public ViewOf<ColorListSceneView> {
 public:
  static constexpr auto File = "select/color_list.svg";
  static constexpr int Choices = 16;

  Part<TmButton> closeBtn{this, "closeBtn"};

  // The indices start at 0 and the names at 1: `choice(0)` is "btn1".
  Ref<TmButton> choice(int index) { return find<TmButton>("btn" + QString::number(index + 1)); }
};

void showColor(TmButton& button, const ColorInfo& color) {
  constexpr int Rainbow = 12, Silver = 13, Gold = 14;
  button.find<Text>("label")->setText(color.name);
  button.find("fillRainbow")->setVisible(color.id == Rainbow);
  button.find("fillSilver")->setVisible(color.id == Silver);
  button.find("fillGold")->setVisible(color.id == Gold);
  ColorMatrix tint;
  for (int channel = 0; channel < 3; ++channel) {
    // Takes red, green and blue from the top down and puts them at 0, 6 and 12, the diagonal when
    // a row has five entries. 0xFF8000 gives about 0.996, 0.5 and 0.
    tint.m[channel * 6] = static_cast<float>(color.rgb >> (16 - 8 * channel) & 255) / 256;
  }
  button.find("fillColor")->setColors(tint);
}

}  // namespace

void ColorListScene::initialize() {
  auto view = addChild(make<ColorListSceneView>());
  view->closeBtn->sigTouch.add(this, [] { Director::popScene(); });
  const std::vector<ColorInfo>& colors = Master::itemInfoManager()->colors;
  for (int i = 0; i < ColorListSceneView::Choices; ++i) {
    Ref<TmButton> button = view->choice(i);
    // With fewer than 16 colours the remaining buttons are hidden; colours past the sixteenth get
    // none.
    button->setVisible(i < std::ssize(colors));
    if (!button->visible()) continue;
    showColor(*button, colors[i]);
    button->sigTouch.add(this, [id = colors[i].id] { Director::popScene(1, id); });
  }
}
