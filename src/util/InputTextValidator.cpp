/*
 * Shows the fault that validate() finds and answers at once, without waiting for the alert.
 */
#include "util/InputTextValidator.h"

#include "ui/dialog/TamveloDialog.h"

bool InputTextValidator::check(const QString& text, int maxLength, const QString& fieldName) {
  QString fault = validate(text, maxLength, fieldName);
  if (!fault.isEmpty()) TamveloDialog::showAlert("エラー", fault);
  return fault.isEmpty();
}
