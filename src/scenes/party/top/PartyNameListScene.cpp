/*
 * Lists the names of an event page by page in a fixed set of ten buttons and opens the page of a
 * name that is tapped. `showPage` refills the same buttons for each page and sets `curPage_`, from
 * which the tap handlers work out the name they stand for. Opening loads the logo first and goes
 * on without it if there is none.
 */
#include "scenes/party/top/PartyNameListScene.h"

#include "async/Futures.h"
#include "helper/party/PartyHelper.h"
#include "model/Lookups.h"
#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "scenes/party/top/PartyNameInfoScene.h"
#include "ui/list/PagePosition.h"
#include "ui/toast/Toast.h"
#include "util/UiLoader.h"
#include "util/WebViewUtil.h"
#include "util/waiting/HandleFutureUtil.h"
#include "zel/core/Director.h"
#include "zel/ui/component/TmButton.h"

// Stands outside a nameless namespace because the header declares this class for the field
// `view_`.
class PartyNameListSceneView : public ViewOf<PartyNameListSceneView> {
 public:
  static constexpr auto File = "party/top/name_list.svg";
  Part<Text> tfTotal{this, "tfTotal"}, tfPageText{this, "tfPageText"};
  Part<TmButton> btnPrev{this, "btnPrev"}, btnNext{this, "btnNext"}, btnClose{this, "btnClose"},
      btnHelp{this, "btnHelp"};
};

PartyNameListScene::PartyNameListScene(Ref<PartyEventInfo> eventInfo)
    : eventInfo_(std::move(eventInfo)) {}
PartyNameListScene::~PartyNameListScene() = default;

void PartyNameListScene::initialize() {
  view_ = addChild(make<PartyNameListSceneView>());
  view_->tfTotal->setText(
      QString("総パーティー回数: %1回").arg(PartyHelper::currentEventData()->totalPartyCount()));
  view_->btnPrev->sigTouch.add(this, [this] { showPage(curPage_ - 1); });
  view_->btnNext->sigTouch.add(this, [this] { showPage(curPage_ + 1); });
  view_->btnClose->sigTouch.add(this, [] { Director::popScene(); });
  view_->btnHelp->sigTouch.add(this, [this] { WebViewUtil::showDetail("help_party_name", *this); });
  for (int i = 0; i < BUTTON_NUM; ++i) {
    button(i)->disabledBrightness = 0.6;
    // `curPage_` is read at the tap, so one handler per button serves every page: button 3 on page
    // 2 opens `names.at(23)`. The index must exist, which `showPage` sees to by hiding buttons
    // without a name.
    button(i)->sigTouch.add(this,
                            [this, i] { open(eventInfo_->names.at(curPage_ * BUTTON_NUM + i)); });
  }
  showPage(0);
}

Ref<TmButton> PartyNameListScene::button(int index) const {
  return view_->find<TmButton>("btn" + QString::number(index));
}

void PartyNameListScene::showPage(int page) {
  curPage_ = page;
  PagePosition::of(page, eventInfo_->names.size(), BUTTON_NUM)
      .show(*view_->btnPrev, *view_->btnNext, *view_->tfPageText);

  for (int i = 0; i < BUTTON_NUM; ++i) {
    // Past the end this yields null and the button is hidden. With 23 names, page 2 fills buttons
    // 0 to 2 and hides the other seven.
    Ref<PartyEventNameInfo> name = atPosition(eventInfo_->names, page * BUTTON_NUM + i);
    Ref<TmButton> row = button(i);
    row->setVisible(bool(name));
    if (!name) continue;
    int count = PartyHelper::currentEventData()->getPartyNameCount(name->id);
    row->find<Text>("tfNumber")->setText(QString("No.%1").arg(name->id + 1));
    // A name marked `hide` stays masked until the player has had it once.
    row->find<Text>("tfName")->setText(!name->hide || count > 0 ? name->name : "？？？？？");
    row->find<Text>("tfCount")->setText(QString("%1回").arg(count));
    // Names not yet earned stay listed but can't be opened.
    row->setEnabled(count > 0);
  }
}

void PartyNameListScene::open(const Ref<PartyEventNameInfo>& name) {
  // Holds the result back for 0.1 seconds and then passes the same logo on, null included.
  auto linger = [this](const Ref<Loader>& logo) {
    return Futures::delayed(0.1).chain(this, [logo] { return logo; });
  };
  HandleFutureUtil::syncNormal(UiLoader::loadPartyName(name->frame).chain(this, linger))
      .then(this, [name](const Ref<Loader>& logo) {
        // A missing logo doesn't stop the page, which then writes the name out.
        if (!logo) Toast::show("パーティー名の画像の取得に失敗しました", 2);
        // The list button is off, as the list already lies beneath the new page.
        Director::pushScene(
            make<PartyNameInfoScene>(name, logo, /*showId=*/true, /*visibleListButton=*/false));
      });
}
