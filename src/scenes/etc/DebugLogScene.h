#pragma once

#include "zel/core/Scene.h"

class File;
class TmButton;
class UIPages;

/// Lists the files of `LocalLogUtil`, the newest first, and shows one. It is in the players'
/// program too, where the Other menu leads the listed developers to it.
class DebugLogScene : public Scene {
 public:
  DebugLogScene();
  ~DebugLogScene() override;

 protected:
  void initialize() override;
  void finalize() override;

 private:
  void listFiles();
  void showFile(const File& file);
  void backToList();

  Ref<Container> uiContainer_;
  Ref<UIPages> pages_;
  Ref<TmButton> btnReturn_;
};
