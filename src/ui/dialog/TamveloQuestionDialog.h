/*
 * Keeps the texts of a question until setUp lays them out and writes the labels on btnOk and
 * btnCancel. Title and message must be given; the labels have defaults, and an empty alertText
 * means no warning.
 */
#pragma once

#include "ui/dialog/TamveloDialogView.h"

/// A question with a button for yes and one for no.
class TamveloQuestionDialog : public TamveloDialogView {
 public:
  TamveloQuestionDialog(QString title, QString message, QString labelYes = "はい",
                        QString labelNo = "いいえ", QString alertText = {})
      : title_(std::move(title)),
        message_(std::move(message)),
        labelYes_(std::move(labelYes)),
        labelNo_(std::move(labelNo)),
        alertText_(std::move(alertText)) {}

 protected:
  void setUp() override;

 private:
  QString title_, message_, labelYes_, labelNo_, alertText_;
};
