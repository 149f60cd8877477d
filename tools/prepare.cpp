// prepare PLAYER FOLDER: makes the folder the device of a prepared player, for ./play --player.
#include <QCoreApplication>

#include "platform/files/Files.h"
#include "support/PreparedDevice.h"

int main(int argc, char** argv) {
  if (argc != 3) return 2;
  QCoreApplication application(argc, argv);
  Files::setRoot(argv[2]);
  prepareDevice(argv[1]);
  return 0;
}
