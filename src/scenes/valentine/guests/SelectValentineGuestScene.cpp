/*
 * Lays out a square for each guest, up to `BUTTON_NUM`, and fills a panel for the one that is
 * touched. A touch stores the guest in `currentGuest_` and calls `refreshInfoView`, which takes
 * the counts from the player's data and the chance from the given room, then swaps the portrait.
 * The title, the text on the squares and the panel are virtual, so a subclass can change them and
 * keep the rest. Until the first touch `currentGuest_` is null and the memories button does
 * nothing.
 */
#include "scenes/valentine/guests/SelectValentineGuestScene.h"

#include <QLocale>

#include "helper/valentine/ValentineUtil.h"
#include "model/DebugConfig.h"
#include "platform/base/App.h"
#include "scenes/valentine/guests/GuestFigure.h"
#include "scenes/valentine/guests/MemoryScene.h"
#include "scenes/valentine/guests/SelectGuestSceneView.h"
#include "scenes/valentine/guests/ValentineGuestButton.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/parameter/ItemParameterDisplay.h"
#include "zel/core/Director.h"
#include "zel/display/Layouter.h"

namespace {

QString timesText(int count) {
  return QString::number(count) + "回";
}

}  // namespace

SelectValentineGuestScene::SelectValentineGuestScene(Ref<V2018RoomStatus> roomStatus)
    : roomStatus_(std::move(roomStatus)) {}

SelectValentineGuestScene::~SelectValentineGuestScene() = default;

QString SelectValentineGuestScene::chanceText(int weight, int totalWeight) {
  // A room without any weight gives 0% and no division by zero.
  double percent = totalWeight > 0 ? double(weight) / totalWeight * 100 : 0;
  // Four characters are kept, the dot among them: 12.5 stays "12.5%", 100 gives "100%". The format
  // 'f' matters, because an exponent at the end of a tiny number would be cut off and leave a
  // wrong one.
  return QString::number(percent, 'f', QLocale::FloatingPointShortest).left(4) + "%";
}

QString SelectValentineGuestScene::chanceOf(const V2018GuestInfo& guest) const {
  return chanceText(roomStatus_->getGuestWeight(guest.id), roomStatus_->totalWeight);
}

QString SelectValentineGuestScene::createButtonText(const V2018GuestInfo& guest) const {
  return timesText(ValentineUtil::getGuestCount(guest));
}

void SelectValentineGuestScene::initialize() {
  view_ = addChild(make<SelectGuestSceneView>());
  view_->tfTitle->setText(createTitle());
  view_->tfAlertText->setVisible(false);
  // Kept in `portrait_`, so that the first choice takes this picture away like any later portrait.
  portrait_ = $(Art::make("ui/item/cell.svg#nothingChosen"))
                  .scale(1.6)
                  .pos(45, 26)
                  .addTo(view_->portrait.ref());
  addGuestButtons();
  view_->btnMemory->sigTouch.add(this, &SelectValentineGuestScene::openMemories);
  view_->btnHint->sigTouch.add(this, [] { showHint(); });
  view_->btnClose->sigTouch.add(this, [] { Director::popScene(); });
}

void SelectValentineGuestScene::addGuestButtons() {
  const auto& guests = $v2018().master()->guests;
  for (int i = 0; i < BUTTON_NUM && i < std::ssize(guests); ++i) {
    // Five to a row: index 7 is row 1, column 2, which puts it at 540, 282.
    auto [row, column] = std::div(i, 5);
    auto button = addChild(make<ValentineGuestButton>(*guests[i]));
    button->setName("guest_" + guests[i]->charaSwf);
    button->setPosition(260 + 140 * column, 124 + 158 * row);
    button->setText(createButtonText(*guests[i]), 0xFFFFFF);
    // Whether he is still unknown is settled when the square is made, so the panel agrees with the
    // square for as long as the page is open.
    button->sigTouch.add(this, [this, guest = guests[i], notFound = button->notFound()] {
      // The exchange stores the new guest and gives back the old one. A second touch on the same
      // square therefore doesn't build the portrait again.
      if (std::exchange(currentGuest_, guest) != guest) refreshInfoView(*guest, notFound);
    });
  }
}

void SelectValentineGuestScene::refreshInfoView(const V2018GuestInfo& guest, bool notFound) {
  view_->tfName->setText(notFound ? "？？？？？" : guest.name);
  view_->tfExp->setText(QString("+%1〜").arg(guest.addExp));
  view_->tfRate->setText(chanceOf(guest));
  std::optional<int> least = ValentineUtil::getMinValentinePoint(guest);
  // A guest without a minimum needs the empty text, or the line of the one chosen before would
  // stay.
  view_->tfValentine->setText(least ? QString("バレンタインらしさ\n%1以上で出現").arg(*least) : "");

  const V2018SatisfiedCounter& liked = $v2018().data()->getSatisfiedCounter(guest.id);
  view_->tfCount->setText(timesText(ValentineUtil::getGuestCount(guest)));
  view_->tfDaimanzoku->setText(timesText(liked.daimanzoku));
  view_->tfManzoku->setText(timesText(liked.manzoku));
  view_->tfSokosoko->setText(timesText(liked.sokosoko));

  bool hasType = !guest.paramKey.isEmpty();
  view_->labelType->setVisible(hasType);
  // Emptied before the check, since the guest before may have had a type when this one has none.
  view_->typePlace->removeAllChildren();
  if (hasType) view_->typePlace->addChild(ItemParameterDisplay::createKeyOnly(guest.paramKey));
  showPortrait(guest, notFound);
}

void SelectValentineGuestScene::showPortrait(const V2018GuestInfo& guest, bool notFound) {
  if (portrait_) {
    portrait_->removeFromParent();
    portrait_->dispose();
  }
  if (notFound) {
    portrait_ = view_->portrait->addChild(Art::make("party/big_icon_hatena.svg"));
    portrait_->setPosition(58, 38);
  } else {
    portrait_ = view_->portrait->addChild(make<GuestFigure>(guest, 1.3, /*inPose=*/true));
    // A figure is placed by its feet, hence a point much lower than the one for the icon above.
    portrait_->setPosition(122, 185);
  }
}

void SelectValentineGuestScene::openMemories() {
  if (!currentGuest_) return;
  // In development the memories open even for a guest who has never come.
  if (ValentineUtil::getGuestCount(*currentGuest_) == 0 && !DebugConfig::isDevelopment) {
    TamveloDialog::showAlert("", "まだこのゲストに会ったことがありません。");
    return;
  }
  Director::pushScene(make<MemoryScene>(currentGuest_));
}

void SelectValentineGuestScene::showHint() {
  TamveloDialog::showAlert(
      "ヒント",
      "パーティールームの『バレンタインらしさ』をアップさせると、パーティーに新しいゲストがやってくるようになります。\n"
      "イベント期間限定で製造できるバレンタインアイテムを製造し、パーティールームに配置すると『バレンタインらしさ』が上がります。")
      .then(app(), [] {
        TamveloDialog::showAlert(
            "ヒント",
            "また各ゲストには、好みのアイテムのタイプがあります。例えば『毛ぽむる』は『シンプル』なアイテムが好きです。\n"
            "パーティールームに『シンプル』という属性を持つアイテムを置くと、『毛ぽむる』が来やすくなります。");
      });
}
