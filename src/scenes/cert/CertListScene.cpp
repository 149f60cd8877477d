/*
 * Keeps a list of certificates alive across the coming and going of other screens. The counters
 * are fetched once, when the scene reaches the stage, and the first list is built after that, with
 * or without them. When the scene is deactivated, the list is taken down and its page and scroll
 * position are noted; on return `showList` builds it again from these.
 */
#include "scenes/cert/CertListScene.h"

#include "lumcomponents/UI.h"
#include "platform/art/Art.h"
#include "scenes/cert/UnAchivedUI.h"
#include "service/Services.h"
#include "service/UserDataService.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/reward/UnAchivedCertDetailIDisplay.h"
#include "util/DisplayErrorUtil.h"
#include "util/waiting/BusyWait.h"
#include "zel/core/Director.h"
#include "zel/display/Layouter.h"
#include "zel/ui/touch/TouchGuard.h"

CertListScene::~CertListScene() = default;

void CertListScene::initialize() {
  addChild(Art::make("cert/marks.svg#ground"));
  // The inner of two containers, so `setListCovered` switches the mouse here without touching the
  // outer one.
  place_ = addChildWithMouseEnabled(make<Container>())->addChild(make<Container>());
  TouchGuard::enableMouseEventWhileActive(this);
  sigAddedToStage().addOnce(this, &CertListScene::fetchCounter);
  sigSceneDeactive.add(this, &CertListScene::putListAway);
  sigSceneActive.add(this, [this] {
    // The scene may become active before the counters have come; then `fetchCounter` builds the
    // first list.
    if (isListed_) refreshList(page_, scrollY_);
  });
}

void CertListScene::fetchCounter() {
  BusyWait::during($userData().getCounter(UserData::viewer()->id))
      .then(
          this,
          [this](const Counter& counter) {
            counter_ = counter;
            refreshList();
          },
          [this](const Error& error) {
            refreshList();
            TamveloDialog::showAlert(
                "エラー", "記録の取得に失敗しました。 " + DisplayErrorUtil::reason(error));
          });
}

void CertListScene::refreshList(int page, double scrollY) {
  removeList();
  isListed_ = true;
  container_ = $(make<Container>()).y(79).addTo(place_);
  showList(page, scrollY);
}

void CertListScene::putListAway() {
  auto list = list_.as<UnAchivedUI>();
  // Only a paged list has a place to remember. Others start again from the top.
  page_ = list ? list->paginationData->currentPage() : 0;
  scrollY_ = list ? list->uiList->scrollPositionY() : 0;
  removeList();
}

void CertListScene::removeList() {
  // May be called twice, as when a scene that has put its list away is then finalized. The members
  // are emptied below, so the second call ends here.
  if (!container_) return;
  if (list_) std::exchange(list_, nullptr)->dispose();
  // The tree may be another screen's by now.
  if (container_->holds(UI::root().get())) UI::clear();
  std::exchange(container_, nullptr)->removeFromParent();
}

void CertListScene::showUnachieved(const Ref<UnAchivedUI>& list, int page, double scrollY) {
  list_ = list;
  list->sigPush.add(this, [this](const Ref<CertInfo>& cert, int, double) { showDetail(cert); });
  // The list may have shrunk in the meantime. Page 2 of what is now two pages becomes page 1, and
  // no pages at all still gives 0.
  list->show(std::clamp(page, 0, std::max(list->paginationData->totalPage() - 1, 0)), scrollY);
}

void CertListScene::setListCovered(bool covered) {
  place_->setMouseEnabled(!covered);
  place_->setMouseChildren(!covered);
}

void CertListScene::showDetail(const Ref<CertInfo>& cert) {
  setListCovered(true);
  Director::topLayerSprite()
      ->addChild(make<UnAchivedCertDetailIDisplay>(cert))
      ->sigClose.addOnce(this, [this] { setListCovered(false); });
}
