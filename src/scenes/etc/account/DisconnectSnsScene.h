#pragma once

#include "async/Future.h"
#include "zel/core/Scene.h"

class LoginMethodsView;
class Quorbi;
struct Person;

/// Takes ways to sign in off the player's account, one at a time; also the last one.
class DisconnectSnsScene : public Scene {
 public:
  DisconnectSnsScene();
  ~DisconnectSnsScene() override;

  Signal<> sigComplete;  // after each one

 protected:
  void initialize() override;

 private:
  using Removal = Future<Ref<Person>> (Quorbi::*)();
  void askAndRemove(Removal removal, const QString& question, const QString& done);

  Ref<LoginMethodsView> view_;
};
