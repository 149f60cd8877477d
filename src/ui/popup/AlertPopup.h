/*
 * Shows a title and text given by the subclass.
 */
#pragma once

#include "async/Futures.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/popup/Popup.h"

/// A popup that tells the player something.
class AlertPopup : public Popup {
 public:
  Future<> show() override {
    // Asked only now, since the reason may have gone while the popup was waiting.
    return isDue() ? TamveloDialog::showAlert(title_, body_) : Futures::success();
  }

 protected:
  AlertPopup(QString title, QString body) : title_(std::move(title)), body_(std::move(body)) {}
  virtual bool isDue() const = 0;

 private:
  QString title_, body_;
};
