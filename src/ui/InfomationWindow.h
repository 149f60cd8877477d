#pragma once

#include <QStringList>

#include "platform/base/ClassInfo.h"
#include "platform/base/Signal.h"

/// Shows the game's own web pages: the news, events, help. A framed page slides down over the
/// screen. Links that lead elsewhere open in the device's browser; some lead to a screen of the
/// game.
///
/// While it shows, nothing below takes touches, and no banner lies over it. It goes with the screen
/// that has opened it.
class InfomationWindow {
 public:
  InfomationWindow() = delete;

  /// Without an address, the news. Drops the listeners of `sigClose`, so add yours afterwards.
  static void show(const QString& url = {});
  /// Takes it off at once, and tells nobody.
  static void immediatelyHide();
  /// Also while it slides in or out.
  static bool isShowing();
  static inline Signal<> sigClose;  // it has slid away

  /// The page that the last caller gave; empty for the news.
  static const QString& initialUrl();

  /// What pages may lead to. Links that begin so go to the device's browser.
  static QStringList outsideLinks();
  static void setOutsideLinks(const QStringList& prefixes);
};
