/*
 * Shows the messages in order by taking the first from the list and calling itself when its box is
 * closed.
 */
#pragma once

#include <QStringList>

#include "task/FutureTask.h"
#include "ui/dialog/TamveloDialog.h"

/// Message boxes, each when the one before is closed.
class ShowAlertMultiDialogTask : public FutureTask {
 public:
  explicit ShowAlertMultiDialogTask(QStringList messages) : messages_(std::move(messages)) {}

 protected:
  void run(const Value&) override { showNext(); }

 private:
  void showNext() {
    // Reached after the last box, and at once for an empty list, which completes without showing
    // anything.
    if (messages_.isEmpty()) return complete();
    TamveloDialog::showAlert("", messages_.takeFirst())
        .then(this, &ShowAlertMultiDialogTask::showNext);
  }

  QStringList messages_;
};
