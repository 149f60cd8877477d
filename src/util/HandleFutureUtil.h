#pragma once

#include "async/Future.h"

/// The ways to wait for a server call, so that each screen does it alike and the player hears of a
/// failure once:
///
///     HandleFutureUtil::syncNormal($shop().buy(item))
///         .then(this, [this](const Receipt& receipt) { show(receipt); });
///
/// Each gives back a future of its own, which settles when the busy screen has gone. What the
/// wrapper does happens even when the caller's screen has closed meanwhile.
class HandleFutureUtil {
 public:
  HandleFutureUtil() = delete;

  /// Under the busy screen. A failure shows in a message box, and the future fails at once. After
  /// the time-out, in seconds, a late reply changes nothing. A binding call, such as a purchase,
  /// has no time-out: it's waited for until it ends.
  template <class T>
  static Future<T> syncNormal(const Future<T>& call, double timeout = 20) {
    return Future<T>(normal(call.core(), timeout));
  }
  /// For as long as it takes. The future fails when the player has closed the message box.
  template <class T>
  static Future<T> syncNoTimeout(const Future<T>& call, bool showLoadingIcon = true,
                                 bool showError = true) {
    return Future<T>(noTimeout(call.core(), showLoadingIcon, showError));
  }
  /// For calls without which the game can't go on: a failure ends in the error screen, and the
  /// future never settles.
  template <class T>
  static Future<T> syncWithTransitErrorScene(const Future<T>& call) {
    return Future<T>(withTransitErrorScene(call.core()));
  }
  /// The game goes on meanwhile. An outcome without a message shows nothing.
  template <class T>
  static Future<T> asyncEasy(const Future<T>& call, const QString& successMessage,
                             const QString& errorMessage) {
    return Future<T>(easy(call.core(), successMessage, errorMessage));
  }

 private:
  using Core = Ref<FutureCore>;
  static Core normal(const Core& call, double timeout);
  static Core noTimeout(const Core& call, bool showLoadingIcon, bool showError);
  static Core withTransitErrorScene(const Core& call);
  static Core easy(const Core& call, const QString& successMessage, const QString& errorMessage);
};
