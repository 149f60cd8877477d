#pragma once

#include <array>

#include "ui/talk/TalkText.h"
#include "zel/core/ActorSprite.h"

class FTETextField;

/// The balloon of a `TalkView`: four lines in which a page is typed, a letter a frame.
class TalkFukidashi : public ActorSprite {
 public:
  static constexpr int FONT_SIZE = 28, LEADING = 14, WIDTH = 442;
  using Units = std::vector<TalkText::Unit>;

  TalkFukidashi(bool unclose, bool autoRemove) : unclose(unclose), autoRemove(autoRemove) {}

  // The arrow shows only on a page that a tap will turn or close.
  bool unclose, autoRemove;
  bool hasNextPage = false;
  double autoModeTime = -1;

  /// Begins a new page, or types on after what stands there. Both give back what has no room.
  [[nodiscard]] Units refresh(const Units& text);
  [[nodiscard]] Units addText(const Units& text);
  /// Shows the whole page at once and plays its last action. Not while `unclose` is set.
  void completeShowText();
  bool isComplete() const { return isComplete_; }

  Signal<> sigCompleteShowText;
  Signal<const QString&> sigCommandAction;

  const Ref<Node>& tail() const { return tail_; }

 protected:
  void setUp() override;

 private:
  void type();
  /// False when one of them holds the typing.
  bool playCommands();
  void complete();

  Units rawText_;
  TalkText::Lines lines_;
  int curLine_ = 0, pos_ = 0;
  bool isComplete_ = false;
  std::array<Ref<FTETextField>, TalkText::LINES> fields_;
  Ref<Node> tail_, arrow_;
};
