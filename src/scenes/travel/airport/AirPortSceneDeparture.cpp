// From a go button of the airport to the take-off.

#include "async/Futures.h"
#include "helper/ad/AdBannerManager.h"
#include "helper/item/MaterialCapacity.h"
#include "helper/player/DecoTutorialStatus.h"
#include "model/Master.h"
#include "platform/art/Art.h"
#include "scenes/room/Chara.h"
#include "scenes/shop/KurageSerifUpdator.h"
#include "scenes/travel/airport/AirPortScene.h"
#include "scenes/travel/airport/AirportSceneView.h"
#include "scenes/travel/airport/ChoiceTravelMemberScene.h"
#include "scenes/travel/airport/LoadMemberClothesTask.h"
#include "scenes/travel/airport/TravelInfoButton.h"
#include "script/ScriptRuntime.h"
#include "script/scripts/TravelScripts.h"
#include "ui/GlobalTab.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/window/OutOfKMoneyWindow.h"
#include "util/waiting/BusyWait.h"
#include "zel/core/Director.h"
#include "zel/ui/touch/TouchGuard.h"

void AirPortScene::onGo(AirportRules::Fare fare) {
  // Kept for executeScript, which needs it long after this call. A refused press sets it too, but
  // the next press sets it again.
  byKmoney_ = fare == AirportRules::Fare::Kmoney;
  int price = Master::versions()->kmoneyTravelCost;
  // The checks form one chain, so the player hears only the first obstacle: the rules, then his
  // K-money, then the room in his bag.
  if (auto refusal = AirportRules::refusal(fare, *selectedInfo_)) {
    TamveloDialog::showAlert("", *refusal);
  } else if (byKmoney_ && UserData::viewer()->kmoney < price) {
    // Holding exactly the price is enough: at a price of 50, 49 opens this window and 50 goes on.
    OutOfKMoneyWindow::show(Ref(this), price, bgm_);
  } else if (UserData::viewer()->isMaterialNumFull() && !DecoTutorialStatus::nowTutorialing()) {
    // Left out during the tutorial, which a full bag must not hold up.
    MaterialCapacity::askToTidy(this);
  } else if (byKmoney_) {
    TamveloDialog::showQuestionDialog("確認", AirportRules::kmoneyQuestion())
        .then(this, [this](bool yes) {
          if (yes) choiceMember();
        });
  } else {
    // Miles and free outings go on without a question; only K-money is confirmed first.
    choiceMember();
  }
}

void AirPortScene::choiceMember() {
  auto goOn = [this](const Value& record) {
    // Null comes back when the player closes the choice. The airport then stays as it was, and
    // another press starts with a new record.
    if (record) prepareTravel(record.toObject<ChoicedTravel>());
  };
  Director::pushScene(make<ChoiceTravelMemberScene>(), make<ChoicedTravel>(selectedInfo_),
                      {this, goOn});
}

void AirPortScene::prepareTravel(const Ref<ChoicedTravel>& record) {
  closeInfoPanel();
  // With true, the end of the slide would show the balloon and restart the speech in the middle of
  // the departure.
  hideMiniKurage(/*resumeKurageSerifu=*/false);
  // Must follow closeInfoPanel, which may just have resumed the speech.
  serif_->pause();
  for (const auto& button : buttons_) button->replaceItem(nullptr);
  for (const Ref<Node>& part : std::initializer_list<Ref<Node>>{
           finger_, view_->closeBtn.ref(), view_->cursorLeft.ref(), view_->cursorRight.ref(),
           view_->tfPage.ref(), view_->pagePlate.ref(), view_->kurage.ref(),
           view_->kurageFukidashi.ref()}) {
    // finger_ is null outside the tutorial.
    if (part) part->setVisible(false);
  }

  auto task = make<LoadMemberClothesTask>(record);
  // The closure keeps the task alive until its loaders have been handed to addCharas.
  BusyWait::during(task->start()).then(this, [this, task, record] {
    addCharas(*record, task->loaders);
    executeScript(record);
  });
}

void AirPortScene::addCharas(const ChoicedTravel& record,
                             const std::array<Ref<Loader>, 2>& clothes) {
  constexpr double Y = 335;
  // The player's creature is number 0 and stands in the middle, at 279; the companions are 1 and
  // 2, at 176 and 380.
  createChara(data["clothes"].toObject<Loader>(), 0, {279, Y}, UserData::viewer());
  for (int i : {0, 1}) {
    const Ref<UserData>& member = record.users[i];
    auto chara = createChara(clothes[i], i + 1, {i == 0 ? 176.0 : 380.0, Y}, member);
    // An unfilled slot has a null member; it still gets a figure, under the spare name.
    chara->addCharaName(member ? member->pomulName : ChoicedTravel::SpareName);
    chara->setPomulNamePosition(0, 138);  // at the feet, clear of the creature's balloon
  }
}

void AirPortScene::executeScript(const Ref<ChoicedTravel>& record) {
  // Stays in force during the script, until endDeparture releases the guard.
  TouchGuard::of(this).disableGlobalTab(true);
  scriptRuntime->run(TravelScripts::createStartScript(byKmoney_, record->info, record->users[0],
                                                      record->users[1]));
  scriptRuntime->sigComplete.addOnce(this, [] { GlobalTab::instance().refreshBalloon(); });
}

void AirPortScene::addSkipButton(std::function<void()> skip) {
  skipButton_ = Art::make<TmButton>("room/notices.svg#btnSkip");
  skipButton_->setName("btnSkip");
  // Lifted by as much as the banner covers: an overlap of 50 puts the button at 520.
  skipButton_->setPosition(10, 570 - AdBannerManager::instance().leftBottomBannerOverlapHeight());
  skipButton_->sigTouch.add(this, [skip] { skip(); });
  addChild(skipButton_);
}

void AirPortScene::endDeparture() {
  // The exchange makes this work without a skip button and on a repeated call.
  if (auto button = std::exchange(skipButton_, nullptr)) button->removeFromParent();
  TouchGuard::of(this).release();
}
