#pragma once

#include "async/Future.h"
#include "zel/display/MSprite.h"

class FTETextField;
class TmButton;

/// What the windows that list ways and conditions have in common: a title, rows with an icon and a
/// text or with a button, and a dark pane behind, a touch on which closes them.
class HowToWindow : public MSprite {
 protected:
  static constexpr double WIDTH = 714;

  /// In the middle of the screen. Completes when it has gone.
  Future<> open(const Ref<Container>& container);
  static Ref<Container> createPane(Object* owner, std::function<void()> onTouch);

  void addTitle(const QString& title, double size, double y);
  // These go into `rows_`.
  void addIcon(int row, const Ref<Node>& icon, QPointF offset);
  Ref<FTETextField> addText(int row, const QString& text);
  Ref<TmButton> addDetailButton(int row);

  Ref<Container> rows_ = make<Container>();
};
