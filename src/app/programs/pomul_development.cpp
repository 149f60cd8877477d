/*
 * Runs the development launcher and ends with the code it gives back.
 */
#include "app/development/DevelopmentLauncher.h"

int main(int argc, char** argv) {
  return DevelopmentLauncher().run(argc, argv);
}
