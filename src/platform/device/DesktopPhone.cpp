/*
 * Puts desktop substitutes behind the interfaces through which the game reaches a phone's
 * services. install() sets the push service for both systems, then either the navigation bar or
 * the tracking question and Apple's sign-in. The questions go through the caller's `ask`, whose
 * answer is the index of the chosen label.
 */
#include "platform/device/DesktopPhone.h"

#include <QUuid>

#include "platform/device/AppleSignIn.h"
#include "platform/device/PushService.h"
#include "platform/device/SystemBar.h"
#include "platform/device/Tracking.h"
#include "platform/files/Files.h"
#include "platform/time/Clock.h"
#include "platform/window/GameWindow.h"

namespace {

/// Hands out a token of its own making. No message ever arrives by it.
class DesktopPushService : public PushService {
 public:
  explicit DesktopPushService(DesktopPhone::Ask ask) : ask_(std::move(ask)) {}

  void start(const Setup&) override {}
  // The file counts before the remembered answer, so a yes from an earlier run holds without a new
  // question.
  Status status() const override { return consent().exists() ? Status::Authorised : answer_; }

  void requestAuthorisation(std::function<void(Status)> onAnswer) override {
    if (status() != Status::NotDetermined) {
      // PushService promises never to call back during the call, so a known answer waits for the
      // clock.
      Clock::next(this, [=, this] { onAnswer(status()); });
      return;
    }
    ask_("通知", "「ぽむる」は通知を送信します。よろしいですか？", {"許可", "許可しない"},
         [self = Ref(this), onAnswer](int choice) {
           // Label 0 is the yes; whatever else comes back counts as a no.
           self->answer_ = choice == 0 ? Status::Authorised : Status::Denied;
           // If it can't be kept, the next start asks again.
           if (choice == 0) (void)consent().write(QUuid::createUuid().toByteArray(QUuid::Id128));
           onAnswer(self->answer_);
         });
  }

  void registerDevice(std::function<void(const QString&)> onToken,
                      std::function<void(const QString&)> onFailure) override {
    // The status is ignored, since the file decides: if there is no token to read, even after a
    // yes, onFailure is called.
    requestAuthorisation([=](Status) {
      Result<QByteArray> token = consent().read();
      token ? onToken(QString::fromLatin1(*token)) : onFailure("notifications aren't allowed");
    });
  }

 private:
  /// Holds the token.
  static File consent() { return Files::documents("desktop_push"); }

  DesktopPhone::Ask ask_;
  Status answer_ = Status::NotDetermined;
};

}  // namespace

void DesktopPhone::install(System system, const Ask& ask) {
  PushService::set(make<DesktopPushService>(ask));
  if (system == System::Android) {
    SystemBar::setSystem([](bool visible) {
      if (GameWindow* window = GameWindow::current()) window->showSystemBar(visible);
    });
    return;
  }
  // The handlers keep their own copy of `ask`, as they are called after install() has returned.
  Tracking::setSystem([ask](const Tracking::Answer& answer) {
    ask("トラッキング", "「ぽむる」が他社のアプリやWebサイトでの行動を追跡することを許可しますか？",
        {"許可", "許可しない"},
        [answer](int choice) { answer(choice == 0 ? "authorized" : "denied"); });
  });
  AppleSignIn::set([ask](auto onToken, auto onFailure) {
    ask("Appleでサインイン", "どのApple IDでサインインしますか？",
        {"テスト用ID 1", "キャンセル", "テスト用ID 2"}, [=](int choice) {
          // Label 1 in the middle is the cancel button, so the two IDs are 0 and 2.
          if (choice != 0 && choice != 2) return onFailure("Cancelled");
          onToken(choice == 0 ? "desktop-apple-id-1" : "desktop-apple-id-2");
        });
  });
}
