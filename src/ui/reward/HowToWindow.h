#pragma once

#include "async/Future.h"
#include "zel/display/MSprite.h"

class FTETextField;
class TmButton;

/// What the windows that list ways and conditions have in common: a title, rows with an icon and a
/// text or with a button, and a dark pane behind, a touch on which closes them.
class HowToWindow : public MSprite {
 protected:
  static constexpr double WIDTH = 714, ROW_HEIGHT = 52;

  /// In the middle of the screen. Completes when it has gone.
  Future<> open(const Ref<Container>& container);
  static Ref<Container> createPane(Object* owner, std::function<void()> onTouch);

  void addTitle(const QString& title, double size, double y);
  // These go into `rows_`.
  void addIcon(int row, const Ref<Node>& icon, QPointF offset);
  Ref<FTETextField> addText(int row, const QString& text);
  Ref<TmButton> addDetailButton(int row);
  /// The board ends so much earlier than it's drawn, and what stands at its end goes along.
  static void shorten(Node& board, Node& foot, double by);

  Ref<Container> rows_ = make<Container>();

 private:
  static double rowY(int row) { return 90 + ROW_HEIGHT * row; }
};
