/*
 * Shows the log folder as a list and a chosen file as text, on two sliding pages built from a
 * layout string. The pages are made when the scene first becomes active; a tap on a file's row
 * leads to showFile, and backToList slides back to the same list without reading the folder again.
 */
#include "scenes/etc/DebugLogScene.h"

#include "lumcomponents/UI.h"
#include "lumcomponents/container/UIPages.h"
#include "lumcomponents/container/UIScrollVertical.h"
#include "lumcomponents/list/UIList.h"
#include "lumcomponents/text/UILabel.h"
#include "platform/art/Art.h"
#include "platform/time/Clock.h"
#include "ui/toast/Toast.h"
#include "util/LocalLogUtil.h"
#include "util/TransitSceneUtil.h"
#include "zel/core/Director.h"
#include "zel/ui/component/TmButton.h"
#include "zel/ui/touch/TouchGuard.h"

namespace {

// The ids are looked up by the methods below. The list is page 0 and "detail" page 1, the numbers
// that goToPage gets.
constexpr auto LogPages = R"(
  <pages id="pages">
    <list id="list0" gapV="24" gapH="24" background="#D2F4FF,#FFFFFF" colour="#CCCCCC">
      <horizontal><label id="label" alignV="centre"><font color="#663333" size="32"/></label></horizontal>
    </list>
    <vertical id="detail" background="#FFFFFF" gapV="0" gapH="0">
      <scrollVertical id="scroll">
        <label id="content" alignH="fill"><font size="28"/></label>
      </scrollVertical>
    </vertical>
  </pages>)";

}  // namespace

void TransitSceneUtil::pushDebugLogScene() {
  Director::pushScene(make<DebugLogScene>());
}

DebugLogScene::DebugLogScene() = default;
DebugLogScene::~DebugLogScene() = default;

void DebugLogScene::initialize() {
  addChild(Art::make("common.svg#page"));
  uiContainer_ = addChildWithMouseEnabled(make<Container>());
  btnReturn_ = addChild(Art::make<TmButton>("etc/log.svg#btnReturn"));
  btnReturn_->setPosition(10, 580);
  btnReturn_->setVisible(false);
  btnReturn_->sigTouch.add(this, &DebugLogScene::backToList);
  TouchGuard::enableMouseEventWhileActive(this);
  // Once only, or each return to the scene would build the pages anew.
  sigSceneActive.addOnce(this, &DebugLogScene::listFiles);
}

void DebugLogScene::finalize() {
  // The UI is reached through static calls, so it is cleared only while its pages are still the
  // ones made here. Another scene may have put up its own since.
  if (pages_ && UI::findViewById<UIPages>("pages") == pages_) UI::clear();
}

void DebugLogScene::listFiles() {
  ValueList folders, files;
  for (const File& file : LocalLogUtil::logRootDirectory().list()) {
    QString name = file.name().section('/', -1);
    if (!name.endsWith(".txt")) continue;
    ValueList& rows = file.isFolder() ? folders : files;
    // Going in at the front turns the folder's order round: a, b, c come out as c, b, a. Folders
    // and files are gathered apart, so that the folders can stand above the files.
    rows.insert(rows.begin(),
                ValueMap{{"label", file.isFolder() ? QString(name + "/") : name}, {"file", name}});
  }
  // Has no "file", by which the click handler knows that it should close the scene. It stands both
  // first and last in the list.
  const Value back = ValueMap{{"label", "戻る"}};
  ValueList rows(1, back);
  rows.insert(rows.end(), folders.begin(), folders.end());
  rows.insert(rows.end(), files.begin(), files.end());
  rows.push_back(back);

  UI::create(uiContainer_, LogPages, LayoutConst::MAIN_SCREEN_WIDTH, LayoutConst::SCREEN_HEIGHT);
  pages_ = UI::findViewById<UIPages>("pages");
  auto content = UI::findViewById<UILabel>("content");
  content->setMultiline(true);
  content->setFixwidth(LayoutConst::MAIN_SCREEN_WIDTH - 4 * UI::PADDING);
  // A bare pointer, since the handler lives in the list's own signal; a Ref captured there would
  // make the list keep itself alive.
  UIList* list = UI::findViewById<UIList>("list0").get();
  list->setData(std::move(rows));
  list->sigClicked().add(this, [this, list] {
    // Taps during a slide are dropped, so a quick second tap can't open another file on top of the
    // first.
    if (!isActive() || !list->row() || pages_->isSliding()) return;
    Value name = list->row()["file"];
    name ? showFile(LocalLogUtil::logRootDirectory() / name.toText()) : Director::popScene();
  });
}

void DebugLogScene::showFile(const File& file) {
  // When reading fails, the toast tells it and the detail page still opens, with no text.
  Result<QStringList> lines = LocalLogUtil::readLog(file);
  if (!lines) Toast::show("ログの読み込みでエラーが発生しました", 6);
  // The blank lines let its end come clear of the button.
  UI::findViewById<UILabel>("content")->setText(
      lines ? QString(lines->join("") + QString(" \n").repeated(5)) : QString());
  auto scroller = UI::findViewById<UIScrollVertical>("scroll");
  // Measures the new text before the position is reset, as the last file may have been left
  // scrolled down.
  scroller->doLayout();
  scroller->setScrollPositionY(0);
  pages_->goToPage(1, UIPages::SLIDE_LEFT);
  // Gives the slide time to run before the button appears.
  Clock::after(this, 0.4, [this] { btnReturn_->setVisible(true); });
}

void DebugLogScene::backToList() {
  btnReturn_->setVisible(false);
  pages_->goToPage(0, UIPages::SLIDE_RIGHT);
}
