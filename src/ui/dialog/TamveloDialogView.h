#pragma once

#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "zel/ui/component/TmMouseTouchButton.h"

/// What all message boxes have in common: a paper as high as the message needs, one or two buttons
/// below it, and a line for a warning below these.
class TamveloDialogView : public ViewOf<TamveloDialogView> {
 public:
  static constexpr auto File = "ui/dialog.svg";
  static constexpr double FTE_WIDTH = 652;  // of the texts

  Part<TmMouseTouchButton> btnOk{this, "btnOk"}, btnCancel{this, "btnCancel"};
  Part<Text> tfAlert{this, "tfAlert"};

  /// The paper's size; the buttons' room reaches a little beyond it.
  QSizeF size() const { return size_; }

 protected:
  struct Texts {
    QString title, message, alert;  // title and alert may be empty
    double messageSize = 30;
    double width = FTE_WIDTH;
  };
  /// Once, when the view is there. A message that would push the buttons off the screen gets
  /// smaller, and in the end shorter.
  void layOut(const Texts& texts);

 private:
  QSizeF size_;
};
