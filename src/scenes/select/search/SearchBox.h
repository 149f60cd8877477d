#pragma once

#include "scenes/common/StageTextField.h"
#include "zel/ui/component/TmButton.h"

class Tween;

/// Stands where a picker's tabs were, and says what was searched for. Its button ends the search.
class SearchBox : public MSprite {
 public:
  Ref<TmButton> closeButton;

  void show(Container& picker, const QString& text);
  void hide();

 protected:
  static BorderedTextField::Look look();
  /// Call it last.
  void setUp() override;
  virtual void setText(const QString& text) = 0;

 private:
  void setTouchable(bool touchable);

  Ref<Tween> tween_;
};

/// For a keyword, which the player can type anew.
class SearchTextbox : public SearchBox {
 public:
  Ref<StageTextField> textField;

 protected:
  void setUp() override;
  void setText(const QString& text) override { textField->setText(text); }
};

/// For the name of a series or a colour.
class SearchListbox : public SearchBox {
 protected:
  void setUp() override;
  void setText(const QString& text) override { textField_->setText(text); }

 private:
  Ref<BorderedTextField> textField_;
};
