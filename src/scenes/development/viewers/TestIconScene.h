#pragma once

#include "zel/core/Scene.h"

class FTETextField;
class ItemIconButton;
class ItemInfo;
class SelectItemSceneView;

/// Shows the icons in the package's "item_icon/output/", the newest first, in the cells of the item
/// lists. With `LoaderService::isIconTestMode` it takes the place of the game.
class TestIconScene : public Scene {
 public:
  TestIconScene();
  ~TestIconScene() override;

  /// A blank catalogue entry whose icon is that file, or a question mark when its name tells no
  /// kind. Null for files that are no icons.
  static Ref<ItemInfo> entryOf(const QString& fileName);

  bool globalTabVisibleOnNarrowScreen() const override { return false; }

 protected:
  void initialize() override;
  void finalize() override;

 private:
  static constexpr int BUTTON_NUM = 15;
  static constexpr auto TARGET_DIRECTORY = "item_icon/output/";

  void listFolder();
  void showPage(int page);
  int maxPage() const;

  Ref<SelectItemSceneView> view_;
  Ref<FTETextField> nameText_;
  std::vector<Ref<ItemIconButton>> buttons_;
  std::vector<std::pair<QString, QDateTime>> files_;
  int curPage_ = 0;
};
