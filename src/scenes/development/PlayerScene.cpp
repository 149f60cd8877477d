/*
 * Shows the record of the current player in texts and meters, and lets it be changed by feeding
 * and stroking. `showPlayer` is the one place that fills the view, and it reads
 * `UserData::viewer()` anew each time; loading and both actions end by calling it. The item search
 * stands apart from this: `search` replaces the contents of `results_` on each change of the
 * keyword and does not touch the player.
 */
#include "scenes/development/PlayerScene.h"

#include "helper/item/ItemInfoUtil.h"
#include "model/ItemInfoManager.h"
#include "model/itemInfo/ItemInfoBath.h"
#include "model/itemInfo/ItemInfoDeco.h"
#include "model/itemInfo/ItemInfoEquipment.h"
#include "model/itemInfo/ItemInfoFood.h"
#include "model/itemInfo/ItemInfoFushigi.h"
#include "model/itemInfo/ItemInfoMaterial.h"
#include "platform/art/View.h"
#include "platform/clip/Loader.h"
#include "platform/text/Text.h"
#include "quorbi/Quorbi.h"
#include "scenes/common/StageTextField.h"
#include "scenes/development/GalleryScene.h"
#include "service/DateService.h"
#include "service/LoaderService.h"
#include "service/MasterService.h"
#include "service/UserDataService.h"
#include "ui/component/Meter.h"
#include "ui/parts/Toast.h"
#include "util/HandleFutureUtil.h"
#include "zel/core/Director.h"
#include "zel/display/UiColor.h"
#include "zel/display/text/FTETextFieldBuilder.h"
#include "zel/ui/component/TmButton.h"

// The quoted names tie the members to elements of the drawing, so a rename has to be made on both
// sides.
class PlayerView : public ViewOf<PlayerView> {
 public:
  static constexpr auto File = "development/player.svg";

  Part<Text> tfPomulName{this, "tfPomulName"}, tfUserName{this, "tfUserName"},
      tfLeft{this, "tfLeft"}, tfRight{this, "tfRight"}, tfFound{this, "tfFound"};
  Part<Meter> hungry{this, "hungry"}, clean{this, "clean"}, fatigue{this, "fatigue"},
      exp{this, "exp"}, strokePower{this, "strokePower"};
  Part<Text> hungryText{this, "hungryText"}, cleanText{this, "cleanText"},
      fatigueText{this, "fatigueText"}, expText{this, "expText"},
      strokePowerText{this, "strokePowerText"};
  Part<TmButton> btnBack{this, "btnBack"}, btnFeed{this, "btnFeed"}, btnStroke{this, "btnStroke"};
};

namespace {

// Upper end of the meters, apart from `strokePower`, for which the player's record has its own
// maximum.
constexpr int Full = 100;
// Together they limit the search to 12 visible results.
constexpr int Columns = 4, Rows = 3;

QString named(const QString& name) {
  return name.isEmpty() ? "名前なし" : name;
}

}  // namespace

void PlayerScene::initialize() {
  view_ = addChild(make<PlayerView>());
  view_->hungry->attachTextField(view_->hungryText);
  view_->clean->attachTextField(view_->cleanText);
  view_->fatigue->attachTextField(view_->fatigueText);
  view_->exp->attachTextField(view_->expText);
  view_->strokePower->attachTextField(view_->strokePowerText);
  view_->btnBack->sigTouch.add(this, [] {
    // As the first screen it has nothing beneath it to return to, so the gallery takes its place
    // instead.
    Director::numStackScenes() > 0 ? Director::popScene()
                                   : Director::replaceScene(classOf<GalleryScene>());
  });
  view_->btnFeed->sigTouch.add(this, &PlayerScene::feed);
  view_->btnStroke->sigTouch.add(this, &PlayerScene::stroke);
  addSearch();
  // Called before loading as well, so the view shows the record at hand meanwhile. Both action
  // buttons stay disabled until that record says it is loaded, and the second call enables them.
  showPlayer();
  HandleFutureUtil::syncNormal(load()).then(this, &PlayerScene::showPlayer);
}

Future<Ref<UserData>> PlayerScene::load() {
  // The three calls run side by side, and the player is asked for once all of them are done.
  return Futures::parallel($master().syncMaster(), $date().syncDate(), Quorbi::current()->connect())
      .chain(&$userData(), [] { return $userData().getSelf(); });
}

void PlayerScene::showPlayer() {
  const UserData& player = *UserData::viewer();
  view_->tfPomulName->setText(named(player.pomulName));
  // Both values go in with one call, so a "%2" in a user's name is not mistaken for the place of
  // the id.
  view_->tfUserName->setText(QStringLiteral("%1　ID: %2").arg(named(player.userName), player.id));
  view_->tfLeft->setText(QStringLiteral("レベル %1\nアトリエ %2\nトルミ %3\nメダル %4")
                             .arg(player.level)
                             .arg(player.atelierLevel)
                             .arg(player.tolmi)
                             .arg(player.medal));
  view_->tfRight->setText(QStringLiteral("おみせ %1\nおでかけ %2\nKマネー %3\nマイル %4")
                              .arg(player.shopLevel)
                              .arg(player.travelLevel)
                              .arg(player.kmoney)
                              .arg(player.mile));
  view_->hungry->initialize(player.hungry, Full);
  view_->clean->initialize(player.clean, Full);
  view_->fatigue->initialize(player.fatigue, Full);
  view_->exp->initialize(player.exp, Full);
  view_->strokePower->initialize(player.strokePower, player.maxStrokePower);
  bool isLoaded = player.isLoaded();
  view_->btnFeed->setEnabled(isLoaded);
  view_->btnStroke->setEnabled(isLoaded);
}

/// The first food of the catalogue is the one that never runs out.
void PlayerScene::feed() {
  auto food = ItemInfoManager::current()->findItemInfoByType<ItemInfoFood>();
  // Without any food in the catalogue the tap does nothing; `front` of an empty list would be
  // undefined.
  if (!food.empty()) change($userData().eat(food.front()));
}

void PlayerScene::stroke() {
  change($userData().stroke());
}

void PlayerScene::change(const Future<Ref<ChangeValues>>& call) {
  // The change values themselves are not used here. The view is filled again from the viewer's
  // record, after the call has succeeded.
  HandleFutureUtil::syncNormal(call).then(this, &PlayerScene::showPlayer);
}

void PlayerScene::addSearch() {
  auto keyword = make<StageTextField>(
      "", 20,
      StageTextField::Look{
          .fontSize = 22, .blankMessage = "アイテムをさがす", .width = 348, .height = 44});
  keyword->setName("keyword");
  keyword->setPosition(462, 122);
  keyword->sigChanged.add(this, &PlayerScene::search);
  addChild(keyword);
  // `search` clears and fills this container, so it has to exist before the field reports its
  // first change.
  results_ = addChild(make<Container>());
  results_->setPosition(462, 212);
}

void PlayerScene::search(const QString& keyword) {
  results_->removeAllChildren();
  // The search is limited to these five types; an item of another type is not found, even if its
  // name fits.
  auto found = ItemInfoManager::current()->findItemInfoByKeyword(
      keyword, {&classOf<ItemInfoFood>(), &classOf<ItemInfoBath>(), &classOf<ItemInfoEquipment>(),
                &classOf<ItemInfoFushigi>(), &classOf<ItemInfoMaterial>()});
  // With 30 hits, `shown` is 12 and the text names both numbers; with 12 or fewer it names just
  // the total. The cast gives `std::min` two values of the same type.
  int count = static_cast<int>(found.size()), shown = std::min(count, Columns * Rows);
  view_->tfFound->setText(count == 0 ? "見つかりませんでした"
                          : count > shown
                              ? QStringLiteral("%1こ（はじめの%2こ）").arg(count).arg(shown)
                              : QStringLiteral("%1こ 見つかりました").arg(count));
  for (int i = 0; i < shown; ++i) addResult(*found[i], i);
}

void PlayerScene::addResult(const ItemInfo& item, int index) {
  constexpr double Width = 87, Height = 126, Icon = 80;
  auto cell = results_->addChild(make<Container>());
  // Index 6 is column 2 of row 1, so its cell is at 174, 126. The division runs on whole numbers
  // before `Height` comes in, which keeps a row level. Four cells are 348 wide, as wide as the
  // search field above them.
  cell->setPosition(index % Columns * Width, index / Columns * Height);
  auto icon = cell->addChild($loader().createIconLoader(ItemInfoUtil::getIconClassName(item)));
  // Centres the icon, with 3.5 free on either side.
  icon->setPosition((Width - Icon) / 2, 4);
  FTETextFieldBuilder::build(item.name)
      .width(Width)
      .size(13)
      .multiline()
      .alignCenter()
      .color(UiColor::TEXT_BROWN)
      .pos(0, 88)
      .addTo(cell);
}
