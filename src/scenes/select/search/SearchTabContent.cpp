/*
 * Fills the search tab with its keyword field and with chips for the keywords that the settings
 * remember. The chips are laid out from left to right in at most three lines, and a touch on one
 * copies its keyword into the field without starting a search.
 */
#include "scenes/select/search/SearchTabContent.h"

#include "model/ClientConfig.h"
#include "platform/text/Text.h"
#include "zel/display/TouchButton.h"

namespace {

/// A keyword of the history.
class TextLabel : public TouchButton {
 public:
  explicit TextLabel(const QString& keyword) : TouchButton(draw(keyword), nullptr, 0, 0) {}
  /// How far above and below it a finger still means it.
  QMarginsF reach;

 protected:
  QRectF getTouchAreaRect() const override { return TouchButton::getTouchAreaRect() + reach; }

 private:
  static Ref<Node> draw(const QString& keyword) {
    auto ftf = make<Text>(keyword, TextStyle{.size = 18, .color = 0xFFFFFF});
    if (ftf->textWidth() > 200) {
      ftf->set(&TextStyle::width, 200);
      ftf->set(&TextStyle::shrink, true);
    }
    ftf->setPosition(8, 3);
    auto chip = make<Container>();
    chip->addChild(
        Art::make("select/search_tab.svg#LabelBg", {std::max(ftf->textWidth(), 12.) + 16, 29}));
    chip->addChild(ftf);
    return chip;
  }
};

}  // namespace

void SearchTabContent::setUp() {
  ViewOf::setUp();
  StageTextField::Look look{.fontSize = 28,
                            .blankMessage = "入力してください",
                            .width = 596,
                            .height = 64,
                            .marginWidth = 12,
                            .marginHeight = 14};
  inputText = inputPlace_->addChild(make<StageTextField>("", KeywordLimit, look, true));
  inputText->setName("inputText");
  refreshHistories();
}

void SearchTabContent::refreshHistories() {
  constexpr double LineWidth = 624, LineHeight = 44, Gap = 8;
  constexpr QMarginsF ReachOfLine[] = {{0, 28, 0, 0}, {0, 14, 0, 14}, {0, 0, 0, 28}};
  for (const Ref<Node>& chip : histories_->children()) chip->dispose();
  histories_->removeAllChildren();
  double x = 0;
  int line = 0;
  for (const QString& keyword : ClientConfig::instance().searchKeywordHistories) {
    auto chip = make<TextLabel>(keyword);
    // Text 200 wide makes a chip of 216: the second such chip starts at 224 and ends at 440, while
    // a third would end at 664 and so wraps.
    if (x + chip->width() > LineWidth) {
      x = 0;
      // A fourth line ends the loop before ReachOfLine is read past its end.
      if (++line == std::ssize(ReachOfLine)) break;
    }
    chip->reach = ReachOfLine[line];
    chip->setPosition(x, line * LineHeight);
    chip->sigTouch.add(this, [this, keyword] { inputText->setText(keyword); });
    histories_->addChild(chip);
    x += chip->width() + Gap;
  }
}
