/*
 * Runs the launchers of both programs with options and links: the one for players refuses what
 * leads into development, the other takes it. launch() passes the words as a command line would,
 * and 2 is the code for a refused one. The switches are static and outlive a launch, and the test
 * that expects them off stands before the one that turns them on.
 */
#include <gtest/gtest.h>

#include "app/Main.h"
#include "app/development/DevelopmentLauncher.h"
#include "model/AppVersion.h"
#include "model/DebugConfig.h"
#include "platform/driver/Driver.h"
#include "scenes/development/DevelopmentTools.h"

namespace {

int launch(Launcher&& launcher, std::vector<std::string> words) {
  // Inserted before the pointers are taken, since it may move the strings.
  words.insert(words.begin(), "pomul");
  std::vector<char*> arguments;
  for (std::string& word : words) arguments.push_back(word.data());
  return launcher.run(static_cast<int>(arguments.size()), arguments.data());
}

bool linkOpensClothesViewer() {
  Driver driver;  // the game starts the network's thread, which only ends with the application
  auto game = make<Main>();
  game->onInvoked({"pomul://?mode=view_clothes"});
  // The link has only to set firstScene; the game never goes on the stage.
  return game->firstScene;
}

TEST(ProgramsTest, NoOptionOrLinkLeadsPlayersIntoDevelopment) {
  for (const char* option : {"--development", "--switch=isTestPlay"}) {
    EXPECT_EQ(launch(Launcher(), {option}), 2) << option;
  }
  EXPECT_FALSE(linkOpensClothesViewer());
  EXPECT_FALSE(DebugConfig::isDevelopment || DebugConfig::isTestPlay || DebugConfig::skipAdMovie);
  EXPECT_TRUE(AppVersion::isRelease());
}

TEST(ProgramsTest, TheDevelopmentProgramHasItsSwitchesAndScenes) {
  // The last one ends the program before it opens a window.
  EXPECT_EQ(launch(DevelopmentLauncher(),
                   {"--switch=rapidPlay", "--switch=skipAdMovie=off", "--switch=rapidplay"}),
            2);
  EXPECT_TRUE(DebugConfig::isDevelopment && DebugConfig::skipGreeting() &&
              DebugConfig::skipFourKoma);
  // Words are taken in order: this switch holds although the misspelt third one ended the launch.
  EXPECT_TRUE(DebugConfig::rapidPlay());
  EXPECT_FALSE(DebugConfig::skipAdMovie || DebugConfig::recordingMode());
  EXPECT_FALSE(DevelopmentTools::setSwitch("skipInfo=perhaps"));
  EXPECT_TRUE(linkOpensClothesViewer());
}

}  // namespace
