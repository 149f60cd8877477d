/*
 * Runs a transition as a chain of update functions: each step names its successor, sleeps for the
 * length of its own movement, and then sends its signals and starts that movement.
 */
#include "zel/transitions/SerialTransition.h"

namespace {

constexpr double Spare = 0.1;  // so that a movement has surely reached its end

}  // namespace

void SerialTransition::setUp() {
  Transition::setUp();
  setUpdateFunc(&SerialTransition::playOut);
}

void SerialTransition::playOut() {
  setUpdateFunc(&SerialTransition::playIn);
  // With 0.5 seconds out and a wait of 0.2, the next step is put off by 0.8.
  sleep(outTime_ + Spare + waitTime_);
  sigStratTransition.dispatch();
  playOutTransitionTween();
}

void SerialTransition::playIn() {
  setUpdateFunc(&SerialTransition::finish);
  sleep(inTime_ + Spare);
  sigOldSceneScreenOut.dispatch();
  sigNewSceneScreenIn.dispatch();
  // Looked at after the signals, since the director answers inside them.
  if (newScene) newScene->setVisible(true);
  playInTransitionTween();
}

void SerialTransition::finish() {
  clearUpdateFunc();
  sigCompleteTranstion.dispatch();
  removeFromParent();
}
