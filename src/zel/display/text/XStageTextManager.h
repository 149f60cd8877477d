#pragma once

#include "platform/text/TextInput.h"

/// The native text fields on screen. They lie above everything that the game draws, so whoever
/// opens something that must cover them hides them all meanwhile.
class XStageTextManager {
 public:
  XStageTextManager() = delete;

  static void hideAll() { setVisible(false); }
  static void showAll() { setVisible(true); }

  // For `XStageText`.

  static void add(const Ref<TextInput>& input);
  static void remove(const Ref<TextInput>& input);

 private:
  static void setVisible(bool visible);
};
