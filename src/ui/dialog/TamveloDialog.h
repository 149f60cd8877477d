#pragma once

#include "async/Future.h"

struct AlertOptions {
  QString buttonLabel = "OK";
  bool darken = true;  // the screen behind
  QString alertText;   // a warning below the button
  bool wide = false;
  /// The box goes with the screen in front, and its future then never completes.
  bool ofScene = false;

  bool operator==(const AlertOptions&) const = default;
};

/// The game's message boxes. They stand above everything else, and while one is open the rest of
/// the game hears no touch. The futures complete when the player answers, and never fail:
///
///     TamveloDialog::showQuestionDialog("", "アイテムを捨てますか？")
///         .then(this, [this](bool yes) { if (yes) discard(); });
///
/// While a web page of the game is on the screen, which would cover them, the device's own boxes
/// take their place.
class TamveloDialog {
 public:
  TamveloDialog() = delete;

  /// The title may be empty. An equal one that is open isn't opened again: both futures complete
  /// with that box.
  static Future<> showAlert(const QString& title, const QString& message,
                            const AlertOptions& options = {});
  /// True for yes.
  static Future<bool> showQuestionDialog(const QString& title, const QString& message,
                                         const QString& labelYes = "はい",
                                         const QString& labelNo = "いいえ",
                                         const QString& alertText = {});
  /// About something that may end by itself, such as a job. The box goes with the screen that has
  /// asked, and its future then never completes.
  static Future<bool> showQuestionOfScene(const QString& title, const QString& message,
                                          const QString& labelYes = "はい",
                                          const QString& labelNo = "いいえ");
  /// A text of any length, nine lines at a time. Completes when the last page is closed.
  static Future<> showAllMessage(const QString& title, const QString& message,
                                 const AlertOptions& options = {});

  /// The game starts anew: all boxes go, and their futures never complete.
  static void dismissAll();
};
