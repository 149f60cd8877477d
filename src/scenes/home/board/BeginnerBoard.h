#pragma once

#include "async/Future.h"
#include "helper/player/BeginnerChallengeHelper.h"
#include "zel/display/MSprite.h"

class TmButton;
class TransparentTouchButton;

/// The sheet of the nine challenges for beginners, with a stamp on each that is cleared. A touch on
/// a cell explains its challenge. `ShowBeginnerBoardTask` and `StampBeginnerBoardTask2` bring it on
/// the screen.
class BeginnerBoard : public MSprite {
 public:
  /// One that isn't touchable has no buttons.
  BeginnerBoard(const BeginnerChallengeHelper::Stamps& stamps, bool touchable);
  ~BeginnerBoard() override;

  /// Completes when the stamp has landed on that cell.
  Future<> stamp(int index);

  /// After it has moved.
  void refreshTouchArea();
  void disableButtons();
  Signal<> sigClose;

 protected:
  void setUp() override;

 private:
  Ref<Node> addStamp(int index);
  void addButtons();

  BeginnerChallengeHelper::Stamps stamps_;
  bool touchable_;
  std::vector<Ref<TransparentTouchButton>> sheetButtons_;
  Ref<TmButton> bonusButton_, closeButton_;
};
