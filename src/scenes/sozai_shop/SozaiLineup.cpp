/*
 * Lays the day's materials out as a row of cards with a separate icon for each, and flies the
 * icons between card and dust box. Card, icon and entry in items_ share one index, and the touch
 * handlers capture only that index, so items_ can be exchanged beneath them while the order of
 * materials stays the same. A touch starts a flight and hands its future out through sigMove.
 * After a draw, setItems has to come before showDrawn, which reads the material's status from the
 * new lineup.
 */
#include "scenes/sozai_shop/SozaiLineup.h"

#include "async/Tween.h"
#include "platform/text/Text.h"
#include "scenes/sozai_shop/SozaiDetailWindow.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/item/ItemIconButton.h"
#include "zel/sound/SeAssets.h"
#include "zel/sound/XSoundManager.h"

class DailySozaiComponent : public ViewOf<DailySozaiComponent> {
 public:
  static constexpr auto File = "sozai_shop/card.svg";

  Part<Node> blankRect{this, "blankRect"};
  Part<Text> tfRate{this, "tfRate"};
  Part<TmButton> btnToGomi{this, "btnToGomi"};
};

namespace {

constexpr int LARGE_ICON_SIZE = 92, CardStep = 110, MostCards = 6;

}  // namespace

SozaiLineup::SozaiLineup() = default;

SozaiLineup::~SozaiLineup() = default;

void SozaiLineup::setUp() {
  ViewOf::setUp();
  // showDustboxFukidashi moves the bubble up for further rows, so the original position is stored
  // here as the fixed point it counts from.
  fukidashiY_ = fukidashi_->y();
  btnDustbox_->sigTouch.add(this, &SozaiLineup::onTouchDustBox);
  hideDustboxFukidashi();
}

void SozaiLineup::setItems(Ref<BottaItems> items) {
  auto id = &BottaItem::itemInfoId;
  // Ids are compared in order, so the same materials in another order are built anew, as is the
  // first lineup. On a match only the data is exchanged: cards and percentages keep their old look
  // until a refresh, such as the one in showDrawn.
  bool areSame = items_ && std::ranges::equal(items_->items, items->items, {}, id, id);
  items_ = std::move(items);
  if (areSame) return;
  cards_->removeAllChildren();
  icons_->removeAllChildren();
  slots_.clear();
  for (int i = 0; i < std::ssize(items_->items); ++i) addSlot(i);
  refreshGetPercents();
}

void SozaiLineup::addSlot(int index) {
  const BottaItem& item = items_->items[index];
  auto card = cards_->addChild(make<DailySozaiComponent>());
  card->setName("card" + QString::number(index));
  // Centres a row of fewer than six cards: four of them start at 110 * (0 + 1) = 110 and end at
  // 110 * (3 + 1) = 440, and five start at 55.
  card->setX(CardStep * (index + (MostCards - std::ssize(items_->items)) / 2.));
  card->btnToGomi->disabledBrightness = 0.6;
  card->btnToGomi->sigTouch.add(this, [this, index] { onTouchToGomiButton(index); });

  auto icon = make<ItemIconButton>(item.itemInfo(), LARGE_ICON_SIZE);
  icon->setName("sozai" + QString::number(index));
  icon->setPosition(cards_->x() + card->x(), cards_->y());
  icon->setVisible(item.isBuyable());
  icon->sigTouch.add(this, [this, index] { onTouchIcon(index); });
  // The slot has to be stored before refreshCard, which looks the card up in slots_.
  slots_.push_back({card, icons_->addChild(icon)});
  refreshCard(index);
}

void SozaiLineup::refreshCard(int index) {
  const BottaItem& item = items_->items[index];
  DailySozaiComponent& card = *slots_[index].card;
  card.blankRect->setVisible(!item.isBuyable());
  card.tfRate->setVisible(item.isBuyable());
  card.btnToGomi->setEnabled(item.status == BottaItem::Drawn);
}

void SozaiLineup::refreshGetPercents() {
  std::vector<double> percents = items_->getPercents();
  for (size_t i = 0; i < slots_.size(); ++i) {
    slots_[i].card->tfRate->setText(QString::number(percents[i]) + "%");
  }
}

// The id must belong to the current items, since the result of the lookup is dereferenced at once;
// the scene's drawnMaterial checks this beforehand. A material whose status puts it in the dust
// box flies there directly, and the caller waits for that flight.
Future<> SozaiLineup::showDrawn(int itemId) {
  const BottaItem& item = *items_->getItemByItemId(itemId);
  int index = items_->getItemIndex(item);
  if (item.isInDustBox()) return moveToDustbox(index);
  refreshCard(index);
  return AnyFuture().withoutValue();
}

void SozaiLineup::onTouchIcon(int index) {
  const BottaItem& item = items_->items[index];
  if (item.isInDustBox()) {
    sigMove.dispatch(moveToCard(index));
  } else if (Ref<ItemInfo> info = item.itemInfo()) {
    SozaiDetailWindow::show(info);
  }
}

void SozaiLineup::onTouchToGomiButton(int index) {
  // One material has to stay outside the box: with six cards, the sixth is refused once five are
  // in it.
  if (items_->inDustBoxItemNum() >= std::ssize(slots_) - 1) {
    TamveloDialog::showAlert("", "これ以上、ゴミ箱にいれることはできません");
    return;
  }
  // Hiding comes before the status changes, because it makes the icons of everything in the box
  // invisible and would take the one about to fly with them.
  hideDustboxFukidashi();
  items_->items[index].status = BottaItem::InDustBox;
  sigMove.dispatch(moveToDustbox(index));
}

Future<> SozaiLineup::fly(int index, QPointF to, double scale, double seconds) {
  Tween::Traits goal{.x = to.x(), .y = to.y(), .scaleX = scale, .scaleY = scale};
  return Tween::to(icons_->addChild(slots_[index].icon).get(), seconds, goal, Ease::SineOut)
      ->done();
}

Future<> SozaiLineup::moveToDustbox(int index) {
  refreshCard(index);
  setLidOpen(true);
  XSoundManager::playSe(SeAssets::getXSound("sys_mouseover"));
  QPointF opening(btnDustbox_->x() + 38, btnDustbox_->y() + 22);
  // Farther cards fly longer: of six, the first takes 0.4 + 0.35 * 5/6, about 0.69 seconds, and
  // the last 0.4.
  return fly(index, opening, 0.2, 0.4 + 0.35 * (1 - nearness(index)))
      .chain(this, [this] { return Tween::run(this, 0.1, [](double) {})->done(); })
      .then(this, [this] {
        refreshGetPercents();
        // The material counts as in the box by now, so this also hides its landed icon and shuts
        // the lid.
        hideDustboxFukidashi();
      });
}

Future<> SozaiLineup::moveToCard(int index) {
  XSoundManager::playSe(SeAssets::getXSound("sys_nextmessage"));
  QPointF card(cards_->x() + slots_[index].card->x(), cards_->y());
  return fly(index, card, 1, 0.6 - 0.4 * nearness(index)).chain(this, [this, index] {
    // The status changes only on landing, so the percentages and the card's button follow the
    // icon's arrival rather than the touch.
    items_->items[index].status = BottaItem::Drawn;
    refreshGetPercents();
    refreshCard(index);
    slots_[index].icon->refreshTouchArea();
    return Tween::run(this, 0.1, [](double) {})->done();
  });
}

void SozaiLineup::onTouchDustBox() {
  if (fukidashi_->visible()) {
    hideDustboxFukidashi();
  } else if (items_->inDustBoxItemNum() == 0) {
    TamveloDialog::showAlert("", "ゴミ箱の中はからっぽです");
  } else {
    showDustboxFukidashi();
  }
}

void SozaiLineup::showDustboxFukidashi() {
  constexpr double Scale = 70. / LARGE_ICON_SIZE, Row = 84;
  int rows = 0;
  for (size_t i = 0; i < slots_.size(); ++i) {
    if (!items_->items[i].isInDustBox()) continue;
    ItemIconButton& icon = *slots_[i].icon;
    // Rows stack upwards from the stored position: the first icon lies at fukidashiY_ + 18, the
    // second at fukidashiY_ - 66.
    $(slots_[i].icon).scale(Scale).pos(fukidashi_->x() + 17, fukidashiY_ + 18 - Row * rows++);
    icon.setVisible(true);
    icon.refreshTouchArea();
  }
  fukidashi_->setHeight(106.75 + Row * (rows - 1));
  // The top rises by as much as the height grows, which leaves the lower edge in place: three rows
  // add 168 to both. The caller makes sure that there is at least one row.
  fukidashi_->setY(fukidashiY_ - Row * (rows - 1));
  fukidashi_->setVisible(true);
  tail_->setVisible(true);
  setLidOpen(true);
}

void SozaiLineup::hideDustboxFukidashi() {
  fukidashi_->setVisible(false);
  tail_->setVisible(false);
  setLidOpen(false);
  for (size_t i = 0; i < slots_.size(); ++i) {
    if (items_->items[i].isInDustBox()) slots_[i].icon->setVisible(false);
  }
}
