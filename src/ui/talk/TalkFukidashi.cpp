/*
 * Types a page into four text fields, a letter at each update, and plays its commands as it
 * reaches them. refresh() and addText() lay out the raw text and set type() going; curLine_ and
 * pos_ say how far it has come. The page ends in complete(), by typing or at once by
 * completeShowText(), and that stops the updates and tells the listeners. The fields are made in
 * setUp(), so no text may be given before it.
 */
#include "ui/talk/TalkFukidashi.h"

#include "platform/art/Art.h"
#include "zel/display/Layouter.h"
#include "zel/display/UiColor.h"
#include "zel/display/text/FTETextFieldBuilder.h"

void TalkFukidashi::setUp() {
  ActorSprite::setUp();
  addChild(Art::make("common.svg#FukidashiBg"));
  tail_ = $(Art::make("common.svg#FukidashiTail")).pos(193, 223.5).addTo(this);
  for (int line = 0; line < TalkText::LINES; ++line) {
    fields_[line] = FTETextFieldBuilder::build("")
                        .width(405)
                        .size(FONT_SIZE)
                        .autoSize()
                        .color(UiColor::TEXT_BROWN)
                        .pos(19, 28 + (FONT_SIZE + LEADING) * line)
                        .addTo(this);
  }
}

TalkFukidashi::Units TalkFukidashi::refresh(const Units& text) {
  for (const auto& field : fields_) field->setText("");
  rawText_.clear();
  curLine_ = pos_ = 0;
  return addText(text);
}

TalkFukidashi::Units TalkFukidashi::addText(const Units& text) {
  if (arrow_) arrow_->removeFromParent();
  rawText_.insert(rawText_.end(), text.begin(), text.end());
  Units rest;
  // Lays out the whole page again, not just the addition, so that new letters go on in the
  // unfinished line. What has no room is also taken out of rawText_.
  lines_ = TalkText::splitBySize(rawText_, rest);
  if (curLine_ >= lines_.texts.size()) {  // it held marks alone, and has gone to the next page
    curLine_ = int(lines_.texts.size()) - 1;
    pos_ = int(lines_.texts.last().size());
  }
  isComplete_ = false;
  setUpdateFunc(&TalkFukidashi::type);
  return rest;
}

void TalkFukidashi::type() {
  // Commands come before the letter they precede. During a wait no letter is typed.
  if (!playCommands()) return;
  const QString& line = lines_.texts[curLine_];
  pos_ = std::min(pos_ + 1, int(line.size()));
  // A letter made of two surrogates must appear in one step, not cut in half.
  if (pos_ < line.size() && line[pos_].isLowSurrogate()) ++pos_;
  // A mark after a full fourth line stands on a fifth, empty one, which has no field.
  if (curLine_ < TalkText::LINES) fields_[curLine_]->setText(line.left(pos_));
  if (pos_ < line.size()) return;
  if (curLine_ + 1 == lines_.texts.size()) return complete();
  ++curLine_;
  pos_ = 0;
}

bool TalkFukidashi::playCommands() {
  for (size_t i = 0; i < lines_.commands.size(); ++i) {
    // A copy, as the original is invalidated before its value is used. Without that,
    // "*act@wave**wt@1*" would wave again when typing resumes at the same place, and the wait
    // would never end.
    CommandText command = lines_.commands[i];
    if (command.line != curLine_ || command.pos != pos_) continue;
    if (command.type == "act") {
      lines_.commands[i].invalidate();
      sigCommandAction.dispatch(command.value);
    } else if (command.type == "wt" && command.value.toDouble() > 0) {
      lines_.commands[i].invalidate();
      sleep(command.value.toDouble());
      return false;
    }
  }
  return true;
}

void TalkFukidashi::completeShowText() {
  if (unclose || isComplete_) return;
  for (int line = 0; line < TalkText::LINES; ++line) {
    fields_[line]->setText(lines_.texts.value(line));
  }
  curLine_ = int(lines_.texts.size()) - 1;
  pos_ = int(lines_.texts.last().size());
  // Actions already played have lost their type and aren't found, so none of them is repeated
  // here.
  auto last = std::find_if(lines_.commands.rbegin(), lines_.commands.rend(),
                           [](const CommandText& command) { return command.type == "act"; });
  if (last != lines_.commands.rend()) sigCommandAction.dispatch(QString(last->value));
  // Ends a wait that a "wt" may have begun.
  wakeup();
  complete();
}

void TalkFukidashi::complete() {
  bool canClose = !unclose && autoRemove;
  // In auto mode pages turn by themselves, so no arrow asks for a tap.
  if (autoModeTime <= 0 && (hasNextPage || canClose)) {
    if (!arrow_) arrow_ = Art::make("common.svg#talk_arrow");
    $(arrow_).name("talk_arrow").pos(392, 194).scale(0.8).addTo(this);
  }
  clearUpdateFunc();
  // Set before the signal, since a listener may ask isComplete().
  isComplete_ = true;
  sigCompleteShowText.dispatch();
}
