/*
 * Shows what makes up the score of a party room: the total, a grid of item types with their values
 * and bonuses, and the layout bonuses in eight lines. All of it is read from `roomStatus_`. A line
 * with a bonus can be touched and opens a `LayoutBonusWindow` over the page, while a line without
 * one shows a dash.
 */
#include "scenes/valentine/room/ValentinePartyRoomScoreDetailScene.h"

#include "platform/net/Servers.h"
#include "scenes/valentine/room/LayoutBonusWindow.h"
#include "task/ShowDisplayObjectTask.h"
#include "ui/parameter/ItemParameter.h"
#include "ui/parameter/ItemParameterDisplay.h"
#include "util/WebViewUtil.h"
#include "zel/core/Director.h"
#include "zel/display/TouchButton.h"
#include "zel/screen/ScreenResolutionUtil.h"
#include "zel/ui/component/TmButton.h"

namespace {

class ValentineScoreDetailView : public ViewOf<ValentineScoreDetailView> {
 public:
  static constexpr auto File = "valentine/score_detail.svg";
  Part<Text> tfScore{this, "tfScore"};
  Part<TmButton> btnHint{this, "btnHint"}, closeBtn{this, "closeBtn"};
};

QString layoutBonusText(const V2018LayoutBonus& bonus) {
  // A combination is told by its own name; for kinds the text is put together from the type's key
  // and the number needed.
  if (bonus.type == V2018LayoutBonus::Type::Combination) return "組み合わせ『" + bonus.name + "』";
  return "種類数『" + bonus.multipleParameter.key + "』" + QString::number(bonus.num) + "種配置";
}

}  // namespace

void ValentinePartyRoomScoreDetailScene::initialize() {
  auto view = addChild(make<ValentineScoreDetailView>());
  view->tfScore->setText(QString::number(roomStatus_->valentinePoint()));
  addParameters();
  addBonusLines();
  view->closeBtn->sigTouch.add(this, [] { Director::popScene(); });
  view->btnHint->sigTouch.add(this, [this] {
    WebViewUtil::show(Servers::content() + "/tamvelo_info/detail/180209valentine_item_bonus.html",
                      *this);
  });
}

void ValentinePartyRoomScoreDetailScene::addParameters() {
  for (int i = 0; const QString& key : ItemParameter::getValidParameterKeys()) {
    // Four to a row: the sixth key has index 5, so row 1, column 1, at 280, 255.
    auto [row, column] = std::div(i++, 4);
    addChild(ItemParameterDisplay::create(key, roomStatus_->getEffectedParamValue(key),
                                          roomStatus_->getBonusValue(key), /*bgWhite=*/true))
        ->setPosition(62 + 218 * column, 210 + 45 * row);
  }
}

void ValentinePartyRoomScoreDetailScene::addBonusLines() {
  // The number of lines is fixed, whatever the room has. They run across two columns: index 3 is
  // row 1, column 1, at 499, 466.
  for (int i = 0; i < 8; ++i) {
    auto [row, column] = std::div(i, 2);
    auto line = Art::make("valentine/parts.svg#ParameterBonusText");
    auto text = line->find<Text>("tfName");
    // What goes on the page is either the bare line or the button made around it, and both take
    // the same position.
    Ref<Node> shown = line;
    if (i < std::ssize(roomStatus_->bonus)) {
      text->setText("・" + layoutBonusText(roomStatus_->bonus[i]));
      auto button = make<TouchButton>(line, nullptr, 4, 4);
      // The index is copied, as the loop's variable is gone by the time of a touch. The bonus is
      // then read from the room's status again.
      button->sigTouch.add(this, [this, i] { showBonus(roomStatus_->bonus[i]); });
      shown = button;
    } else {
      text->setText("-");
      text->setAlign(TextStyle::Align::Center);
    }
    addChild(shown)->setPosition(82 + 417 * column, 417 + 49 * row);
  }
}

void ValentinePartyRoomScoreDetailScene::showBonus(const V2018LayoutBonus& bonus) {
  auto window = make<LayoutBonusWindow>();
  // Filled before the task gets it, because `fill` settles the height of the window.
  window->fill(bonus);
  auto task = make<ShowDisplayObjectTask>(window, Director::topLayerSprite());
  // The window hangs in the top layer and not in this scene, so the scene's own x is passed along,
  // cut to a whole number.
  task->offsetX = int(ScreenResolutionUtil::getSceneX(*this));  // over the middle of this page
  task->start();
}
