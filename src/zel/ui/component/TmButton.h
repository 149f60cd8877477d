#pragma once

#include "platform/base/Value.h"
#include "zel/ui/component/TouchSprite.h"

/// The standard button. Art files draw it, screens find it in their views and listen:
///
///     <g id="btnOk" class="TmButton">…</g>
///     view->btnOk->sigTouch.add(this, &ShopScene::onOk);
///
/// A touch counts when the finger is lifted, unless it had strayed far from the button. Buttons
/// make no sound; what they do may. Touches pass through a disabled one, which stays dark.
class TmButton : public TouchSprite {
 public:
  Signal<TmButton*> sigTouch;

  bool isEnabled() const { return !isDisabled; }
  void setEnabled(bool enabled);

  Value data;  // whatever the owner attaches
  double disabledBrightness = 0.4;
  /// Shows the present state, after a change of `disabledBrightness`.
  void refresh() { updateDisplay(); }

 protected:
  void onUp(QPointF place) override;
  /// The button was used. Classes that change with it do so before they tell others.
  virtual void onTouched() { sigTouch.dispatch(this); }

  void updateDisplay() override;
  virtual void displayTouched();
  virtual void displayUntouched();
  virtual void displayDisable();
};
