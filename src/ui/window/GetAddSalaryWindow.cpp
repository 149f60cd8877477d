/*
 * Fills in the amount and slides the window in; on arrival the home room, if that is the scene,
 * refreshes its counter, and the caller's future follows the leaving.
 */
#include "ui/window/GetAddSalaryWindow.h"

#include "scenes/home/MyRoomScene.h"
#include "ui/window/SlideIn.h"

Future<> GetAddSalaryWindow::show(const Ref<Container>& scene, int tolmi) {
  auto window = make<GetAddSalaryWindow>();
  window->ctfTolmi->setValue(tolmi);
  auto steps = SlideIn{.from = {154, -380}}.play(scene, window);
  if (auto home = scene.as<MyRoomScene>())
    steps.arrived.then(home.get(), &MyRoomScene::refreshTolmiCounter);
  return steps.left;
}
