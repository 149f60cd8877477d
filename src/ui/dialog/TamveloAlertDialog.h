#pragma once

#include "ui/dialog/TamveloDialogView.h"

/// A message with one button. Error texts are long, so they are written smaller.
class TamveloAlertDialog : public TamveloDialogView {
 public:
  TamveloAlertDialog(QString title, QString message, QString buttonLabel = "OK",
                     QString alertText = {})
      : title_(std::move(title)),
        message_(std::move(message)),
        buttonLabel_(std::move(buttonLabel)),
        alertText_(std::move(alertText)) {}

 protected:
  void setUp() override;
  virtual double textWidth() const { return FTE_WIDTH; }

 private:
  QString title_, message_, buttonLabel_, alertText_;
};
