/*
 * Shows up to three guests side by side, each in a panel that borrows the guest's character. A
 * panel reads the level from the guest's record in the party service, and satisfaction and gifts
 * from the party's own entry. Characters and entries belong together by their position in the two
 * lists. Closing first takes the borrowed characters and the logo out, then reports through
 * sigClose and disposes of the window last.
 */
#include "scenes/party/room/PartyResultWindow.h"

#include "helper/party/PartyHelper.h"
#include "scenes/party/result/SatisfiedScoreWin.h"
#include "scenes/party/result/SatisfiedSpriteCreator.h"
#include "scenes/party/room/GuestProgress.h"
#include "scenes/room/Chara.h"
#include "scenes/room/EmotionEffect.h"
#include "service/PartyService.h"
#include "service/Services.h"
#include "ui/component/CachedTextField.h"
#include "ui/component/Meter.h"
#include "ui/item/ItemIcon.h"
#include "util/WebViewUtil.h"
#include "zel/core/Director.h"
#include "zel/display/Layouter.h"

namespace {

class GuestResultPanel : public ViewOf<GuestResultPanel> {
 public:
  static constexpr auto File = "party/room/result_panel.svg";

  void show(const Ref<Chara>& chara, const Ref<PartyGuest>& guest) {
    $(chara).scale(1.1).pos(0, 0).addTo(charaPlace.get());
    chara->setPomulNamePosition(0, 148);  // under his feet, clear of hats and long ears
    // The service must know a guest with this id, since its answer is dereferenced at once.
    showLevel(*chara, *$party().getGuestById(guest->guestId));
    showSatisfaction(guest);
    showGifts(guest->giftCandidates);
    textNew->setVisible(GuestProgress::isNewcomer(guest->guestId));
  }

 private:
  void showLevel(Chara& chara, const Guest& guest) {
    GuestProgress progress = GuestProgress::after(guest);
    GuestChangeValues change = GuestProgress::changeOf(guest);
    ctfLevel->setValue(progress.level);
    textLevelup->setVisible(change.level.isChanged());
    if (change.level.isChanged()) chara.addEmotion(EmotionEffect::ID_KIRAKIRA, -30);
    meterLevel->initialize(progress.value, progress.max);
    ctfLevelMeter->setValue(
        progress.isMax ? "MAX" : QString("%1/%2").arg(progress.value).arg(progress.max));
    tfAddExp->setText("+" + QString::number(change.exp.add));
    // At the top level the meter reads MAX, so gained points are left out even if there were some.
    tfAddExp->setVisible(!progress.isMax && change.exp.isChanged());
  }

  void showSatisfaction(const Ref<PartyGuest>& guest) {
    constexpr int Width = 216, Overjoyed = 5;
    if (auto mark = SatisfiedSpriteCreator::create(guest->satisfied)) {
      $(mark)
          .centerX(Width, guest->satisfied == Overjoyed ? 8 : 0)
          .centerY(54)
          .addTo(btnSatisfied.get());
    }
    tfScore->setText(QString("(%1点)").arg(guest->satisfiedScore));
    btnSatisfied->sigTouch.add(
        this, [guest] { SatisfiedScoreWin::show(PartyHelper::partyName(), guest); });
  }

  void showGifts(const std::vector<Ref<Item>>& gifts) {
    constexpr int Size = 70, Step = 78;
    // Three gifts take 3 * 78 - 8 = 226, so they start at -113, -35 and 43 and end at 113, centred
    // on the origin of giftPlace.
    double x = -(Step * std::ssize(gifts) - (Step - Size)) / 2.;
    for (const Ref<Item>& gift : gifts) {
      $(ItemIcon::create(gift, Size)).x(std::exchange(x, x + Step)).addTo(giftPlace.get());
    }
  }

  Part<Container> charaPlace{this, "charaPlace"}, giftPlace{this, "giftPlace"};
  Part<CachedTextField> ctfLevel{this, "ctfLevel"}, ctfLevelMeter{this, "ctfLevelMeter"};
  Part<Meter> meterLevel{this, "meterLevel"};
  Part<Text> tfAddExp{this, "tfAddExp"}, tfScore{this, "tfScore"};
  Part<Node> textLevelup{this, "textLevelup"}, textNew{this, "textNew"};
  Part<TmButton> btnSatisfied{this, "btnSatisfied"};
};

}  // namespace

PartyResultWindow::PartyResultWindow(std::vector<Ref<Chara>> charas,
                                     std::vector<Ref<PartyGuest>> partyGuests, Ref<Loader> logo)
    : charas_(std::move(charas)), partyGuests_(std::move(partyGuests)), logo_(std::move(logo)) {}

PartyResultWindow::~PartyResultWindow() = default;

void PartyResultWindow::setUp() {
  constexpr size_t Panels = 3;
  ViewOf::setUp();
  // The shorter list decides, up to three, so a guest without a character gets no panel. The
  // panels stand at 35, 299 and 563.
  for (size_t i = 0; i < std::min({charas_.size(), partyGuests_.size(), Panels}); ++i) {
    Ref<GuestResultPanel> panel = $(make<GuestResultPanel>()).pos(35 + 264 * i, 88).addTo(this);
    panel->show(charas_[i], partyGuests_[i]);
  }
  if (logo_) $(logo_).scale(0.5).pos(396, 30).addTo(this);
  btnHelp->sigTouch.add(
      this, [] { WebViewUtil::showDetail("help_party_satisfied", *Director::runningScene()); });
  btnOk->sigTouch.addOnce(this, &PartyResultWindow::close);
}

void PartyResultWindow::close() {
  // Keeps the window alive to the end of this method, as leaving its parent or a listener's work
  // may drop the last other reference.
  Ref<PartyResultWindow> self(this);
  for (const Ref<Chara>& chara : charas_) {
    chara->removeEmotion();
    // Taken out before the window is disposed of, because the room keeps these characters and
    // lends them again the next time.
    chara->removeFromParent();
  }
  if (logo_) logo_->removeFromParent();
  removeFromParent();
  // Listeners run when the window is off its parent but not yet disposed of.
  sigClose.dispatch();
  dispose();
}
