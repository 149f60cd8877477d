/*
 * Runs the game's launcher and ends with the code it gives back.
 */
#include "app/Launcher.h"

int main(int argc, char** argv) {
  return Launcher().run(argc, argv);
}
