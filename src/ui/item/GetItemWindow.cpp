/*
 * Builds the window for an item that was received, and slides it in. The static methods make it
 * around the standard view or another one; `slideIn` then adds a note if asked, plays the slide
 * and delays the end of the future. `setUp` creates the cell and the texts, which
 * `createMaterialDeco` overwrites afterwards. `height_` follows the frame of the standard view,
 * and `growBy` changes both together.
 */
#include "ui/item/GetItemWindow.h"

#include "async/Futures.h"
#include "helper/item/ItemInfoUtil.h"
#include "platform/art/View.h"
#include "ui/window/SlideIn.h"
#include "zel/display/Layouter.h"
#include "zel/display/text/FTETextFieldBuilder.h"

class GetItemWinView : public ViewOf<GetItemWinView> {
 public:
  static constexpr auto File = "ui/item/get_item.svg";
  Part<Text> tfTitle{this, "tfTitle"}, tfType{this, "tfType"};
  // `bg` is for the drawn frame alone, because `growBy` removes all its children.
  Part<Container> bg{this, "bg"}, okButton{this, "okButton"};
};

class CompleteMakeWinView : public ViewOf<CompleteMakeWinView> {
 public:
  static constexpr auto File = "ui/item/complete_make.svg";
  Part<Text> tfType{this, "tfType"};
};

GetItemWindow::GetItemWindow(Ref<ItemInfo> info, Ref<Container> view, int num, QString title)
    : info_(std::move(info)), view_(std::move(view)), num_(num), title_(std::move(title)) {}

void GetItemWindow::setUp() {
  MSprite::setUp();
  if (!view_) view_ = make<GetItemWinView>();
  addChild(view_);
  icon = $(make<ItemIcon>(info_)).pos(46, 74).addTo(this);
  QString name = info_->name;
  // Money and points carry their amount on the cell's strip and in the name, and bring a title if
  // the caller gave none. Other items get a count from 2 upwards.
  if (ItemInfoUtil::isMoneyOrPointId(info_->id)) {
    icon->attachInternalNum(num_);
    name = Item::create(info_->id, num_)->displayName();
    if (title_.isEmpty()) title_ = ItemInfoUtil::getMoneyOrPointName(*info_) + "をゲット!";
  } else if (num_ > 1) {
    icon->setNum(num_);
  }
  auto standard = view_.as<GetItemWinView>();
  // The cast gives null for a view of another kind, which then keeps its own title.
  if (standard && !title_.isEmpty()) standard->tfTitle->setText(title_);
  view_->find<Text>("tfType")->setText(ItemInfoUtil::getJapaneseTypeName(*info_));
  constexpr unsigned Ink = 0x534128;
  ftfName =
      FTETextFieldBuilder::build(name).width(300).autoSize().color(Ink).pos(162, 128).addTo(this);
  ftfExplain = FTETextFieldBuilder::build(ItemInfoUtil::getExplain(*info_))
                   .width(372)
                   .size(18)
                   .leading(4)
                   .multiline()
                   .color(Ink)
                   .pos(62, 194)
                   .addTo(this);
  ftfExplain->keepWords();
}

Future<> GetItemWindow::show(const Ref<Container>& container, const Ref<ItemInfo>& info, int num,
                             const GetItemOptions& options) {
  return make<GetItemWindow>(info, nullptr, num, options.title)->slideIn(container, options);
}

Future<> GetItemWindow::showAtCompleteMaking(const Ref<Container>& container,
                                             const Ref<ItemInfo>& info) {
  return make<GetItemWindow>(info, make<CompleteMakeWinView>())
      ->slideIn(container, {.offsetX = 53});
}

Future<> GetItemWindow::showMaterialDeco(const Ref<Container>& container,
                                         const Ref<ItemInfo>& material,
                                         const GetItemOptions& options) {
  return createMaterialDeco(material, 1, options.title)->slideIn(container, options);
}

Ref<GetItemWindow> GetItemWindow::createMaterialDeco(const Ref<ItemInfo>& material, int num,
                                                     const QString& title) {
  auto view = make<GetItemWinView>();
  auto window = make<GetItemWindow>(material, view, num, title);
  // The frame shrinks from 370 to 300, so a note that `slideIn` adds later stands at y 274 instead
  // of 344.
  window->removeOkButton();
  view->tfType->setText("デコそざい");
  window->ftfName->setText("DECO" + material->name);
  window->ftfExplain->setText(
      "部屋に配置できるデコ用そざいアイテム。\n製造の材料には使用できない。");
  window->icon->attachBorderTextDeco();
  return window;
}

void GetItemWindow::removeOkButton() {
  growBy(-70);
  view_.as<GetItemWinView>()->okButton->removeFromParent();
}

Future<> GetItemWindow::slideIn(const Ref<Container>& container, const GetItemOptions& options) {
  // When both notes are asked for, the mailbox note wins.
  if (options.mailboxNote) {
    addExplainInMessageBox();
  } else if (options.donateMileNote) {
    addExplainDonateMile();
  }
  SlideIn slide{.from = {189 + options.offsetX, -360}, .inSeconds = 0.5, .outEase = Ease::Linear};
  // The wait is tied to the container, because the window has already left when it begins.
  return slide.play(container, this).left.chain(container.get(), [delay = options.outDelay] {
    return Futures::delayed(delay);
  });
}

void GetItemWindow::addNote(const char* name) {
  if (!view_.as<GetItemWinView>()) return;
  // Placed by the height before it grows: at 370 the note stands at y 344 and the frame becomes
  // 400, so a second note would stand at 374.
  $(Art::make(QStringLiteral("ui/item/get_item.svg#") + name)).pos(74, height_ - 26).addTo(this);
  growBy(30);
}

// Needs the standard view, as it draws into that view's `bg`. A negative height shrinks the frame.
void GetItemWindow::growBy(double height) {
  height_ += height;
  auto& frame = view_.as<GetItemWinView>()->bg;
  // The old frame has to go first, or it would show behind a shorter one.
  frame->removeAllChildren();
  frame->addChild(Art::make("common.svg#window", {500, height_}));
}

void GetItemWindow::dispose() {
  icon->dispose();
  MSprite::dispose();
}
