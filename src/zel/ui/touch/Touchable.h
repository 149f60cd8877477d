#pragma once

#include "zel/ui/touch/HasTouchArea.h"
#include "zel/ui/touch/TouchManager.h"

class Node;

namespace touch_detail {
QRectF placeOnStage(const Node& node);
QString describe(const Node& node);
bool isHidden(const Node& node);  // itself or its parent
}  // namespace touch_detail

/// Gives a node class a touch area. The area is measured when the node reaches the stage, and goes
/// when it leaves; whoever moves the node in between calls `refreshTouchArea`.
template <class Base>
class Touchable : public Base, public HasTouchArea {
 public:
  using Base::Base;

  /// For the area when it is next measured. Windows put theirs above what they cover.
  int touchPriority = 0;

  /// Takes touches from now on, unless it is off the stage or hidden.
  virtual void addTouchArea() {
    if (this->isOnStage() && !touch_detail::isHidden(*this)) registerArea();
  }
  void removeTouchArea() {
    unregisterArea();
    forgetTouch();
  }
  /// Measures the area anew. A finger on it stays there.
  void refreshTouchArea() {
    unregisterArea();
    if (area_) {
      area_->rect = getTouchAreaBounds();
      area_->priority = touchPriority;
    }
    addTouchArea();
    if (!isRegistered()) forgetTouch();
  }

  Ref<TouchArea> getTouchArea() const override { return area_; }
  QString touchInfo() const override { return touch_detail::describe(*this); }

  void dispose() override {
    removeTouchArea();
    Base::dispose();
  }

 protected:
  /// Where it can be touched, on the stage.
  virtual QRectF getTouchAreaBounds() const { return touch_detail::placeOnStage(*this); }

  // The finger, wherever on the stage it is. Out comes instead of up when it has gone too far.
  virtual void onDown(QPointF /*place*/) {
    isTouched_ = true;
    updateDisplay();
  }
  virtual void onMove(QPointF /*place*/) {}
  virtual void onUp(QPointF /*place*/) {
    isTouched_ = false;
    updateDisplay();
  }
  virtual void onOut() {
    isTouched_ = false;
    updateDisplay();
  }
  /// Shows whether it is touched.
  virtual void updateDisplay() {}
  bool isTouched() const { return isTouched_; }

  /// Whoever can't be touched any more isn't touched either.
  virtual void forgetTouch() {
    if (!isTouched_) return;
    isTouched_ = false;
    updateDisplay();
  }

  /// For `onVisibleChanged`: hidden it takes no touches, and shown again it's measured anew.
  void followVisibility() {
    if (!this->isOnStage()) return;
    removeTouchArea();
    if (!this->visible()) return;
    measureNewArea();
    addTouchArea();
  }

  /// For `onShownAgain`. It stays the same area, so that a finger on it isn't lost.
  void renewArea() {
    if (this->isOnStage()) refreshTouchArea();
  }

  void onRemovedFromStage() override {
    removeTouchArea();
    Base::onRemovedFromStage();
  }

  void measureNewArea() {
    unregisterArea();
    area_ =
        make<TouchArea>(getTouchAreaBounds(), touchPriority, /*alwaysTouch=*/false, touchInfo());
    area_->owner = WeakRef<Node>(this);
  }
  void registerArea() {
    if (!area_) measureNewArea();
    if (isRegistered()) return;
    area_->sigDown.add(this, &Touchable::onDown);
    area_->sigMove.add(this, &Touchable::onMove);
    area_->sigUp.add(this, &Touchable::onUp);
    area_->sigOut.add(this, &Touchable::onOut);
    TouchManager::addArea(area_);
  }
  bool isRegistered() const { return area_ && area_->sigDown.has(this, &Touchable::onDown); }
  void unregisterArea() {
    if (!area_) return;
    area_->sigDown.remove(this, &Touchable::onDown);
    area_->sigMove.remove(this, &Touchable::onMove);
    area_->sigUp.remove(this, &Touchable::onUp);
    area_->sigOut.remove(this, &Touchable::onOut);
    TouchManager::removeArea(area_);
  }

  Ref<TouchArea> area_;

 private:
  bool isTouched_ = false;
};
