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
///
/// These, and the ways to wait for anything else, by what the player sees meanwhile, by who tells
/// him of a failure, and by how long they wait. The busy screen goes after 90 s at the latest, and
/// in the last three after 30 s unless they are told otherwise. A binding call, such as a purchase,
/// is always waited for until it ends, and keeps the busy screen.
///
///     syncNormal                  busy screen   a message box      20 s
///     syncQuietly                 busy screen   the caller         20 s
///     syncNoTimeout               busy screen   a message box      to the end
///     syncWithTransitErrorScene   busy screen   the error screen   to the end
///     asyncEasy                   the game      a short notice     to the end
///     LoadingIcon::showDuring     the game      the caller         to the end
///     BusyWait::during            busy screen   the caller         to the end
///     LoadingIconWithDark::show   busy screen   the caller         until it's hidden
///     WaitSwitch                  either icon   the caller         until it's switched off
class HandleFutureUtil {
 public:
  HandleFutureUtil() = delete;

  /// The future fails at once, while the message box shows. After the time-out, in seconds, a late
  /// reply changes nothing.
  template <class T>
  static Future<T> syncNormal(const Future<T>& call, double timeout = 20) {
    return Future<T>(normal(call.within(timeout).core()));
  }
  /// For screens that have words of their own for a failure.
  template <class T>
  static Future<T> syncQuietly(const Future<T>& call, double timeout = 20) {
    return syncNoTimeout(call.within(timeout), /*showLoadingIcon=*/true, /*showError=*/false);
  }
  /// The future fails when the player has closed the message box.
  template <class T>
  static Future<T> syncNoTimeout(const Future<T>& call, bool showLoadingIcon = true,
                                 bool showError = true) {
    return Future<T>(noTimeout(call.core(), showLoadingIcon, showError));
  }
  /// For calls without which the screen can't go on: `transitErrorScene` has a failure, and the
  /// caller doesn't hear of it.
  template <class T>
  static Future<T> syncWithTransitErrorScene(const Future<T>& call) {
    return Future<T>(withTransitErrorScene(call.core()));
  }
  /// An outcome without a message shows nothing.
  template <class T>
  static Future<T> asyncEasy(const Future<T>& call, const QString& successMessage,
                             const QString& errorMessage) {
    return Future<T>(easy(call.core(), successMessage, errorMessage));
  }

 private:
  using Core = Ref<FutureCore>;
  static Core normal(const Core& call);
  static Core noTimeout(const Core& call, bool showLoadingIcon, bool showError);
  static Core withTransitErrorScene(const Core& call);
  static Core easy(const Core& call, const QString& successMessage, const QString& errorMessage);
};
