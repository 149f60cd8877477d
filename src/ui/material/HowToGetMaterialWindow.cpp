/*
 * Shows the sources of a material as rows of an icon and a text, eight to a page. Both `show`
 * functions end in an alert when there is no source, so a window is opened only with at least one.
 * `setUp` fits the board to the number of sources once, and `showPage` then rebuilds the rows at
 * each turn, with one `addRow` for each kind of source.
 */
#include "ui/material/HowToGetMaterialWindow.h"

#include "model/player/UserData.h"
#include "platform/art/View.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/item/ItemIcon.h"
#include "ui/work/WorkButton.h"
#include "util/DisplayStringUtil.h"
#include "zel/display/text/FTETextField.h"
#include "zel/ui/component/TmButton.h"

class HowToGetMaterialWindowView : public ViewOf<HowToGetMaterialWindowView> {
 public:
  static constexpr auto File = "ui/reward/how_to_get_material.svg";
  Part<TmButton> btnLeft{this, "btnLeft"}, btnRight{this, "btnRight"};
  Part<Node> board{this, "board"}, foot{this, "foot"};
};

namespace {

QString textOfMaking(const ItemInfoRecipe& recipe) {
  // Owning the recipe counts as having it unlocked. Only then does a time limit matter, and the
  // end date is told.
  if (recipe.isUnlocked() || UserData::viewer()->countItem(recipe.id) > 0) {
    if (!recipe.isLimited()) return "製造で入手できる";
    return DisplayStringUtil::date_MDHMM(recipe.endDate) + "まで期間限定で製造できる";
  }
  // No level of 1 or more means that something other than the workshop level unlocks it.
  if (recipe.unlockLevel < 1) return "条件をみたすと製造できる";
  return QString("工房レベル%1で製造可能になる").arg(recipe.unlockLevel);
}

}  // namespace

Future<> HowToGetMaterialWindow::show(const Ref<Container>& container,
                                      const Ref<ItemInfoMaterial>& info,
                                      HowToGetMaterialData::Sources sources) {
  if (sources.empty()) {
    return TamveloDialog::showAlert(
        "", "入手方法は不明です。\n現在は入手できないか、特殊な入手方法の可能性があります。");
  }
  return make<HowToGetMaterialWindow>(info, std::move(sources))->open(container);
}

Future<> HowToGetMaterialWindow::show(const Ref<Container>& container, const Ref<ItemInfo>& info) {
  // Null for an item that is no material. It then has no sources, and the alert comes before the
  // null could reach a window.
  auto material = info.as<ItemInfoMaterial>();
  return show(container, material, HowToGetMaterialData::getDatas(material));
}

HowToGetMaterialWindow::HowToGetMaterialWindow(Ref<ItemInfoMaterial> info,
                                               HowToGetMaterialData::Sources sources)
    : info_(std::move(info)), sources_(std::move(sources)) {}

HowToGetMaterialWindow::~HowToGetMaterialWindow() = default;

void HowToGetMaterialWindow::setUp() {
  HowToWindow::setUp();
  view_ = addChild(make<HowToGetMaterialWindowView>());
  $(rows_).x(60).addTo(this);
  addTitle(info_->name + "の入手方法", 28, 36);
  // `showPage` takes any number as it is; the enabled states that it sets keep the arrows within
  // the pages.
  view_->btnLeft->sigTouch.add(this, [this] { showPage(curPage_ - 1); });
  view_->btnRight->sigTouch.add(this, [this] { showPage(curPage_ + 1); });
  // The board is drawn for 8 rows and never gets shorter than 3. With 5 sources it loses the
  // height of 3 rows, with 1 source that of 5, and with 8 or more nothing.
  int rows = std::clamp(int(sources_.size()), 3, NUM_PER_PAGE);
  shorten(*view_->board, *view_->foot, ROW_HEIGHT * (NUM_PER_PAGE - rows));
  showPage(0);
}

void HowToGetMaterialWindow::showPage(int page) {
  curPage_ = page;
  // One container serves all pages, so the callbacks and rows of the last page must go before new
  // rows are added.
  rows_->dropCallbacks();
  rows_->removeAllChildren();
  int count = static_cast<int>(sources_.size()), first = page * NUM_PER_PAGE;
  // The last page may be short: of 10 sources, page 1 begins at 8 and has 2 rows.
  for (int row = 0; row < std::min(NUM_PER_PAGE, count - first); ++row) {
    // The overload is chosen by the type held, so a new kind of source won't compile here until it
    // has an `addRow`.
    std::visit([&](const auto& source) { addRow(row, source); }, sources_[first + row]);
  }
  // Both arrows are hidden when everything fits on one page, which includes exactly 8 sources.
  $(view_->btnLeft).visible(count > NUM_PER_PAGE).enabled(page > 0);
  $(view_->btnRight).visible(count > NUM_PER_PAGE).enabled(first + NUM_PER_PAGE < count);
}

void HowToGetMaterialWindow::addRow(int row, HowToGetMaterialData::CharaCoin) {
  auto button = Art::make<TmButton>("ui/reward/how_to_get_material.svg#ButtonHowToGetCharaCoin");
  button->setName("btnCharaCoin");
  // Tied to the button rather than to the window, as the handler needs nothing of the window.
  button->sigTouch.add(button.get(), [] {
    TamveloDialog::showAlert(
        "",
        "キャラコインは基本的に期間限定イベントで\n入手できるアイテムです。\n\n"
        "イベントによって、どのコインが入手できるかは異なります。"
        "詳しくは各イベントのお知らせなどをご覧ください。");
  });
  addIcon(row, button, {50, -9});
}

void HowToGetMaterialWindow::addRow(int row, const Ref<TravelInfo>& travel) {
  addIcon(row, $(Art::make("ui/limited.svg#IconAirplane")).scale(0.85).asDisplayObject(), {-4, -8});
  addText(row, travel->name + "のおみやげ");
}

void HowToGetMaterialWindow::addRow(int row, const Ref<WorkInfo>& work) {
  addIcon(row, WorkButton::createPicture(work, 46), {-5, -9});
  // The number is filled in before the name is joined on, so a "%1" within a name would be left
  // alone.
  addText(row, work->name + QString("を%1回するごとにもらえる").arg(work->materialCount));
}

void HowToGetMaterialWindow::addRow(int row, const Ref<ItemInfoRecipe>& recipe) {
  addIcon(row, Art::make("ui/reward/marks.svg#IconUniverse"), {-2, -6});
  addText(row, textOfMaking(*recipe));
}

void HowToGetMaterialWindow::addRow(int row, const Ref<CertInfo>& cert) {
  addIcon(row, Art::make("ui/reward/marks.svg#IconCert"), {});
  // A certificate that the player holds counts as a reward received.
  addReward(row, cert->name + "のごほうび", UserData::viewer()->certs.get(cert->id));
}

void HowToGetMaterialWindow::addRow(int row, const Ref<MuseumBonusAndMaterial>& step) {
  addIcon(row, make<ItemIcon>(step->material, 46), {-5, -9});
  addReward(row, step->material->name + QString(" %1個の寄贈ボーナス").arg(step->bonus->num),
            step->isGot);
}

void HowToGetMaterialWindow::addReward(int row, const QString& text, bool isGot) {
  Ref<FTETextField> field = addText(row, text);
  if (!isGot) return;
  // The mark stands 4 behind the end of the text, so the text has to be in its field and measured
  // first.
  $(Art::make("kingbonus/list.svg#icon_got"))
      .name("icon_got")
      .pos(field->x() + field->textWidth() + 4, field->y() + 2)
      .addTo(rows_);
}
