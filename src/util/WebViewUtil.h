#pragma once

#include <QString>

class Container;

class WebViewUtil {
 public:
  WebViewUtil() = delete;
  /// Opens one of the game's web pages over a screen, which hears nothing until it's closed.
  static void show(const QString& url, Container& container);
};
