/*
 * Shows a message box and turns its closing into a future. On the desktop the framework's dialog
 * takes over, and the labels given here go unused.
 */
#include "zel/native/NativeUi.h"

#include "platform/window/NativeDialog.h"
#include "zel/core/Dialog.h"
#include "zel/util/OsUtil.h"

Future<> NativeUi::showAlert(const QString& title, const QString& message,
                             const QString& buttonLabel) {
  if (OsUtil::isEmulator()) return Dialog::alert(title, message);
  Completer<> closed;
  NativeDialog::show(title, message, {buttonLabel}, [closed](int) { closed.complete(); });
  return closed.future();
}

Future<bool> NativeUi::showQuestionDialog(const QString& title, const QString& message,
                                          const QString& labelYes, const QString& labelNo) {
  if (OsUtil::isEmulator()) return Dialog::confirm(title, message);
  Completer<bool> answer;
  // The choice is the position among the labels: 0 is yes, and any other number counts as no.
  NativeDialog::show(title, message, {labelYes, labelNo},
                     [answer](int choice) { answer.complete(choice == 0); });
  return answer.future();
}
