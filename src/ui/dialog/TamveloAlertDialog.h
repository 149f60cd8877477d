#pragma once

#include "ui/dialog/TamveloDialog.h"
#include "ui/dialog/TamveloDialogView.h"

/// A message with one button. Error texts are long, so they are written smaller.
class TamveloAlertDialog : public TamveloDialogView {
 public:
  TamveloAlertDialog(QString title, QString message, AlertOptions options)
      : title_(std::move(title)), message_(std::move(message)), options_(std::move(options)) {}

  bool says(const QString& title, const QString& message, const AlertOptions& options) const {
    return title == title_ && message == message_ && options == options_;
  }

  Completer<> closed;

 protected:
  void setUp() override;
  virtual double textWidth() const { return FTE_WIDTH; }

 private:
  QString title_, message_;
  AlertOptions options_;
};
