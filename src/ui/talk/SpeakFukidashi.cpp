/*
 * Shows one line in a balloon that can follow a scrolling room and ends after its life. Set-up
 * plays a leading command, then builds the text, the background as wide as that needs, and the
 * tail. addText() relies on the field made there, so it may be called only after set-up. Leaving
 * the stage for whatever reason leads to disposal.
 */
#include "ui/talk/SpeakFukidashi.h"

#include "platform/art/Art.h"
#include "platform/time/Clock.h"
#include "scenes/room/CharaRoomScene.h"
#include "script/TalkTextConverter.h"
#include "ui/talk/TalkText.h"
#include "zel/core/Director.h"
#include "zel/display/UiColor.h"
#include "zel/display/text/FTETextFieldBuilder.h"

void SpeakFukidashi::setUp() {
  ActorSprite::setUp();
  // Must come before the field is built, as it cuts the command out of text_.
  playLeadingCommand();
  field_ = FTETextFieldBuilder::build(TalkTextConverter::convert(text_))
               .width(width_ == 0 ? 800 : width_ - 2 * MARGIN_WIDTH)
               .size(FONT_SIZE)
               .autoSize()
               .color(UiColor::TEXT_BROWN)
               .pos(MARGIN_WIDTH, MARGIN_HEIGHT)
               .addTo(this);
  // Never so narrow that its round ends would cross.
  if (width_ == 0) width_ = std::max(field_->maxWidth() + 2 * MARGIN_WIDTH, 96.);
  addChildAt(Art::make("common.svg#FukidashiBg", {width_, 2 * MARGIN_HEIGHT + 1.5 * FONT_SIZE}), 0);
  tail_ = addChild(Art::make("common.svg#FukidashiTail"));
  tail_->setPosition((width_ - tail_->width()) / 2 + 2, 87);
  liveFor(firstLife_);
}

void SpeakFukidashi::playLeadingCommand() {
  // In "*act@wave*Hi" the closing asterisk is at 9, so "act@wave" is parsed and "Hi" remains.
  // Without a closing one the text stays whole.
  qsizetype end = text_.startsWith('*') ? text_.indexOf('*', 1) : -1;
  if (end < 0) return;
  CommandText command = CommandText::parse(text_.mid(1, end - 1));
  text_.remove(0, end + 1);
  auto room = Director::runningScene().as<CharaRoomScene>();
  // In other scenes, or with another type, the command is dropped without effect, though it is
  // still cut from the text.
  if (room && command.type == "act") room->setScriptTargetAction(command.value);
}

void SpeakFukidashi::addText(const QString& text, double life) {
  // What stands there has been converted already; only the addition needs it.
  field_->setText(field_->text() + TalkTextConverter::convert(text));
  liveFor(life);
}

void SpeakFukidashi::liveFor(double seconds) {
  unclose_ = seconds == 0;
  setLife(unclose_ ? std::numeric_limits<int>::max() : seconds);
}

void SpeakFukidashi::followRoom(double scroll) {
  // roomX() still needs the old scroll here, so scroll_ changes last. From x 300 and scroll 0, a
  // scroll of -50 gives x 250, and the place in the room stays 300.
  setX(roomX() + scroll);
  scroll_ = scroll;
}

void SpeakFukidashi::onRemovedFromStage() {
  ActorSprite::onRemovedFromStage();
  // Not at once: its owner has yet to hear that it left. When it left with its covered room, it
  // must not come back with that.
  Clock::next(this, [this] {
    removeFromParent();
    dispose();
  });
}
