#pragma once

#include <QStringList>
#include <functional>

/// A message box of the device, above everything else. The game goes on below it.
class NativeDialog {
 public:
  NativeDialog() = delete;

  /// The first label is the one that goes on, a second one cancels. The answer is the label's
  /// index, or -1 when the box was closed without a choice.
  static void show(const QString& title, const QString& message, const QStringList& labels,
                   std::function<void(int)> answer);
};
