/*
 * Gives an alert 652 + 150 = 802 of text width, and after the normal layout moves buttons and
 * warning right by half the extra, 75, to keep them centred.
 */
#pragma once

#include "ui/dialog/TamveloAlertDialog.h"

/// An alert for long lines.
class TamveloWideDialog : public TamveloAlertDialog {
 public:
  using TamveloAlertDialog::TamveloAlertDialog;

 protected:
  static constexpr double MORE_WIDTH = 150;

  void setUp() override {
    TamveloAlertDialog::setUp();
    for (Node* part : std::initializer_list<Node*>{btnOk.get(), btnCancel.get(), tfAlert.get()}) {
      part->setX(part->x() + MORE_WIDTH / 2);
    }
  }
  double textWidth() const override { return FTE_WIDTH + MORE_WIDTH; }
};
