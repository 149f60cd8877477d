/*
 * Lays out the amounts, slides the window in and, on its arrival, sets the player's miles to the
 * new total. That happens in any scene, but only the home room is told to redraw them.
 */
#include "ui/window/GetMoneyWindow.h"

#include "model/player/UserData.h"
#include "scenes/home/MyRoomScene.h"
#include "ui/window/SlideIn.h"

Future<> GetMoneyWindow::show(const Ref<Container>& scene, int tolmi, int addMile, int newMile) {
  auto window = make<GetMoneyWindow>();
  window->showAmounts(tolmi, addMile);
  auto steps = SlideIn{.from = {154, -380}}.play(scene, window);
  steps.arrived.then(scene.get(), [scene = scene.get(), newMile] {
    UserData::viewer()->mile = newMile;
    if (auto home = Ref(scene).as<MyRoomScene>()) home->refreshMile();
  });
  return steps.left;
}

void GetMoneyWindow::showAmounts(int tolmi, int addMile) {
  ctfTolmi->setValue(tolmi);
  ctfMile->setValue(addMile);
  // From six digits on, the two amounts move 22 apart. With 120000 tolmi and some miles, the tolmi
  // go 44 + 22 = 66 to the left and the miles 22 to the right. The shifts start from the present
  // places, so this may run only once for a window.
  double apart = tolmi >= 100000 ? 22 : 0;
  for (Node* part : std::initializer_list<Node*>{ctfTolmi.get(), iconTolmi.get()}) {
    part->setX(part->x() - (addMile > 0 ? 44 : 0) - apart);
  }
  for (Node* part : std::initializer_list<Node*>{ctfMile.get(), iconMile.get()}) {
    part->setVisible(addMile > 0);
    part->setX(part->x() + apart);
  }
}
