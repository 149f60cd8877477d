/*
 * Shows what characters say and takes the player's answer. The windows come from the runtime's
 * `talkHelper`; a command that waits goes to sleep and is woken by a signal of its view. A
 * `TalkCommand` right before a `SelectCommand` hands it the window, which the answer then closes.
 */
#include "script/commands/TalkCommands.h"

#include "helper/party/GuestHelper.h"
#include "script/ScriptRuntime.h"
#include "script/TalkTextConverter.h"
#include "ui/talk/SpeakFukidashi.h"

namespace {

/// In place, so that the guest says the same whenever that line comes again.
const QString& withGuestLines(QString& text, const Script& script) {
  // Outside a guest script, or without a current guest, the text stays as written.
  Ref<Guest> guest = script.isGuestScript ? GuestHelper::currentGuest() : nullptr;
  if (guest) text = TalkTextConverter::expandGuestVariables(text, *guest);
  return text;
}

}  // namespace

// The parameter has no name because it is a copy; the guest's lines must be written into the
// stored argument.
void TalkCommand::run(QString) {
  auto select = script()->nextCommand().as<SelectCommand>();
  const QString& text = withGuestLines(argument<0>(), *script());
  Ref<TalkView> view = runtime()->talkHelper->createOrAddView(text, false, /*autoRemove=*/!select);
  sleep();
  if (select) {
    select->talkView = view;
    auto askAtTheEnd = [this, view = view.get()] {
      if (view->hasShownAll()) wake();
    };
    view->sigCompleteShow.add(this, askAtTheEnd);
    // The text may be complete already, and then no signal would follow. This can wake at once, so
    // `sleep` has to come before it.
    askAtTheEnd();
  } else {
    view->sigRemovedFromStage().addOnce(this, [this] {
      runtime()->talkHelper->disposeTalkView();
      wake();
    });
  }
}

void TalkUncloseCommand::run(QString text) {
  Ref<TalkView> view = runtime()->talkHelper->createOrAddView(text, /*unclose=*/true);
  // Nothing is left to be written, so the script needn't wait for a signal.
  if (view->hasShownAll()) return;
  sleep();
  view->sigCompleteShow.addOnce(this, &TalkUncloseCommand::wake);
}

void AutoTalkCommand::run(double waitTime, QString) {
  const QString& text = withGuestLines(argument<1>(), *script());
  Ref<TalkView> view = runtime()->talkHelper->createOrAddView(text, false, true, waitTime);
  sleep();
  view->sigRemovedFromStage().addOnce(this, [this] {
    runtime()->talkHelper->disposeTalkView();
    wake();
  });
}

void SpeakCommand::run(double life, QString) {
  runtime()->talkHelper->showSpeakFukidashi(withGuestLines(argument<1>(), *script()), life);
}

void SpeakUncloseCommand::run(QString text) {
  runtime()->talkHelper->showOrAddSpeakFukidashi(text, 0);
}

void AdjustFukidashiCommand::run(int x, int y) {
  runtime()->talkHelper->fukidashiAjudstPoint = QPointF(x, y);
}

QStringList SelectCommand::labels() const {
  QStringList all = argument<3>().split(',');
  // `run` takes one label for each answer, so the list must not be shorter. With answers "a,b,c"
  // and labels "x,y" the third is empty; surplus labels are cut off.
  all.resize(argument<2>().count(',') + 1);  // one for each answer
  return all;
}

void SelectCommand::run(int, int, QString texts, QString) {
  std::vector<SelectItem> items;
  QStringList places = labels();
  for (const QString& text : texts.split(',')) items.push_back({places.takeFirst(), text});
  removeChoices();
  view_ = scene()->addChild(make<SelectView>(std::move(items)));
  sleep();
  view_->sigSelect.addOnce(this, [this](SelectItem chosen) {
    // The jump comes before `wake`, so that the script goes on at the label.
    script()->go(chosen.label);
    // Cleared here, so that a later run without a question before it closes no window.
    if (std::exchange(talkView, nullptr)) runtime()->talkHelper->removeTalkFukidashi();
    removeChoices();
    wake();
  });
}

void SelectCommand::removeChoices() {
  // Emptying `view_` first makes a second call, such as the one at the script's end, do nothing.
  if (auto view = std::exchange(view_, nullptr)) {
    view->removeFromParent();
    view->dispose();
  }
}

void TapWaitCommand::run() {
  sleep();
  TouchManager::sigUp.addOnce(this, &TapWaitCommand::wake);
}
