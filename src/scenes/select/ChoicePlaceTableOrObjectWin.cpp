/*
 * Opens a modal window with a table button, an object button and a close button, and returns a
 * future that a touch on one of them completes. An immovable table leaves the object button
 * disabled with its alert text showing, and an immovable object does the same to the table button.
 */
#include "scenes/select/ChoicePlaceTableOrObjectWin.h"

#include "helper/item/ItemInfoUtil.h"
#include "model/itemInfo/equipment/ItemInfoFurniture.h"
#include "platform/art/View.h"
#include "ui/window/ModalLayer.h"
#include "zel/ui/component/TmButton.h"

namespace {

class ChoicePlaceTableOrObjectWinView : public ViewOf<ChoicePlaceTableOrObjectWinView> {
 public:
  static constexpr auto File = "select/table_or_object.svg";

  Part<TmButton> btnClose{this, "btnClose"};
  Part<TmButton> btnTable{this, "btnTable"};
  Part<TmButton> btnObject{this, "btnObject"};
  Part<Node> alertTextOnTable{this, "alertTextOnTable"};
  Part<Node> alertTextOnObj{this, "alertTextOnObj"};
};

}  // namespace

Future<ChoicePlaceTableOrObjectWin::Response> ChoicePlaceTableOrObjectWin::show(
    const ItemInfoFurniture& info, const Ref<Container>& container, double offsetX) {
  auto view = make<ChoicePlaceTableOrObjectWinView>();
  bool onlyTable = info.immovable && ItemInfoUtil::isTable(info);
  bool onlyObject = info.immovable && ItemInfoUtil::isObj(info);
  view->btnObject->setEnabled(!onlyTable);
  view->alertTextOnObj->setVisible(onlyTable);
  view->btnTable->setEnabled(!onlyObject);
  view->alertTextOnTable->setVisible(onlyObject);

  auto layer = ModalLayer::open(container, view, {.darkness = 0.5, .offsetX = offsetX});
  Completer<Response> answer;
  auto answerBy = [&](TmButton& button, Response response) {
    // The completer is captured by copy, because the local one ends when `show` returns. The layer
    // is closed before the answer completes, so whoever waits on the future finds the window
    // already closing.
    button.sigTouch.add(layer.get(), [layer = layer.get(), answer, response] {
      layer->close();
      answer.complete(response);
    });
  };
  answerBy(*view->btnClose, Response::CANCEL);
  answerBy(*view->btnTable, Response::TABLE);
  answerBy(*view->btnObject, Response::OBJECT);
  return answer.future();
}
