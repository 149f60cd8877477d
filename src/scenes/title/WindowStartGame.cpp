/*
 * Offers two ways into the game that both end in sigStart: at once, or when the login scene
 * reports that it is complete.
 */
#include "scenes/title/WindowStartGame.h"

#include "scenes/etc/account/QuorbiLoginScene.h"
#include "zel/core/Director.h"

void WindowStartGame::setUp() {
  ViewOf::setUp();
  btnStartSoon->sigTouch.addOnce(this, [this] { sigStart.dispatch(); });
  btnLogin->sigTouch.add(this, [this] {
    auto login = make<QuorbiLoginScene>();
    login->sigComplete.addOnce(this, [this] { sigStart.dispatch(); });
    Director::pushScene(login);
  });
}
