#pragma once

#include "async/Future.h"
#include "util/waiting/WaitSwitch.h"
#include "zel/core/Scene.h"
#include "zel/display/LoadingIconWithDark.h"

class LoginMethodsView;
struct Person;

/// A page on which the player signs in, or gives his account a way to. When that succeeds the
/// device may play for another account, so his record is loaded anew before the page goes.
///
/// Most ways lead through the browser. The busy screen is off while he is there, and on again from
/// his return until the platform has answered.
class AbstractLoginScene : public Scene {
 public:
  int popNum = 2;        // how many scenes it goes back by when it's done
  Signal<> sigComplete;  // it has gone back, and the record is there

 protected:
  enum class Purpose : std::uint8_t { SignIn, Register };

  /// Shows the page and connects its buttons; for signing in, all but that for mail.
  Ref<LoginMethodsView> addView(const char* file, Purpose purpose);
  void loginWithMail(const QString& mail, const QString& password);
  void finalize() override;

 private:
  void connectApple(Purpose purpose);
  void askGuest(std::function<void()> goOn);
  void registerMail();
  void watchBrowser();
  /// `connectingSns` is the other service as messages call it; empty for mail.
  void await(const Future<Ref<Person>>& attempt, const QString& connectingSns,
             Future<> (*tell)(const Error&));
  void endAttempt();
  void onCompleteConnet(const QString& connectingSns);
  void reloadRecord();

  SignalCore::Handle onLeave_ = 0, onReturn_ = 0;
  int lastAttempt_ = 0;
  WaitSwitch<LoadingIconWithDark> busyScreen_;
  bool hasEnded_ = false;
};
