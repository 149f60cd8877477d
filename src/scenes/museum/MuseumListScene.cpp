/*
 * Builds a screen with a title, a close button and a list whose rows and taps a subclass supplies.
 * initialize() sets up the frame once, while buildList() makes the list anew at each arrival on
 * the stage, and the list is cleared when the scene goes inactive. The layout toolkit is reached
 * through static calls, so its tree is shared with other screens.
 */
#include "scenes/museum/MuseumListScene.h"

#include "lumcomponents/UI.h"
#include "lumcomponents/list/UIList.h"
#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "zel/core/Director.h"
#include "zel/ui/component/TmButton.h"
#include "zel/ui/touch/TouchGuard.h"

namespace {

class MuseumListView : public ViewOf<MuseumListView> {
 public:
  static constexpr auto File = "museum/list.svg";
  Part<Text> tfTitle{this, "tfTitle"}, text_no_message{this, "text_no_message"};
  Part<TmButton> closeBtn{this, "closeBtn"};
};

}  // namespace

MuseumListScene::MuseumListScene(QString title, QString rowLayout, QString emptyNotice)
    : title_(std::move(title)),
      rowLayout_(std::move(rowLayout)),
      emptyNotice_(std::move(emptyNotice)) {}

MuseumListScene::~MuseumListScene() = default;

void MuseumListScene::initialize() {
  addChild(Art::make("museum/list.svg#paper"));
  listContainer_ = addChildWithMouseEnabled(make<Container>());
  listContainer_->setY(LayoutConst::SCENE_BAR_HEIGHT);
  auto view = addChild(make<MuseumListView>());
  view->tfTitle->setText(title_);
  view->text_no_message->setText(emptyNotice_);
  notice_ = view->text_no_message.ref();
  view->closeBtn->sigTouch.addOnce(this, [] { Director::popScene(); });

  TouchGuard::enableMouseEventWhileActive(this);
  sigAddedToStage().add(this, &MuseumListScene::buildList);
  sigSceneDeactive.add(this, [this] {
    // The next screen may have built its own tree already.
    if (list_ && !list_->isDestroyed()) UI::clear();
  });
}

void MuseumListScene::buildList() {
  // The row layout goes into the markup unescaped, so it must be well-formed itself. The height
  // leaves out the bar by which the container was moved down.
  UI::create(listContainer_,
             R"(<list id="list" gapV="24" background="#FFFFFF,#D2F4FF,#FFFFFF" colour="#CCCCCC"
                      seeThrough="true">)" +
                 rowLayout_ + "</list>",
             LayoutConst::SCREEN_WIDTH, LayoutConst::SCREEN_HEIGHT - LayoutConst::SCENE_BAR_HEIGHT);
  list_ = UI::findViewById<UIList>("list");
  list_->setClickable(false);
  list_->setData(createRows());
  list_->sigClicked().add(this, &MuseumListScene::onTapRow);
  notice_->setVisible(list_->data().empty());
}

void MuseumListScene::onTapRow() {
  if (!listContainer_->mouseChildren()) return;
  // Doubles as the lock that the check above reads: a second tap during the opening does nothing.
  // openRow() must complete its future on every path, or the list stays dead.
  listContainer_->setMouseChildren(false);
  openRow(list_->index()).then(this, [this] { listContainer_->setMouseChildren(true); });
}
