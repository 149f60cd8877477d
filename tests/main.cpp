#include <gtest/gtest.h>

#include <QCoreApplication>
#include <QTemporaryDir>

#include "platform/driver/Driver.h"
#include "platform/files/Files.h"
#include "support/Album.h"
#include "support/Wanderer.h"

// What other people's libraries lose: the list of fonts once, the sound decoder on a damaged file.
extern "C" const char* __lsan_default_suppressions() {
  return "leak:libfontconfig.so\nleak:libvorbis.so\n";
}

int main(int argc, char** argv) {
  if (argc == 3 && std::string_view(argv[1]) == "--bind-album") {
    Driver fonts;
    return Album::bind(argv[2]) ? 0 : 1;
  }
  if (argc == 3 && std::string_view(argv[1]) == "--never-reached") {
    QCoreApplication application(argc, argv);
    Wanderer::tellNeverReached(argv[2]);
    return 0;
  }
  testing::InitGoogleTest(&argc, argv);
  QTemporaryDir folder;  // no test sees the files of another, or of the player
  Files::setRoot(folder.path());
  QTemporaryDir home;  // nor do its photos land among his
  QByteArray homePath = home.path().toLocal8Bit();
  qputenv("XDG_CONFIG_HOME", homePath);
  if (QFile places(home.filePath("user-dirs.dirs")); places.open(QIODevice::WriteOnly)) {
    places.write("XDG_PICTURES_DIR=\"" + homePath + "/Pictures\"\nXDG_DOCUMENTS_DIR=\"" + homePath +
                 "/Documents\"\n");
  }
  int status = RUN_ALL_TESTS();
  Files::finishSaving();
  return status;
}
