#pragma once

#include "platform/base/Value.h"
#include "platform/display/Container.h"
#include "zel/display/Layouter.h"
#include "zel/ui/touch/Touchable.h"

class Shape;

/// A button made of pictures that code has built: item icons, rows of lists, cells. An invisible
/// rectangle around the normal picture makes it easier to hit. A disabled one keeps its touches.
///
///     $btn(make<ItemIcon>(item)).pos(40, 80).onTouch(this, &ItemScene::choose).addTo(this);
///
/// While it is touched it shows its second picture, or the normal one darker.
class TouchButton : public Touchable<Container> {
 public:
  explicit TouchButton(Ref<Node> normal, Ref<Node> touched = nullptr, double paddingWidth = 10,
                       double paddingHeight = 10)
      : normal_(std::move(normal)),
        touched_(std::move(touched)),
        paddingWidth_(paddingWidth),
        paddingHeight_(paddingHeight) {}

  Signal<TouchButton*> sigTouch;

  Value data, subData;  // whatever the owner attaches

  bool enabled() const { return !isDisabled_; }
  /// Draws the button anew: only its picture stays of what stands in it.
  void setEnabled(bool enabled);
  void setEnabledNoRefresh(bool enabled) { isDisabled_ = !enabled; }
  void refresh();

  const Ref<Node>& spriteNormal() const { return normal_; }
  void setSpriteNormal(Ref<Node> picture) { normal_ = std::move(picture); }
  const Ref<Node>& spriteTouched() const { return touched_; }
  void setSpriteTouched(Ref<Node> picture) { touched_ = std::move(picture); }

  // The rectangle that can be touched beside the picture. After a change, refresh the touch area.
  double paddingWidth() const { return paddingWidth_; }
  double paddingHeight() const { return paddingHeight_; }
  void setPaddingHeight(double height) { paddingHeight_ = height; }
  void setPadding(double width, double height);
  double touchOffsetX = 0, touchOffsetY = 0;
  double touchAddtionalWidth = 0, touchAddtionalHeight = 0;
  void refreshInputRect();

  /// On the stage it takes touches from now on, also while it is hidden.
  void addTouchArea() override;
  void refreshTouchArea(bool recreateInputRect = false);
  /// Also while touch areas are switched off.
  bool alwaysTouch = false;
  /// Keeps the area as it was when the button comes back to the stage.
  bool noRecrecateTouchAreaOnAdded = false;

  /// Of the picture.
  double width() const override;
  double height() const override;

 protected:
  void setUp() override;
  virtual void initDisplay();
  void onAddedToStage() override;
  void onVisibleChanged() override;
  void onShownAgain() override { renewArea(); }

  virtual QRectF getTouchAreaRect() const { return Touchable::getTouchAreaBounds(); }
  QRectF getTouchAreaBounds() const final { return getTouchAreaRect(); }

  void onUp(QPointF place) override;
  /// The button was used. Classes that change with it do so before they tell others.
  virtual void onTouched() { sigTouch.dispatch(this); }

  void updateDisplay() override;
  virtual void displayTouched();
  virtual void displayUntouched();
  virtual void displayDisable();
  virtual double touchedBrightness() const { return 0.7; }
  virtual double disabledBrightness() const { return 0.3; }

 private:
  bool shows(const Ref<Node>& picture) const { return picture && picture->parent() == this; }
  void showNormal();
  void takeShadeOff();
  void createInputRect();
  void removeInputRect();

  Ref<Node> normal_, touched_;
  double paddingWidth_, paddingHeight_;
  Ref<Shape> inputRect_;
  /// While it looks disabled: the picture that is dark, and its colours without and with that.
  struct {
    Ref<Node> picture;
    ColorMatrix own, dark;
  } shade_;
  bool isDisabled_ = false;
  bool wasOnStage_ = false;
};

inline Layouter<TouchButton> $btn(Ref<Node> normal, Ref<Node> touched = nullptr,
                                  double paddingWidth = 10, double paddingHeight = 10) {
  return $(make<TouchButton>(std::move(normal), std::move(touched), paddingWidth, paddingHeight));
}
