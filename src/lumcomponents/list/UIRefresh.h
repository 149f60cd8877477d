/*
 * Shows an indicator beside a line of text and lets its owner change both together through
 * changeState, which needs the views that setUp creates and so must come after it.
 */
#pragma once

#include "lumcomponents/text/UILabel.h"
#include "lumcomponents/widget/UIActivity.h"

/// What shows above the rows of a list that is pulled down for a refresh.
class UIRefresh : public Container {
 public:
  UIRefresh(Container* parent, double x, double y, unsigned colour, QString text)
      : firstParent_(parent), colour_(colour), text_(std::move(text)) {
    setPosition(x, y);
  }

  void changeState(const QString& text, bool turning) {
    label_->setText(text);
    indicator_->setRotate(turning);
  }

 protected:
  void setUp() override {
    Container::setUp();
    // The pointer kept from the constructor is used here, so that parent must still exist when
    // setUp runs.
    firstParent_->addChild(Ref(this));
    indicator_ = make<UIActivity>(this, 0, 0, true);
    indicator_->setScale(0.3);
    label_ = make<UILabel>(this, 16, -10, text_,
                           TextFormat{.font = "Arial", .size = 14, .color = colour_});
  }

 private:
  Container* firstParent_;
  unsigned colour_;
  QString text_;
  Ref<UIActivity> indicator_;
  Ref<UILabel> label_;
};
