#pragma once

#include "zel/core/Scene.h"

class FTETextField;
class UIList;

/// A screen on which the player picks one row of a list. It closes with that row's record, or with
/// nothing when he goes back:
///
///     ValueList items{ValueMap{{"label", "3人"}, {"sub", ""}, {"value", 3}}, …};
///     SelectTextItemScene::push("募集人数", items, {this, [this](const Value& item) { … }});
///
/// Its list takes the place of the toolkit's tree, so a screen with a list builds its own again.
class SelectTextItemScene : public Scene {
 public:
  /// A picker for one choice, which ends by itself.
  static void push(const QString& title, ValueList items, PopCallback onClosed);

  /// One that is made so can be shown again and again, until its owner calls `finalizeWhenUnused`.
  SelectTextItemScene();
  ~SelectTextItemScene() override;
  /// For the next showing. Each record has a "label" and a smaller "sub".
  void refresh(const QString& title, ValueList items);

  bool globalTabVisibleOnNarrowScreen() const override { return false; }

 protected:
  void initialize() override;
  void finalize() override;

 private:
  void showItems();
  void close(const Value& item);

  QString title_;
  ValueList items_;
  Ref<Container> listContainer_;
  Ref<FTETextField> titleText_;
  Ref<UIList> list_;
  bool popping_ = false;
};
