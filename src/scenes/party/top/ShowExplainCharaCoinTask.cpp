/*
 * Puts up a window about the guests' coins, with ways to the items made with them and the
 * certificates that give them. The task just adds the layer and completes, so whoever waits for it
 * goes on while the window is open. From then on the layer runs itself: it slides in, connects its
 * buttons, steps aside for screens it opens, and disposes of itself on OK.
 */
#include "scenes/party/top/ShowExplainCharaCoinTask.h"

#include "async/Futures.h"
#include "helper/item/ItemUtil.h"
#include "helper/item/RecipeUtil.h"
#include "model/guest/PartyEventInfoLocator.h"
#include "model/itemInfo/ItemInfoRecipe.h"
#include "model/reward/CertInfo.h"
#include "platform/art/View.h"
#include "scenes/cert/SpecificCertScene.h"
#include "scenes/select/MakeItemScene.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/window/WindowSlide.h"
#include "zel/display/TransparentTouchButton.h"
#include "zel/ui/component/TmButton.h"

namespace {

class AboutCharaCoinWinView : public ViewOf<AboutCharaCoinWinView> {
 public:
  static constexpr auto File = "party/top/chara_coin.svg";
  Part<TmButton> btnCert{this, "btnCert"}, btnOk{this, "btnOk"}, btnMakeItem{this, "btnMakeItem"};
};

/// The window with the dark under it.
class CharaCoinLayer : public Container {
 protected:
  void setUp() override {
    Container::setUp();
    addChildAt(TransparentTouchButton::createPane(0.6), 0);
    window_ = $(make<AboutCharaCoinWinView>()).pos(80, -570).addTo(this);
    // The buttons are connected on arrival, so taps during the slide do nothing.
    WindowSlide::in(*window_, 0.4, 35).then(this, &CharaCoinLayer::onArrived);
  }

 private:
  void onArrived() {
    window_->btnMakeItem->sigTouch.add(this, [this] {
      cover(make<MakeItemScene>(ItemUtil::itemInfoToItem(RecipeUtil::findGuestItems()),
                                "キャラコインで製造できるアイテム"),
            ValueMap());
    });
    window_->btnCert->sigTouch.add(this, &CharaCoinLayer::openCerts);
    // Connected for one tap, so a second one can't start the way out again.
    window_->btnOk->sigTouch.addOnce(this, &CharaCoinLayer::leave);
  }

  void openCerts() {
    ValueList certs;
    for (int id : PartyEventInfoLocator::targetEventInfo()->certIds) {
      Ref<CertInfo> cert = Master::getCertInfoById(id);
      // Ids without a certificate are skipped, as are certificates that fail this test.
      if (cert && cert->isAchieveCondition("ConditionMaxGuestLevel")) certs.emplace_back(cert);
    }
    // With nothing to list, an alert appears and the window stays where it is.
    if (certs.empty()) {
      TamveloDialog::showAlert("", "すべての賞状を入手済みです");
      return;
    }
    cover(classOf<SpecificCertScene>(),
          ValueMap{{"certs", certs}, {"title", "キャラコインがもらえる賞状"}});
  }

  /// It may stand above all screens, so it is away until that one has closed.
  void cover(SceneEgg scene, Value data) {
    // The parent is noted before `removeFromParent` clears it; afterwards there would be no place
    // to return to.
    auto comeBack = [this, home = parent()] { home->addChild(Ref(this)); };
    Director::pushScene(std::move(scene), std::move(data), {this, comeBack});
    removeFromParent();
  }

  void leave() {
    // The layer, dark pane included, stays until the window is out and 0.15 seconds more have
    // passed, and is disposed of after its removal.
    WindowSlide::out(*window_, 0.4, 660)
        .chain(this, [] { return Futures::delayed(0.15); })
        .then(this, [this] {
          removeFromParent();
          dispose();
        });
  }

  Ref<AboutCharaCoinWinView> window_;
};

}  // namespace

void ShowExplainCharaCoinTask::run(const Value&) {
  container_->addChild(make<CharaCoinLayer>());
  complete();
}
