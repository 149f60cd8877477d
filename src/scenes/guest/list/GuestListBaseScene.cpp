/*
 * Makes one page of buttons and refills them as pages turn, while a panel shows the guest last
 * chosen. A choice drops the former figure, rewrites the facts and starts loading the new one; the
 * loader, the future and the figure belong together and are dropped together. The detail display
 * borrows the figure through the future, and the panel takes it back when the display closes. With
 * a target event the panel counts visits during it, otherwise all visits.
 */
#include "scenes/guest/list/GuestListBaseScene.h"

#include "helper/party/GuestHelper.h"
#include "helper/party/PartyEventUtil.h"
#include "model/guest/PartyEventInfoLocator.h"
#include "platform/art/Art.h"
#include "platform/clip/Loader.h"
#include "platform/net/Servers.h"
#include "scenes/guest/list/GuestDetailDisplay.h"
#include "scenes/guest/list/GuestListButton.h"
#include "scenes/guest/list/GuestRewardDisplay.h"
#include "scenes/guest/list/GuestRewardItemScene.h"
#include "scenes/party/GuestLevelView.h"
#include "scenes/room/Chara.h"
#include "service/PartyService.h"
#include "service/Services.h"
#include "ui/list/PagePosition.h"
#include "ui/parameter/ItemParameterDisplay.h"
#include "util/FutureCreator.h"
#include "util/WebViewUtil.h"
#include "zel/core/Director.h"
#include "zel/display/Layouter.h"
#include "zel/ui/component/TmButton.h"

class GuestListSceneView : public ViewOf<GuestListSceneView> {
 public:
  static constexpr auto File = "guest/list.svg";
  Part<TmButton> btnDetail{this, "btnDetail"}, closeBtn{this, "closeBtn"}, btnHelp{this, "btnHelp"},
      cursorLeft{this, "cursorLeft"}, cursorRight{this, "cursorRight"};
  Part<Text> tfPage{this, "tfPage"}, tfSubTitle{this, "tfSubTitle"},
      tfEmpty{this, "SimpleLongCenteredText"};
  Part<Text> labelCount{this, "labelCount"}, tfCount{this, "tfCount"},
      labelEventExp{this, "labelEventExp"}, tfEventExp{this, "tfEventExp"};
  Part<Container> charaContainer{this, "charaContainer"}, facts{this, "facts"};
  Ref<GuestLevelView> level;

 protected:
  void setUp() override {
    ViewOf::setUp();
    level = $(make<GuestLevelView>()).name("level").pos(10, 10).addTo(this);
  }
};

GuestListBaseScene::GuestListBaseScene(Guests guests) : guests_(std::move(guests)) {}
GuestListBaseScene::~GuestListBaseScene() = default;

void GuestListBaseScene::initialize() {
  view_ = addChild(make<GuestListSceneView>());
  showHeading();
  Grid cells = grid();
  for (int i = 0; i < cells.across * cells.rows; ++i) {
    // Cells fill row by row: with 4 across, cell 6 is in row 1, column 2. The touch handler asks
    // the button for its guest only when touched, because the same button holds another guest on
    // another page.
    int row = i / cells.across, column = i % cells.across;
    buttons_.push_back(
        $(createButton())
            .name("guest" + QString::number(i))
            .pos(cells.first.x() + cells.step.x() * column, cells.first.y() + cells.step.y() * row)
            .onTouch(this, [this, i] { select(buttons_[i]->guest()); })
            .addTo(this));
  }
  view_->tfEmpty->setVisible(guests_.empty());
  showPage(0);
  view_->cursorLeft->sigTouch.add(this, [this] { showPage(curPage_ - 1); });
  view_->cursorRight->sigTouch.add(this, [this] { showPage(curPage_ + 1); });
  view_->closeBtn->sigTouch.add(this, [] { Director::popScene(); });
  view_->btnDetail->sigTouch.add(this, &GuestListBaseScene::openDetail);
  // It starts with an empty key, which showFacts() replaces by the chosen guest's. As a child of
  // the facts it is hidden along with them.
  parameter_ = $(ItemParameterDisplay::createKeyOnly({})).pos(188, 362).addTo(view_->facts.ref());
  rewards_ = $(make<GuestRewardDisplay>())
                 .pos(25, 424)
                 .onTouch(this, &GuestListBaseScene::openRewards)
                 .addTo(this);
  // It lies in the figure's container, so the first choice clears it away through dropChara().
  if (!guests_.empty()) {
    $(Art::make("ui/item/cell.svg#nothingChosen"))
        .scale(1.6)
        .pos(-80, -164)
        .addTo(view_->charaContainer.ref());
  }
  // It has to follow the making of the presents, which it hides together with the level and the
  // facts while nobody is chosen.
  showFacts();
}

void GuestListBaseScene::finalize() {
  dropChara();
}

void GuestListBaseScene::showHeading() {
  Heading texts = heading();
  $(Art::make(QString("guest/parts.svg#") + texts.title)).pos(324, 14).addTo(view_);
  view_->tfSubTitle->setText(texts.subTitle);
  view_->btnHelp->sigTouch.add(this, [this, page = texts.helpPage] {
    WebViewUtil::show(Servers::content() + "/tamvelo_info/detail/" + page, *this);
  });
}

void GuestListBaseScene::showPage(int page) {
  int perPage = int(buttons_.size()), count = int(guests_.size());
  curPage_ = page;
  for (int i = 0; i < perPage; ++i) {
    // Pages count from 0. With 12 buttons and 30 guests, page 2 begins at index 24: the first six
    // buttons take guests 24 to 29 and the other six get null.
    int index = page * perPage + i;
    refreshButton(*buttons_[i], index < count ? guests_[index] : nullptr);
  }
  PagePosition::of(page, count, perPage)
      .show(*view_->cursorLeft, *view_->cursorRight, *view_->tfPage);
}

bool GuestListBaseScene::isFoundAtEvent(const Ref<Guest>& guest) {
  return !PartyEventInfoLocator::targetEventInfo() || !guest ||
         PartyEventUtil::getVisitCountDuringEvent(guest->id) > 0;
}

// The panel.

void GuestListBaseScene::select(const Ref<Guest>& guest) {
  if (!guest) return;
  selectedGuest_ = guest;
  // It comes before any new picture is added, since it empties the whole container, including a
  // question mark or an error picture left by the former choice.
  dropChara();
  showFacts();
  if (GuestHelper::checkFoundGuest(*guest)) return loadChara();
  $(Art::make("party/big_icon_hatena.svg")).pos(-65, -140).addTo(view_->charaContainer.ref());
}

void GuestListBaseScene::showFacts() {
  const Ref<Guest>& guest = selectedGuest_;
  Ref<PartyEventInfo> event = PartyEventInfoLocator::targetEventInfo();
  // Null without an event or when he has no part in it; the experience texts are then blank.
  Ref<PartyEventGuestInfo> part =
      event && guest ? event->getPartyEventGuestInfo(guest->id) : nullptr;
  view_->labelCount->setText(event ? "イベント中に来た回数" : "今まで来た回数");
  view_->level->setVisible(bool(guest));
  view_->facts->setVisible(bool(guest));
  rewards_->setVisible(bool(guest));
  if (!guest) return;

  GuestHelper::refreshLevelView(*view_->level, *guest);
  int visits = event ? PartyEventUtil::getVisitCountDuringEvent(guest->id)
                     : $party().data()->getGuestVisitCount(guest->id);
  view_->tfCount->setText(QString::number(visits) + "回");
  view_->labelEventExp->setText(part ? event->level + "経験値" : QString());
  view_->tfEventExp->setText(part ? QString::number(part->addExp) : QString());
  parameter_->refreshText(guest->guestInfo()->paramKey, {});
  rewards_->refreshIcons(*guest);
}

void GuestListBaseScene::loadChara() {
  loader_ = GuestHelper::createGuestLoader(*selectedGuest_->guestInfo());
  // In the loader's name, so that one for an earlier choice comes to nothing.
  auto loading = FutureCreator::loader(loader_);
  // The future yields the figure itself, so a detail display opened before or after the load ends
  // gets the same one.
  arrival_ = loading.chain(loader_.get(), [this] {
    chara_ = make<Chara>(loader_, /*notPomul=*/true);
    // While the detail display is open, its own handler places the figure there; the panel gets it
    // on closing.
    if (!detail_) placeChara();
    return chara_;
  });
  loading.onError(loader_.get(), [this] {
    $(Art::make("ui/item/cell.svg#error_loading_img"))
        .scale(2.5)
        .pos(-58, -125)
        .addTo(view_->charaContainer.ref());
  });
}

void GuestListBaseScene::placeChara() {
  GuestDetailDisplay::stand(chara_, *view_->charaContainer, {0, 0}, 1.3);
}

// Copes with nothing being loaded, so it also serves the first choice and finalize(). The future
// is cleared so that no later display can borrow a figure that has been disposed of, and the
// loader loses its callbacks before it is unloaded, so that a dropped load can't bring its figure
// into the panel.
void GuestListBaseScene::dropChara() {
  if (view_) view_->charaContainer->removeAllChildren();
  arrival_ = {};
  if (chara_) std::exchange(chara_, nullptr)->dispose();
  if (auto loader = std::exchange(loader_, nullptr)) {
    loader->dropCallbacks();
    loader->unload();
  }
}

void GuestListBaseScene::openDetail() {
  if (!selectedGuest_) return;
  // After a failed load there is no figure to wait for, so the display gets an empty future and
  // tries a load of its own. For a guest not yet met the future is empty as well, but the display
  // then shows its question mark without looking at it.
  bool hasFailed = loader_ && loader_->hasFailed();
  detail_ = addChild(
      make<GuestDetailDisplay>(selectedGuest_, hasFailed ? Future<Ref<Chara>>() : arrival_));
  detail_->sigRemoved.addOnce(this, [this] {
    // The figure has to go back to the panel before the display is disposed of. If it hasn't come
    // yet, the emptied detail_ lets loadChara() place it in the panel later.
    if (chara_) placeChara();
    std::exchange(detail_, nullptr)->dispose();
  });
}

// There is no check for a choice because the presents stay hidden until a guest is chosen.
void GuestListBaseScene::openRewards() {
  // Here it is this event alone that counts.
  QString name = selectedGuest_->visitCount > 0 ? selectedGuest_->guestInfo()->name : "？？？？？";
  Director::pushScene(make<GuestRewardItemScene>(name + "のてみやげ", selectedGuest_));
}
