// Layouts and the markup of labels: built, filled, dragged and drawn.

#include "WildNumbers.h"
#include "lumcomponents/UI.h"
#include "lumcomponents/container/UIPages.h"
#include "lumcomponents/list/UIList.h"
#include "lumcomponents/text/Markup.h"
#include "lumcomponents/text/UILabel.h"
#include "platform/display/Pixels.h"
#include "platform/driver/Driver.h"
#include "platform/stage/Stage.h"
#include "zel/core/ZelRootSprite.h"

namespace {

class Root : public ZelRootSprite {
  void start() override { Director::run(make<Scene>()); }
};

// The driver is never deleted, because the game runs on from one input to the next.
Driver& startGame() {
  auto* driver = new Driver;
  Stage::get().addChild(make<Root>());
  driver->run(0.1);
  TouchManager::setEnableMouseEvent(true);
  return *driver;
}

void play(Driver& driver, const Ref<Container>& screen, const LayoutXml& xml) {
  UI::create(screen, xml, 480, 320);
  // Only a layout with a UIList of that id gets data: one plain text and one row with markup and a
  // picture.
  if (auto list = UI::findViewById<UIList>("list")) {
    list->setData({"a", ValueMap{{"name", Markup::of(xml.text())}, {"face", make<Pixels>(9, 9)}}});
  }
  driver.tap(QPointF(420, 50));
  driver.drag({100, 200}, {100, 60}, 0.05);
  if (auto pages = UI::root().as<UIPages>()) pages->nextPage(UIPages::slideOf(xml["slide"]));
  driver.run(0.05);
  // Lays the same tree out again in a smaller space than it was built for.
  UI::layout(300, 200);
  make<Pixels>(480, 320)->draw(*screen);
}

}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const char* bytes, size_t size) {
  // Static, so the game starts with the first input only.
  static Driver& driver = startGame();
  static auto* screen =
      new Ref(Director::runningScene()->addChildWithMouseEnabled(make<Container>()));
  QString text = QString::fromUtf8(bytes, static_cast<qsizetype>(size));
  make<UILabel>(nullptr, 0, 0)->setHtmlText(text);
  // An address in a layout would be fetched.
  if (text.contains(u"http", Qt::CaseInsensitive)) return 0;
  // A LayoutError is a proper answer to a bad layout. Whatever else is thrown ends the run as a
  // finding.
  try {
    play(driver, *screen, text);
  } catch (const LayoutError&) {
  }
  // Runs after a failed layout too, so that the next input does not meet this one's views.
  UI::clear();
  return 0;
}
