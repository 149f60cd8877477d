#pragma once

#include <QString>

class Container;

class WebViewUtil {
 public:
  WebViewUtil() = delete;
  /// Opens one of the game's web pages over a screen, which hears nothing until it's closed.
  static void show(const QString& url, Container& container);
  /// The same for a page of help or about an event, by its plain name.
  static void showDetail(const QString& name, Container& container);
  /// Hands a web or mail address to the system. Tells the player when nothing opens it; then false.
  static bool openOutside(const QString& address);
};
