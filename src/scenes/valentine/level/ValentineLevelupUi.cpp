/*
 * Chooses the cards that tell what a new level brings and puts them in a row over a pane. `fill`
 * looks in turn for a present, a newly usable item type, a souvenir and a shop sale, and leaves
 * out what the level doesn't have. The OK button only sends `sigComplete`. The souvenir card can
 * also open the list of gifts, and `sigResume` goes out on the return from there.
 */
#include "scenes/valentine/level/ValentineLevelupUi.h"

#include "helper/valentine/ValentineUtil.h"
#include "model/Master.h"
#include "ui/item/ItemIcon.h"
#include "ui/party/EventLevelupBonusComponent.h"
#include "zel/display/TransparentTouchButton.h"
#include "zel/ui/touch/TouchGuard.h"

namespace {

/// The souvenir that a level adds, or makes more likely.
struct ValentineGiftLevelupBonus {
  int itemId;
  // True where the souvenir appears for the first time; otherwise the card speaks of a better
  // chance.
  bool newAdd = false;
};

constexpr int RubyS = 15124, RubyM = 15125, RubyL = 15126;
/// From level 2 on.
constexpr ValentineGiftLevelupBonus GiftLevelupBonuses[] = {
    {RubyS}, {RubyS}, {RubyS}, {RubyM, true}, {RubyM}, {RubyS}, {RubyM}, {RubyS}, {RubyM},
    {RubyM}, {RubyM}, {RubyM}, {RubyL, true}, {RubyM}, {RubyL}, {RubyL}, {RubyL}};

/// Null for a level at which the shop stays as it is.
Ref<EventLevelupBonusComponent> createShopCard(int level) {
  struct Sale {
    int level;
    QString picture, size;
  };
  for (const Sale& sale :
       {Sale{4, "IconVdSellHearRubyS", "S"}, Sale{7, "IconVdSellHearRubySAndM", "M"},
        Sale{16, "IconVdSellHearRubySAndMAndL", "L"}}) {
    // Only the exact level has a card: 7 announces the medium ruby, 8 nothing.
    if (sale.level != level) continue;
    auto card = make<EventLevelupBonusComponent>();
    card->show(Art::make("valentine/parts.svg#" + sale.picture), {82, 31}, "ショップ販売",
               "ショップで、ハートルビー" + sale.size + "が販売されるようになりました。");
    return card;
  }
  return nullptr;
}

}  // namespace

void ValentineLevelupUi::fill(int level, const Ref<Item>& present) {
  // Beneath everything else, so that the cards and the OK button stay on top of the pane.
  addChildAt(TransparentTouchButton::createPane(0.7), 0);
  btnOk->sigTouch.add(this, [this] { sigComplete.dispatch(); });
  tfLevel->setText(QString::number(level));

  // The cards are collected first, because the row is laid out from the whole list. They are
  // passed in the order in which they are added here.
  std::vector<Ref<EventLevelupBonusComponent>> cards;
  if (present) cards.emplace_back(make<party::GetItemBonusComponent>(present, /*isGot=*/true));
  if (QString key = ItemParameter::getUnlockParameterByLevel(level); !key.isEmpty()) {
    cards.emplace_back(make<AvailableParameterComponent>(key, /*isGot=*/true));
  }
  if (auto card = createGiftCard(level)) cards.push_back(card);
  if (auto card = createShopCard(level)) cards.push_back(card);

  EventLevelupBonusComponent::putInRow(*this, cards);
}

Ref<EventLevelupBonusComponent> ValentineLevelupUi::createGiftCard(int level) {
  // The table starts at level 2 and its 17 entries reach level 18. Level 5 reads index 3, the
  // first medium ruby; levels 1 and 19 have no entry.
  if (level < 2 || level - 2 >= std::ssize(GiftLevelupBonuses)) return nullptr;
  auto [itemId, newAdd] = GiftLevelupBonuses[level - 2];
  Ref<ItemInfo> gift = Master::getItemInfoById(itemId);
  // An id that the item master doesn't know gives no card, as the text below needs the item's
  // name.
  if (!gift) return nullptr;

  auto card = make<EventLevelupBonusComponent>();
  // The button leaves room for four lines.
  card->tfExplain->setSize(17);
  card->tfExplain->set(&TextStyle::width, 222.);
  card->show(make<ItemIcon>(gift), {82, 31}, "パーティーおみやげ",
             "バレンタインパーティーのおみやげで、" + gift->name +
                 (newAdd ? "が出現するようになりました。" : "の出現確率がアップしました。"));
  auto button = card->addChild(Art::make<TmButton>("valentine/parts.svg#GiftCandidateButtonMini2"));
  button->setPosition(30, 308);
  button->sigTouch.add(this, [this, level] {
    // Who went elsewhere from there would be told of the party once more.
    TouchGuard::of(this).disableGlobalTab(true);
    ValentineUtil::transitPartyGiftListScene(level, {this, [this] {
                                                       // The guard is released before the signal goes out.
                                                       // The listener may turn the global tab off again,
                                                       // and a later release could undo that.
                                                       TouchGuard::of(this).release();
                                                       sigResume.dispatch();
                                                     }});
  });
  return card;
}
