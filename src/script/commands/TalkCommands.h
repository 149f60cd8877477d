#pragma once

#include "script/Command.h"
#include "ui/talk/SelectView.h"
#include "ui/talk/TalkView.h"

// What characters say, and what the player answers.

/// Waits until the window is closed. Before a `SelectCommand` it stays open, and the script goes on
/// when the last page is written.
class TalkCommand : public CommandWith<QString> {
  using CommandWith::CommandWith;
  void run(QString text) override;
};

/// Waits until a page is written, and leaves the window open for more.
class TalkUncloseCommand : public CommandWith<QString> {
  using CommandWith::CommandWith;
  void run(QString text) override;
};

/// The pages turn by themselves, so many seconds after they are written.
class AutoTalkCommand : public CommandWith<double, QString> {
  using CommandWith::CommandWith;
  void run(double waitTime, QString text) override;
};

class SpeakCommand : public CommandWith<double, QString> {
  using CommandWith::CommandWith;
  void run(double life, QString text) override;
};

class SpeakUncloseCommand : public CommandWith<QString> {
  using CommandWith::CommandWith;
  void run(QString text) override;
};

class AdjustFukidashiCommand : public CommandWith<int, int> {
  using CommandWith::CommandWith;
  void run(int x, int y) override;
};

/// Answers and their labels, each divided by commas. The place means nothing.
class SelectCommand : public CommandWith<int, int, QString, QString> {
 public:
  using CommandWith::CommandWith;
  /// The window with the question, which closes with the answer.
  Ref<TalkView> talkView;

  QStringList labels() const override;

 private:
  void run(int x, int y, QString texts, QString labelList) override;
  void onScriptEnd() override { removeChoices(); }
  void removeChoices();

  Ref<SelectView> view_;
};

/// For a tap that no button takes.
class TapWaitCommand : public CommandWith<> {
  using CommandWith::CommandWith;
  void run() override;
};
