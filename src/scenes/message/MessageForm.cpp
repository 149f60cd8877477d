/*
 * Puts a text field into the given container and leads a draft to the point where it can be sent.
 * submit checks the text, asks for consent to monitoring, has a stamp chosen if one is wanted, and
 * then dispatches sigReady. A step that fails or is declined ends the chain without a signal. The
 * sending itself is left to the listener.
 */
#include "scenes/message/MessageForm.h"

#include "model/Master.h"
#include "model/player/UserData.h"
#include "model/social/StampInfo.h"
#include "scenes/common/StageTextField.h"
#include "ui/stamp/StampHelper.h"
#include "ui/window/WinAgreeMessageMonitoring.h"
#include "util/InputTextValidator.h"
#include "zel/time/GameClock.h"

MessageForm::MessageForm(Container& screen, Ref<Container> textContainer, Options options)
    : screen_(screen), textContainer_(std::move(textContainer)), options_(std::move(options)) {}

// Defined here because the header only declares StageTextField, while releasing field_ may need
// the whole type.
MessageForm::~MessageForm() = default;

void MessageForm::setUp() {
  Object::setUp();
  StageTextField::Look look{.fontSize = 28,
                            .blankMessage = "メッセージを入力してください",
                            .width = options_.box.width(),
                            .height = options_.box.height(),
                            .multiline = true};
  field_ = textContainer_->addChild(make<StageTextField>(options_.text, LIMIT, look));
  field_->setName("messageText");
  field_->notSceneTransit = options_.typesAbove;
}

void MessageForm::submit(bool withStamp) {
  if (!check()) return;
  WinAgreeMessageMonitoring::IsAgree(screen_, text(), options_.screenWidth)
      .then(this, [this, withStamp](const AgreeMessageMonitoringResult& consent) {
        if (!consent.available()) return;
        Draft draft{text(), nullptr, consent.isChanged};
        withStamp ? addStamp(draft) : sigReady.dispatch(draft);
      });
}

void MessageForm::addStamp(Draft draft) {
  StampHelper::choiceStamp(options_.stampQuestion).then(this, [this, draft](int stampId) mutable {
    // An id without a StampInfo gives null and stops here, so submit with a stamp never reports a
    // draft that lacks one.
    draft.stamp = Master::getStampInfoById(stampId);
    if (draft.stamp) sigReady.dispatch(draft);
  });
}

const QString& MessageForm::text() const {
  return field_->text();
}

bool MessageForm::check() const {
  return InputTextValidator::check(text(), LIMIT);
}

QString MessageForm::unlessRestricted(const QString& text) {
  const QDateTime& until = UserData::viewer()->textInputRestriction;
  // A restriction until 12:00 is over at 12:00 sharp, and an invalid time means that there is
  // none.
  return until.isValid() && GameClock::now() < until ? QString() : text;
}
