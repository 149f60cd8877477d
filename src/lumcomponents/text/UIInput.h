#pragma once

#include "lumcomponents/core/LumSprite.h"
#include "lumcomponents/text/UIBlueText.h"

/// A box in which the player types one line. It takes its presses itself: no scroller passes any
/// on, and no row beneath it hears them. Its colours are those of the outline, of the field, of the
/// classic look's shadow, and of a square backdrop.
///
/// Besides `TEXT_INPUT` it sends "enter", and "focusOut", which bubbles.
class UIInput : public LumSprite {
 public:
  static constexpr auto TEXT_INPUT = "textInput";  // the player has typed
  static constexpr double WIDTH = 80;

  /// The text may carry markup. With `alt` the margins are narrow.
  UIInput(Container* parent, double x, double y, QString text, Colours colours = {},
          bool alt = false, QString prompt = {}, unsigned promptColour = UIBlueText::GREY,
          bool style7 = false);

  /// Empty while the prompt shows.
  const QString& text() const { return label_->text(); }
  void setText(const QString& text);
  void setHtmlText(const QString& markup);
  void showValue(const Value& value) override;

  const Ref<UIBlueText>& inputField() const { return label_; }
  void setInputField(const Ref<UIBlueText>& field);
  virtual void setFixwidth(double width);
  /// The keys come up.
  void focus() { label_->focus(); }
  /// Where the field stands on the stage.
  QRectF stageRect() const;

  double width() const override { return fixwidth_; }
  double height() const override;
  void destructor() override;

 protected:
  void setUp() override;
  virtual void drawOutline();

  Ref<UIBlueText> label_;
  Colours colours_;
  double fixwidth_ = WIDTH;
  bool alt_;

 private:
  double marginX() const;
  double marginY() const;
  void onEdit() { dispatchEvent(TEXT_INPUT); }

  QString firstText_, prompt_;
  unsigned promptColour_;
  bool style7_;
};
