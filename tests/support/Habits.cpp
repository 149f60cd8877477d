/*
 * Puts taps together into the things a player does again and again: talking, opening the menu,
 * going to work or to town, choosing from a list. Most of them rest on talkUntil, which repeats
 * goOn until a condition holds, and goOn closes, answers or reads on by whatever wayOut finds.
 * Steps that change the screen wait for the next one before they tap, since the same button name
 * may stand on both. The Line is handed down so that a failure names the step of the test.
 */
#include "support/Habits.h"

#include "scenes/home/FreeMode.h"
#include "scenes/home/MyRoomScene.h"
#include "scenes/home/opening/OpeningFreeMode.h"
#include "scenes/shop/ShopScene.h"
#include "scenes/shop/ShopTopScene.h"
#include "scenes/travel/gift/ChoiceGiftScene.h"
#include "scenes/travel/gift/SelectGiftItemScene.h"
#include "scenes/visit/OtherUserFreeMode.h"
#include "scenes/work/PrepareWorkScene.h"
#include "scenes/work/SelectWorkScene.h"
#include "support/Sight.h"
#include "ui/GlobalTab.h"
#include "ui/item/ItemIconButton.h"
#include "ui/talk/SelectButton.h"

namespace {

/// Where one taps to be rid of the window in front, or to answer; nowhere while there is none.
std::optional<QPointF> wayOut() {
  // In order of preference: where a window has both, he cancels rather than agrees.
  static const QStringList Buttons{"btnCancel", "btnNo",    "btnOk",
                                   "btnClose",  "closeBtn", "closeButton"};
  Sight sight;
  std::vector<const Sight::Seen*> ways;
  for (const Sight::Seen& seen : sight.all()) {
    if (Buttons.contains(seen.node->name()) || dynamic_cast<SelectButton*>(seen.node)) {
      ways.push_back(&seen);
    }
  }
  // An answer in a talk isn't in the list, so its index is -1 and it goes first. The sort is
  // stable, so the first of several answers stays the first.
  std::ranges::stable_sort(ways, {}, [](auto* way) { return Buttons.indexOf(way->node->name()); });
  for (const Sight::Seen* way : ways) {
    // One that can't be reached gives no place, and the next is tried.
    if (auto place = Sight::reach(*way)) return place;
  }
  return {};
}

}  // namespace

Ref<MyRoomScene> Habits::home() {
  return Director::runningScene().as<MyRoomScene>();
}

// The mode of the room decides, not the scene alone: a room in any mode but these three is still
// busy.
bool Habits::rests() {
  auto room = Director::runningScene().as<RoomBaseScene>();
  Ref<RoomMode> mode = room ? room->currentMode() : nullptr;
  return mode.as<FreeMode>() || mode.as<OpeningFreeMode>() || mode.as<OtherUserFreeMode>();
}

void Habits::goOn() {
  // At once, since a window may go by itself. A tap on a room at rest would open its menu.
  auto place = wayOut();
  // With a way out he takes it. Without one he taps the floor to read on, but in a room at rest he
  // just lets the time pass.
  if (place || !rests()) tapAt(place.value_or(Floor));
  pass(0.25s);
}

// Asks before each tap, so nothing is tapped when it is over already. The limit of 600 rounds of
// 0.25 s allows a talk at least 150 s.
void Habits::talkUntil(const std::function<bool()>& isOver, Line line) {
  constexpr int MostTaps = 600;
  for (int taps = 0; !isOver(); ++taps) {
    if (taps == MostTaps) fail("The talk doesn't get there", line);
    goOn();
  }
}

void Habits::hear(const char* words, Line line) {
  talkUntil([&] { return shows(words); }, line);
}

void Habits::lookAt(const char* words, const char* name, Line line) {
  hear(words, line);
  pass(1.5s);
  glimpse(name, {}, line);
}

void Habits::openMenu(Line line) {
  // This test acts as well: in a room at rest it taps the floor. Where something else is going on
  // it does nothing and returns false unless the menu shows, so that talkUntil clears the way and
  // asks again.
  auto isOpen = [this] {
    for (int taps = 0; taps < 3 && rests(); ++taps) {  // the first may only wake the buttons
      tapAt(Floor);
      pass(0.1s);
    }
    // After the wait one of the three buttons is enough, as some may be closed to this player.
    return shows("btnNaderu") &&
           (pass(0.4s), canTap("btnFood") || canTap("btnBath") || canTap("btnNaderu"));
  };
  talkUntil(isOpen, line);
}

void Habits::choose(const char* button, Line line) {
  openMenu(line);
  tap(button, line);
}

void Habits::useFirst(const char* button, Line line) {
  choose(button, line);
  tap("cell0", line);
  tap("btnChange", line);
}

void Habits::goToWork(const QString& job, Line line) {
  choose("btnWork", line);
  // He must have left the room first. Asked too early, the next line would still find the room in
  // front and leave out the tap that PrepareWorkScene needs.
  until([] { return !home(); }, Patience, line);
  if (Director::runningScene().as<PrepareWorkScene>()) tap("btnGoWork", line);
  reach<SelectWorkScene>(Patience, line);
  tap("work_" + job, line);
  tap("btnGoWork", line);
}

void Habits::giveName(const QString& name, Line line) {
  hear("stfName", line);
  tap("stfName", line);
  type(name + "\n", line);
  tap("btnSearch", line);
  seeNo("stfName", Patience, line);
}

void Habits::goToTown(Line line) {
  if (Director::runningScene().as<ShopTopScene>()) return;
  tap(GlobalTab::instance().btnShop.ref(), line);
  reach<ShopTopScene>(Patience, line);
}

void Habits::goTo(const char* house, Line line) {
  goToTown(line);
  // Looked for within the scene in front, so he has to be in the town by now.
  tap(Director::runningScene()->find(house), line);
}

void Habits::goShopping(Line line) {
  goTo("btnShop", line);
  reach<ShopScene>(Patience, line);
  settle();
}

// A list of items must be in front, as the scene isn't checked for null; pick makes sure of it
// with reach.
Ref<ItemIconButton> Habits::cellWhere(const ItemTest& test) {
  for (const auto& cell : Director::runningScene().as<SelectItemBaseScene>()->buttons()) {
    if (cell->visible() && cell->itemInfo() && test(*cell->itemInfo())) return cell;
  }
  return nullptr;
}

void Habits::pick(const QString& item, Line line) {
  reach<SelectItemBaseScene>(Patience, line);
  Ref<ItemIconButton> cell;
  auto isIt = [&](const ItemInfo& info) { return item.isEmpty() || info.name == item; };
  // The cells may fill some time after the screen has come, so he looks for up to 3 s. The
  // condition also keeps the cell that it finds.
  if (!waitFor([&] { return bool(cell = cellWhere(isIt)); }, 3s))
    fail(item + " isn't listed", line);
  tap(cell, line);
}

void Habits::makeAMacaroon(Line line) {
  tap("btnOsusume", line);
  pick("マカロン(赤)", line);
  tap("btnMake", line);
  see("に完成するので", Patience, line);
  tap("OK", line);
  skip(1min);
  // Windows may follow the finished work. He goes through them until the button with which he
  // began can be tapped again.
  talkUntil([this] { return settle(), canTap("btnOsusume"); }, line);
}

void Habits::giveSouvenir(const char* slot, const QString& item, Line line) {
  tap(slot, line);
  reach<SelectGiftItemScene>(Patience, line);
  pick(item, line);
  tap("btnChoice", line);
  // Back among the slots, so that another souvenir can be given right after.
  reach<ChoiceGiftScene>(Patience, line);
}

void Habits::write(const char* field, const QString& text, Line line) {
  tap(field, line);
  type(text, line);
  tap("btnOk", line);
  pass(1s);
}
