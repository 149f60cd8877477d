/*
 * Sets up the shared view first, as the layout and the labels need its buttons.
 */
#include "ui/dialog/TamveloQuestionDialog.h"

#include "util/TextFieldHelper.h"

void TamveloQuestionDialog::setUp() {
  TamveloDialogView::setUp();
  layOut({.title = title_, .message = message_, .alert = alertText_});
  TextFieldHelper::setTextInContainer(*btnOk, labelYes_);
  TextFieldHelper::setTextInContainer(*btnCancel, labelNo_);
}
