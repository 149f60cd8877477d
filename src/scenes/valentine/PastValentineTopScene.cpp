/*
 * Builds the same page as the running event, then strips it down to what can still be looked at:
 * the period, the level and the book of guests.
 */
#include "scenes/valentine/PastValentineTopScene.h"

#include "scenes/valentine/ValentineTopSceneView.h"
#include "zel/core/Director.h"

void PastValentineTopScene::initialize() {
  auto view = addChild(make<ValentineTopSceneView>());
  view->fill();
  for (Node* over : std::initializer_list<Node*>{view->tfNexParty.get(), view->btnRoom.get(),
                                                 view->btnConfig.get(), view->btnGift.get(),
                                                 view->btnHint.get(), view->btnHelp.get(),
                                                 view->btnLevelHelp.get(), view->buttonBg.get()}) {
    over->removeFromParent();
  }
  // Both shifts start from the drawing's own positions, so they may be applied only once per view.
  view->tfDate->setY(view->tfDate->y() + 14);
  view->btnZukan->setPosition(view->btnZukan->x() + 184, view->btnZukan->y() + 42);
  view->btnClose->sigTouch.add(this, [] { Director::popScene(); });
}
