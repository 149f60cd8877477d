#include "app/Tour.h"

#include <QDir>
#include <QTemporaryDir>
#include <cstdio>

#include "app/Main.h"
#include "platform/driver/Driver.h"
#include "platform/files/Files.h"
#include "platform/stage/Stage.h"
#include "scenes/room/Chara.h"

namespace {

class Guide {
 public:
  explicit Guide(const QString& folder) : folder_(folder) { QDir().mkpath(folder); }

  Driver driver;

  void save(const QString& what) {
    QString name =
        QStringLiteral("%1/%2-%3.png").arg(folder_).arg(++number_, 2, 10, QChar('0')).arg(what);
    driver.savePicture(name);
    std::printf("%s\n", qUtf8Printable(name));
  }

  void firstStart() {
    start({960, 640});
    save("start");
    see("利用規約のご確認", "terms");
    driver.tap("btnAccept");
    see("すぐにはじめる", "welcome");
    driver.tap("btnStartSoon");
    see("招待してくれた", "invitation");
    driver.tap("btnNo");
    playInRoom();
  }

  void laterStart(QSize screen) {
    start(screen);
    if (driver.until([this] { return bool(driver.find("btnClose")); }, 5)) {
      driver.settle();
      save("news");
      driver.tap("btnClose");
    }
    driver.until([this] { return driver.shows("はじめる"); });
    driver.run(1);
    save("title");
    driver.tap("btnStartApp");
    playInRoom();
  }

 private:
  void start(QSize screen) {
    Stage::get().removeAllChildren();
    driver.resize(screen);
    Stage::get().addChild(make<Main>());
    driver.run(0.2);
  }

  void see(const QString& text, const QString& name) {
    driver.until([&] { return driver.shows(text); });
    driver.settle();
    save(name);
  }

  void playInRoom() {
    driver.until([this] { return bool(driver.find("chara")); });
    driver.run(1.5);
    driver.tap(QPointF(700, 520));
    driver.run(1.5);
    save("room");
    driver.until([this] { return !driver.get<Chara>("chara")->isWalking(); });
    QPointF head = driver.get("chara")->toStage({0, -90});
    driver.drag(head, head + QPointF(40, 0), 1);
    driver.run(0.8);
    save("stroked");
  }

  QString folder_;
  int number_ = 0;
};

}  // namespace

int Tour::play(const QString& folder) {
  QTemporaryDir files;
  Files::setRoot(files.path());
  Guide guide(folder);
  guide.firstStart();
  for (QSize screen : Screens) guide.laterStart(screen);
  return 0;
}
