#include "ui/parts/TileButton.h"

#include "zel/ui/touch/TouchLook.h"

namespace {

const bool knowsTileButton = Art::addClass<TileButton>("TileButton");

constexpr ColorMatrix Asleep{{0.78F, 0, 0,    0, 0, 0, 0.7F, 0, 0, 0,  //
                              0,     0, 0.6F, 0, 0, 0, 0,    0, 1, 0}};

}  // namespace

void TileButton::displayDisable() {
  TouchLook::showDisabled(*this, 1, Asleep);
}
