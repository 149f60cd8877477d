#pragma once

#include "zel/core/Scene.h"
#include "zel/display/LayoutConst.h"

class AbstractPaginationHelper;
class UIList;

/// A screen that is mostly one list, beside the navigation bar. Its own view goes on top, so that
/// the rows scroll on under the bars.
class ListPage : public Scene {
 public:
  /// Below the title bar; and between that and a footer with page buttons.
  static constexpr double HEIGHT = LayoutConst::SCREEN_HEIGHT - LayoutConst::SCENE_BAR_HEIGHT;
  static constexpr double PAGED_HEIGHT = HEIGHT - 70;

  /// Builds the toolkit's tree of a list with that id, whose rows are laid out as `row`.
  static Ref<UIList> createList(const Ref<Container>& container, const QString& id,
                                const QString& row, double height);

  ListPage();
  ~ListPage() override;

 protected:
  /// Call it first.
  void initialize() override;
  void finalize() override;

  /// In place of the list before. `records` is asked again when the screen comes back after
  /// another one has taken the toolkit's tree.
  void showList(const QString& row, std::function<ValueList()> records);
  void hideList();
  /// The pages that `build` makes, from the first one on, and in the same way anew after another
  /// screen has taken the tree.
  void showPages(std::function<Ref<AbstractPaginationHelper>()> build);
  Signal<const Value&> sigRow;  // the record of the row that was tapped
  /// The meadow shows above a footer with page buttons. `showPages` sees to it itself.
  void liftScenery();

  /// Tells that the screen has nothing to show, and closes it.
  void closeWithError(const QString& message, const Error& error);

  Ref<Container> container_;

 private:
  void buildList();

  Ref<Node> scenery_;
  QString row_;
  std::function<ValueList()> records_;
  Ref<UIList> list_;
  Ref<AbstractPaginationHelper> paging_;
};
