/*
 * Plays the game through a `Driver`, tapping buttons by name and saving numbered pictures on the
 * way. `Tour::play` sets the data folder first, then lets one `Guide` go from the title to the
 * room menu, once or more for each screen size. Between rounds the old game is disposed of, while
 * the files and the picture counter carry on, so a later round meets what the earlier ones left. A
 * player whose tutorial isn't complete is taken past the opening by `skipOpening`.
 */
#include "app/Tour.h"

#include <QDir>
#include <QTemporaryDir>
#include <cstdio>

#include "app/Main.h"
#include "async/Futures.h"
#include "helper/player/TutorialStatus.h"
#include "model/player/FlagId.h"
#include "model/player/UpdateValues.h"
#include "platform/base/App.h"
#include "platform/driver/Driver.h"
#include "platform/files/Files.h"
#include "platform/stage/Stage.h"
#include "service/Services.h"
#include "service/UserDataService.h"
#include "ui/GlobalTab.h"
#include "util/InitialNameHelper.h"
#include "util/TransitSceneUtil.h"
#include "zel/core/Director.h"

namespace {

class Guide {
 public:
  explicit Guide(const QString& folder) : folder_(folder) { QDir().mkpath(folder); }

  Driver driver;

  void save(const QString& what) {
    // The counter is padded to two digits, so the pictures sort in the order they were taken: 01,
    // 02 and so on, across the rounds.
    QString name =
        QStringLiteral("%1/%2-%3.png").arg(folder_).arg(++number_, 2, 10, QChar('0')).arg(what);
    driver.savePicture(name);
    std::printf("%s\n", qUtf8Printable(name));
  }

  /// From the start into the room, past whatever this player is asked on the way.
  void play(QSize screen) {
    start(screen);
    if (!driver.until([this] { return leavesTitle(); }, 120)) {
      driver.get("btnStartApp");  // which throws, and tells what is there instead
    }
    if (!TutorialStatus::completeAll()) {
      driver.until([this] { return driver.shows("あるけない"); });
      driver.settle();
      save("opening");
      Tour::skipOpening();
    }
    playInRoom();
  }

 private:
  void start(QSize screen) {
    if (game_) {
      // The process goes on, so the scenes must end, or the next room would inherit their modes.
      Director::replaceScene(make<Scene>());
      // No driver time runs between the new scene and `dispose`, so the actors get their update by
      // hand.
      Director::actorManager().update();
      game_->dispose();
    }
    Stage::get().removeAllChildren();
    driver.resize(screen);
    game_ = Stage::get().addChild(make<Main>());
    driver.run(0.2);
  }

  // Deals with at most one page a call, and `play` repeats it through `until`. Notice, news, terms
  // and welcome give false after their tap, so the search goes on; invitation and title give true
  // and end it.
  bool leavesTitle() {
    driver.run(2);  // the news come a little after the title
    driver.settle();
    const std::pair<QString, QString> pages[] = {
        {"btnOk", "notice"},  // in front of all others
        {"btnClose", "news"},    {"btnAccept", "terms"},  {"btnStartSoon", "welcome"},
        {"btnNo", "invitation"}, {"btnStartApp", "title"}};
    // The first button found wins, so the order of the list decides when several are there at
    // once.
    for (const auto& [button, page] : pages) {
      if (!driver.find(button)) continue;
      save(page);
      driver.tap(button);
      return page == "invitation" || page == "title";
    }
    return false;
  }

  void playInRoom() {
    // Clears one thing out of the way and says whether to look again: true after a button was
    // tapped or while btnCamera is missing, false once btnCamera is there and none of the buttons
    // is.
    auto opened = [this] {
      if (driver.find("talk_arrow")) driver.tap(QPointF(480, 60));
      for (const char* button : {"キャンセル", "btnNo", "btnClose", "btnOk"}) {
        if (!driver.find(button) && !driver.shows(button)) continue;
        driver.tap(button);
        return true;
      }
      return !driver.find("btnCamera");
    };
    // The limit of 60 keeps a window that comes back again and again from holding the tour for
    // ever.
    for (int taps = 0; taps < 60 && opened(); ++taps) driver.run(1);
    driver.run(1.5);
    save("room");
    driver.tap(QPointF(480, 300));
    driver.run(0.8);
    save("menu");
  }

  QString folder_;
  Ref<Main> game_;
  int number_ = 0;
};

}  // namespace

void Tour::skipOpening() {
  auto finish = [] {
    auto update = make<UpdateValues>();
    update->flags = {FlagId::NO_TALK, FlagId::COMPLETE_OPENING_TUTORIAL};
    return $userData().talk(update);
  };
  // The flags are sent only after the names have gone through, and the move home waits for the
  // future that `finish` gives back. An error skips the steps after it.
  Futures::parallel($userData().updateUserName(InitialNameHelper::choiceUserNameAtRandom()),
                    $userData().updatePomulName(InitialNameHelper::choicePomulNameAtRandom()))
      .chain(app(), finish)
      .then(app(), [] {
        GlobalTab::instance().refreshEnabled();
        TransitSceneUtil::transitHome();
      });
}

int Tour::play(const QString& folder, const QString& data) {
  // Deletes its folder when this function returns. The guide is declared later and so is destroyed
  // first, while the files are still there.
  QTemporaryDir files;
  QDir home(data.isEmpty() ? files.path() : data);
  Files::setRoot(home.path());
  Guide guide(folder);
  // An empty folder means a new player, who gets an extra round at 960x640; with the loop that
  // makes four rounds instead of three.
  if (home.isEmpty()) guide.play(Screens[0]);
  for (QSize screen : Screens) guide.play(screen);
  return 0;
}
