/*
 * Puts three tabs over the common list scene. A change of tab stores its name in `tab_` and
 * rebuilds the list, and `showList` decides by that name what to build and which parts of the
 * footer to show. Only the list of unachieved certificates has pages, so it alone makes use of the
 * page and scroll position that are passed in.
 */
#include "scenes/cert/CertScene.h"

#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "scenes/cert/AchivedUI.h"
#include "scenes/cert/CounterUI.h"
#include "scenes/cert/UnAchivedUI.h"
#include "scenes/kingbonus/KingPointWindow.h"
#include "ui/component/CachedTextField.h"
#include "zel/core/Director.h"
#include "zel/display/TransparentTouchButton.h"
#include "zel/ui/component/TabButton.h"
#include "zel/ui/component/TabButtonGroup.h"
#include "zel/ui/component/TmButton.h"

class CertSceneView : public ViewOf<CertSceneView> {
 public:
  static constexpr auto File = "cert/book.svg";
  Part<TabButton> tabUnachieved{this, "tabUnachieved"}, tabAchieved{this, "tabAchieved"},
      tabKiroku{this, "tabKiroku"};
  Part<TmButton> closeBtn{this, "closeBtn"}, btnReturn{this, "btnReturn"}, btnPrev{this, "btnPrev"},
      btnNext{this, "btnNext"};
  Part<Node> footer_bg{this, "footer_bg"}, paginationFooter{this, "paginationFooter"},
      text_no_message{this, "text_no_message"};
  Part<Text> tfPage{this, "tfPage"};
  Part<CachedTextField> ctfKingPoint{this, "ctfKingPoint"};

  // Also hides the return button and the message for an empty list, so that nothing stays over
  // from the tab before. A branch that wants one of them must show it after this call.
  void showFooter(bool band, bool pager) {
    footer_bg->setVisible(band);
    paginationFooter->setVisible(pager);
    btnPrev->setVisible(pager);
    btnNext->setVisible(pager);
    btnReturn->setVisible(false);
    text_no_message->setVisible(false);
  }
};

CertScene::CertScene() = default;
CertScene::~CertScene() = default;

void CertScene::initialize() {
  CertListScene::initialize();
  view_ = addChild(make<CertSceneView>());
  // Until the first list is built there is nothing to page through.
  view_->showFooter(false, false);
  view_->closeBtn->sigTouch.addOnce(this, [] { Director::popScene(); });

  tabs_ = keep(make<TabButtonGroup>());
  for (auto* tab : {&view_->tabUnachieved, &view_->tabAchieved, &view_->tabKiroku})
    tabs_->addTabButton(*tab);
  // Chosen before the listener is added, so that this can't build a list ahead of the counters.
  tabs_->setActiveTab(view_->tabUnachieved);
  tabs_->sigChange.add(this, [this](const QString& tab) {
    // The name of the tab's part in the view; `showList` compares it with the same strings.
    tab_ = tab;
    // Without arguments, so another tab starts at its first page, scrolled to the top.
    refreshList();
  });

  view_->ctfKingPoint->setValue(UserData::viewer()->kingPoint);
  // Lies over the number of king points, with a margin to the left and above, and is added after
  // the view so that it gets the touch.
  $(make<TransparentTouchButton>(112, 60, TransparentTouchButton::Options{.autoRemove = false}))
      .name("btnKingPoint")
      .pos(view_->ctfKingPoint->x() - 46, view_->ctfKingPoint->y() - 14)
      .onTouch(this, &CertScene::showKingPoints)
      .addTo(this);
}

void CertScene::showList(int page, double scrollY) {
  if (tab_ == "tabAchieved") {
    view_->showFooter(true, false);
    // Gets the return button but leaves it hidden for now; `AchivedUI` shows it once a category
    // has slid in.
    list_ = make<AchivedUI>(container_, view_->btnReturn.ref());
  } else if (tab_ == "tabKiroku") {
    view_->showFooter(false, false);
    CounterUI::show(container_, counter_);
  } else if (UserData::viewer()->notAchievedCertInfo().empty()) {
    // `list_` stays null here, as it does for the records. `removeList` and `putListAway` allow
    // for that.
    view_->showFooter(false, false);
    view_->text_no_message->setVisible(true);
  } else {
    view_->showFooter(true, true);
    auto list = make<UnAchivedUI>(container_, make<UnAchivedCertData>(),
                                  UnAchivedUI::Options{.counter = counter_});
    // The pager's parts must be handed over before `showUnachieved` shows the first page.
    list->initializePageElement(view_->btnPrev, view_->btnNext, view_->tfPage);
    showUnachieved(list, page, scrollY);
  }
}

void CertScene::showKingPoints() {
  // The list stays deaf until the window's future ends.
  setListCovered(true);
  KingPointWindow::show(Director::topLayerSprite(), -LayoutConst::GLOBAL_TAB_WIDTH / 2)
      .then(this, [this] { setListCovered(false); });
}
