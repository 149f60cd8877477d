/*
 * Keeps a list on a screen although the toolkit has one tree, which another screen may take over.
 * Both showList and showPages remember how to build their content, and sigSceneActive has it built
 * again if the list was destroyed in the meantime. Hiding the list clears the tree only while it
 * is still in this page's container.
 */
#include "scenes/common/ListPage.h"

#include "lumcomponents/UI.h"
#include "lumcomponents/list/UIList.h"
#include "platform/art/Art.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/list/AbstractPaginationHelper.h"
#include "util/DisplayErrorUtil.h"
#include "zel/core/Director.h"
#include "zel/ui/touch/TouchGuard.h"

// Defined here because the header only declares UIList and AbstractPaginationHelper, and releasing
// the Refs needs the whole classes.
ListPage::ListPage() = default;
ListPage::~ListPage() = default;

Ref<UIList> ListPage::createList(const Ref<Container>& container, const QString& id,
                                 const QString& row, double height) {
  QString layout = R"(<list id=")" + id +
                   R"(" gapV="12" gapH="12" background="#FFFFFF,#FFFFFF,#FFFAEE" colour="#EBD5B0"
         seeThrough="true">)" +
                   row + "</list>";
  UI::create(container, layout, LayoutConst::MAIN_SCREEN_WIDTH, height);
  // The list is found by the id written into the layout just above, so the two must agree.
  auto list = UI::findViewById<UIList>(id);
  list->setClickable(false);
  return list;
}

void ListPage::initialize() {
  scenery_ = addChild(Art::make("ui/list_page.svg#ground"));
  container_ = addChildWithMouseEnabled(make<Container>());
  container_->setY(LayoutConst::SCENE_BAR_HEIGHT);
  TouchGuard::enableMouseEventWhileActive(this);
  sigSceneActive.add(this, [this] {
    // After hideList the member is null, and coming back builds nothing.
    if (list_ && list_->isDestroyed()) buildList();
  });
}

void ListPage::finalize() {
  hideList();
}

void ListPage::showList(const QString& row, std::function<ValueList()> records) {
  row_ = row;
  records_ = std::move(records);
  buildList();
}

void ListPage::buildList() {
  list_ = createList(container_, "list1", row_, HEIGHT);
  // The records are asked for at each build, so a rebuilt list shows their present state.
  list_->setData(records_());
  list_->sigClicked().add(this, [this] { sigRow.dispatch(list_->row()); });
}

void ListPage::hideList() {
  list_ = nullptr;
  // The tree may be another screen's by now.
  if (container_ && container_->holds(UI::root().get())) UI::clear();
}

void ListPage::liftScenery() {
  scenery_->setY(-46);
}

void ListPage::showPages(std::function<Ref<AbstractPaginationHelper>()> build) {
  liftScenery();
  // The call itself builds no pages; they come when the scene next becomes active. A helper whose
  // list still lives is kept, with its page; otherwise it is disposed of before its successor is
  // built.
  sigSceneActive.add(this, [this, build = std::move(build)] {
    if (paging_ && !paging_->uiList->isDestroyed()) return;
    if (paging_) paging_->dispose();
    paging_ = keep(build());
    paging_->show();
  });
}

void ListPage::closeWithError(const QString& message, const Error& error) {
  TamveloDialog::showAlert("エラー", message + " " + DisplayErrorUtil::reason(error))
      .then(this, [] { Director::popScene(); });
}
