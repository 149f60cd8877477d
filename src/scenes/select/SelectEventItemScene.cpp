/*
 * Lists the event items that the player has, and describes the chosen one in the panel. The base
 * keeps the cells and calls `refreshInfoView` on a touch, and a notice stands in when the list is
 * empty.
 */
#include "scenes/select/SelectEventItemScene.h"

#include "model/itemInfo/ItemInfoEvent.h"
#include "ui/dialog/TamveloDialog.h"
#include "zel/core/Director.h"

class SelectEventItemSceneView : public GridViewOf<SelectEventItemSceneView> {
 public:
  static constexpr auto File = "select/event_item.svg";

  Part<TmButton> btnHint{this, "btnHint"};
  Part<Node> text_event_blank{this, "text_event_blank"};
  Part<Text> tfNum{this, "info.tfNum"};
  Part<Text> ftfEventName{this, "info.ftfEventName"};
  Part<Text> ftfExplain{this, "info.ftfExplain"};
};

SelectEventItemScene::SelectEventItemScene()
    : SelectItemBaseScene(toDatas(getHaveItems(classOf<ItemInfoEvent>()))) {}

void SelectEventItemScene::initialize() {
  view_ = initializeGrid(make<SelectEventItemSceneView>());
  showWhenEmpty(view_->text_event_blank);
  view_->closeBtn->sigTouch.add(this, [] { Director::popScene(1, nullptr); });
  view_->btnHint->sigTouch.add(this, [] {
    TamveloDialog::showAlert(
        "",
        "その他アイテムは、部屋には置けない特殊なアイテムです。使用用途はアイテムによって異なります。");
  });
  refreshInfoView(nullptr, {});
}

void SelectEventItemScene::refreshInfoView(const Ref<ItemInfo>& info, const Value&) {
  // Null for no choice and for an info of another class. `showItem` then empties the panel's
  // texts, so the return below leaves nothing of the former item.
  auto item = info.as<ItemInfoEvent>();
  view_->showItem(item);
  if (!item) return;
  view_->tfNum->setText(getHaveItemNumAsString(*item));
  view_->ftfEventName->setText(item->eventName);
  view_->ftfExplain->setText(item->explain);
}
