#pragma once

#include "zel/core/ActorSprite.h"

class FTETextField;

/// A single line above a character, which goes by itself. Of the markup of talks it knows a leading
/// "*act@name*" alone. Once it has left the stage, it is over.
class SpeakFukidashi : public ActorSprite {
 public:
  static constexpr int FONT_SIZE = 28, MARGIN_WIDTH = 26, MARGIN_HEIGHT = 30;

  /// With a life of 0 it stays open for more text; with a width of 0 it is as wide as its text.
  SpeakFukidashi(QString text, double life, double width = 0)
      : text_(std::move(text)), firstLife_(life), width_(width) {}

  /// Scrolls with that room from now on.
  template <class Room>
  void setRoomContainer(const Ref<Room>& room) {
    followRoom(room->x());
    room->sigSetX.add(this, &SpeakFukidashi::followRoom);
  }
  /// Its place in the room. `x` is that on the screen.
  double roomX() const { return x() - scroll_; }
  void setRoomX(double roomX) { setX(roomX + scroll_); }

  /// The balloon keeps its size, and lives so long from now on.
  void addText(const QString& text, double life);
  /// It waits for more text.
  bool unclose() const { return unclose_; }

  double width() const override { return width_; }
  const Ref<Node>& tail() const { return tail_; }

 protected:
  void setUp() override;
  void onRemovedFromStage() override;

 private:
  void playLeadingCommand();
  void liveFor(double seconds);
  void followRoom(double scroll);

  QString text_;
  double firstLife_, width_;
  double scroll_ = 0;
  bool unclose_ = false;
  Ref<FTETextField> field_;
  Ref<Node> tail_;
};
