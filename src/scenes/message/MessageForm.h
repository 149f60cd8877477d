#pragma once

#include "platform/base/Signal.h"

class Container;
class StageTextField;
class StampInfo;

/// What the screens for writing to another player share: the text box, and the steps between a tap
/// on "send" and the sending. The text is checked, the player agrees to its being monitored, and
/// he picks a stamp. Wherever he backs out, the screen stays as it is, with his text.
class MessageForm : public Object {
 public:
  static constexpr int LIMIT = 400;

  struct Options {
    QString text;
    QSizeF box{790, 240};
    int screenWidth = 854;
    QString stampQuestion = "このスタンプをメッセージと一緒に送りますか？";
    bool typesAbove = false;  // in a sheet over the running scene, not in a scene of its own
  };
  struct Draft {
    QString text;
    Ref<StampInfo> stamp;  // or null
    bool agreedNow = false;
  };

  /// Windows open in the screen, which keeps the form.
  MessageForm(Container& screen, Ref<Container> textContainer, Options options);
  ~MessageForm() override;

  /// Goes through the steps, and tells `sigReady` after the last.
  void submit(bool withStamp);
  Signal<const Draft&> sigReady;

  const QString& text() const;
  /// False, and an alert, for a text that is empty or too long.
  bool check() const;
  /// A null text while the operators keep the player from writing.
  static QString unlessRestricted(const QString& text);

 protected:
  void setUp() override;

 private:
  void addStamp(Draft draft);

  Container& screen_;
  Ref<Container> textContainer_;
  Options options_;
  Ref<StageTextField> field_;
};
