#pragma once

#include "async/Future.h"
#include "zel/core/Scene.h"

class UIList;

/// What the museum's two lists have in common: a title, a close button, and rows of which a tap
/// opens something.
class MuseumListScene : public Scene {
 public:
  ~MuseumListScene() override;
  bool globalTabVisibleOnNarrowScreen() const override { return false; }

 protected:
  /// The row is in the layout toolkit's words. The notice stands in place of an empty list.
  MuseumListScene(QString title, QString rowLayout, QString emptyNotice = {});

  /// Asked whenever the screen comes to the front.
  virtual ValueList createRows() const = 0;
  /// The list takes no taps until this has completed.
  virtual Future<> openRow(int index) = 0;

  void initialize() override;

 private:
  void buildList();
  void onTapRow();

  QString title_, rowLayout_, emptyNotice_;
  Ref<Container> listContainer_;
  Ref<Node> notice_;
  Ref<UIList> list_;
};
