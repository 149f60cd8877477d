/*
 * Lays out a message box with a single button, by hiding the cancel button and moving the other
 * one left.
 */
#include "ui/dialog/TamveloAlertDialog.h"

#include "util/TextFieldHelper.h"

namespace {

bool tellsOfAnError(const QString& message) {
  // Case counts: "Error 5" is written at 20, while "ERROR" stays at 30.
  for (const char* word : {"error", "Error", "exception", "Exception"}) {
    if (message.contains(QLatin1String(word))) return true;
  }
  return false;
}

}  // namespace

void TamveloAlertDialog::setUp() {
  TamveloDialogView::setUp();
  layOut({.title = title_,
          .message = message_,
          .alert = options_.alertText,
          .messageSize = tellsOfAnError(message_) ? 20. : 30.,
          .width = textWidth()});
  TextFieldHelper::setTextInContainer(*btnOk, options_.buttonLabel);
  btnCancel->setVisible(false);
  btnOk->setX(btnOk->x() - 162);
}
