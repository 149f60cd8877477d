#pragma once

#include "lumcomponents/core/LayoutXml.h"
#include "zel/display/text/FTETextField.h"

/// The toolkit's text. To its container it is always 200 wide and, as a single line, as high as its
/// font size, whatever it says: the rows of all lists are laid out by these measures.
class UILabel : public MSprite {
 public:
  static inline const TextFormat FORMAT{.size = 16, .color = 0x534128};

  /// The text may carry markup.
  UILabel(Container* parent, double x, double y, QString text = {}, TextFormat format = FORMAT);

  const QString& text() const { return field_->text(); }
  /// As it is. This is the one for whatever a player wrote.
  void setText(const QString& text) { field_->setText(text); }
  /// `<font size="…" color="#…">` and `<label alignH="…">` set the look of the whole label, and the
  /// text is what stands outside of all tags.
  void setHtmlText(const QString& markup);
  /// The same when it is well-formed and has a tag; otherwise as it is.
  void setXmlText(const QString& text);
  /// What a record holds: as it is, unless it is `Markup`.
  void setValue(const Value& value);
  /// Takes the look that a `font` or `label` element gives.
  void setStyleOf(const LayoutXml& xml);

  /// The width in which lines are broken and aligned.
  void setFixwidth(double width) { field_->setFieldWidth(width); }
  /// Puts the text into the middle of the width that the label counts as, and lets it shrink to
  /// that.
  void centreInOwnWidth();
  /// Stretches the text to that height. A negative one lets it shrink to fit instead.
  void setFixheight(double height);
  /// A single line gets smaller until it fits.
  bool autoSize() const { return field_->autoScale(); }
  void setAutoSize(bool shrink) { field_->setAutoScale(shrink); }
  bool multiline() const { return field_->multiline(); }
  void setMultiline(bool multiline) { field_->setMultiline(multiline); }
  TextFormat getTextFormat() const { return field_->textFormat(); }
  void setTextFormat(const TextFormat& format) { field_->setTextFormat(format); }
  bool displayAsPassword = false;  // kept for the inputs; a label shows its text all the same
  const Ref<FTETextField>& field() const { return field_; }

  double width() const override { return Width; }
  double height() const override { return multiline() ? field_->height() : field_->size(); }

 protected:
  void setUp() override;

 private:
  static constexpr double Width = 200;

  void align(const QString& alignH, bool right);
  void setFont(const QString& size, const QString& colour);

  Container* firstParent_;
  QString firstText_;
  TextFormat firstFormat_;
  Ref<FTETextField> field_;
};
