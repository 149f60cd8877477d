#include <gtest/gtest.h>

#include <QTemporaryDir>

#include "platform/files/Files.h"

int main(int argc, char** argv) {
  testing::InitGoogleTest(&argc, argv);
  QTemporaryDir folder;  // no test sees the files of another, or of the player
  Files::setRoot(folder.path());
  return RUN_ALL_TESTS();
}
