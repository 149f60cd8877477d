/*
 * Holds two lists side by side as pages, the categories on page 0 and the certificates of one
 * category on page 1. A tap on a category fills the second list and slides to it; the return
 * button slides back. The second list is reused for every category, so its rows and scroll
 * position are set anew before each slide.
 */
#include "scenes/cert/AchivedUI.h"

#include "helper/reward/CertUtil.h"
#include "lumcomponents/UI.h"
#include "lumcomponents/container/UIPages.h"
#include "lumcomponents/list/UIList.h"
#include "platform/time/Clock.h"
#include "scenes/cert/CertRow.h"
#include "task/ShowCertTask.h"
#include "ui/dialog/TamveloDialog.h"
#include "zel/core/Director.h"
#include "zel/ui/component/TmButton.h"
#include "zel/ui/touch/TouchGuard.h"

AchivedUI::AchivedUI(Ref<Container> container, Ref<TmButton> btnReturn)
    : container_(std::move(container)), btnReturn_(std::move(btnReturn)) {}

AchivedUI::~AchivedUI() = default;

void AchivedUI::setUp() {
  Object::setUp();
  QString layout = R"(
    <pages id="pages">
      <list id="category_list" gapV="22" gapH="28" background="#FFFDF4,#FFFDF4,#FFF3D8" colour="#E3C08C" arrows="true">
        <horizontal><label id="label" alignV="centre"><font color="#524027" size="30"/></label></horizontal>
      </list>)" + CertRow::listLayout(854) +
                   "</pages>";
  UI::create(container_, layout, 854, 491);
  pages_ = UI::findViewById<UIPages>("pages");
  categories_ = UI::findViewById<UIList>("category_list");
  list_ = UI::findViewById<UIList>("list");

  ValueList rows;
  // Rows follow the order of `LABELS`, since `showCategory` turns the index of the tapped row
  // straight into a `CertCategory::Name`.
  for (const char* label : CertCategory::LABELS) rows.push_back(ValueMap{{"label", label}});
  categories_->setData(rows);
  categories_->sigClicked().add(this, &AchivedUI::showCategory);
  list_->sigClicked().add(this, &AchivedUI::showCert);
  btnReturn_->sigTouch.add(this, [this] { slideTo(0); });
}

void AchivedUI::showCategory() {
  // A second tap during the slide would change the rows while they move into view.
  if (isSliding_) return;
  auto category = CertCategory::Name(categories_->index());
  ValueList rows;
  for (const auto& cert : CertUtil::getCertsByCategory(
           category, UserData::viewer()->achievedCertInfo(), /*reverse=*/true)) {
    rows.push_back(CertRow::of(cert));
  }
  // With nothing to show, the player is told so and stays on the categories.
  if (rows.empty()) {
    TamveloDialog::showAlert(
        "", QString(CertCategory::LABELS.at(category)) + "の賞状はまだ1枚も達成していません。");
    return;
  }
  list_->setData(rows);
  list_->setScrollPositionY(0);
  slideTo(1);
}

void AchivedUI::slideTo(int page) {
  isSliding_ = true;
  // Hidden while the pages move, so that it can't start a slide back halfway. After half a second
  // it returns, but only on page 1.
  btnReturn_->setVisible(false);
  pages_->goToPage(page, page == 0 ? UIPages::SLIDE_RIGHT : UIPages::SLIDE_LEFT);
  Clock::after(this, 0.5, [this, page] {
    isSliding_ = false;
    btnReturn_->setVisible(page != 0);
  });
}

void AchivedUI::showCert() {
  TouchGuard::of(this).enableTouchArea(false).enableMouseEvent(false);
  // Input is off from the tap on. It must come back on both ways out: when the task is done, or,
  // if the image fails to load, once the alert is closed.
  auto giveBack = [this] { TouchGuard::of(this).release(); };
  make<ShowCertTask>(list_->row()["cert"].toObject<CertInfo>(), Director::topLayerSprite(),
                     ShowCertTask::Options{.darken = true})
      ->start()
      .then(this, giveBack, [this, giveBack] {
        TamveloDialog::showAlert("", "賞状画像の読み込みに失敗しました").then(this, giveBack);
      });
}
