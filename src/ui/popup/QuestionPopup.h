#pragma once

#include "async/Futures.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/popup/Popup.h"

/// A popup that invites the player to something, which he may turn down. It goes with its screen.
class QuestionPopup : public Popup {
 public:
  Future<> show() override {
    if (!isDue()) return Futures::success();
    return TamveloDialog::showQuestionOfScene(title_, body_, labelYes_, "キャンセル")
        .chain(this, [this](bool yes) { yes ? accept() : decline(); });
  }

 protected:
  QuestionPopup(QString title, QString body, QString labelYes)
      : title_(std::move(title)), body_(std::move(body)), labelYes_(std::move(labelYes)) {}
  virtual bool isDue() const = 0;
  virtual void accept() = 0;
  virtual void decline() {}

 private:
  QString title_, body_, labelYes_;
};
