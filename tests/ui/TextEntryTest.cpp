/*
 * Types into the game's text fields through the real input widgets and checks what comes back.
 * Tapping a field opens an entry screen, or a panel over the running scene; OK or the return key
 * closes it and the field takes the text. Focus, the input method and the touch switch are shared
 * with the whole application, so several tests check who holds them before, during and after
 * typing. The last test works out the panel's place beside the keyboard with plain rectangles.
 */
#include <QGuiApplication>
#include <QInputMethod>

#include "platform/window/GameWindow.h"
#include "platform/window/NativeViews.h"
#include "scenes/common/StageTextField.h"
#include "scenes/common/StageTextInputScene.h"
#include "support/Screen.h"
#include "ui/GlobalTab.h"
#include "zel/ui/touch/TouchManager.h"

namespace {

struct TextEntryTest : ScreenTest {
  // Changes are written into heard, so taken() tells what sigChanged reported. The alert flag
  // decides whether a text over the limit is complained about and refused.
  Ref<StageTextField> box(const QString& text, int limit, bool alert = false) {
    auto field = make<StageTextField>(
        text, limit, StageTextField::Look{.blankMessage = "名前", .width = 300, .height = 46},
        alert);
    field->setName("field");
    field->setPosition(100, 100);
    field->sigChanged.add(ear.get(), [this](const QString& typed) { heard << typed; });
    Director::runningScene()->addChild(field);
    return field;
  }
};

TEST_F(TextEntryTest, TakesWhatWasTyped) {
  auto field = box("", 5);
  EXPECT_TRUE(driver.shows("名前"));
  driver.tap(QPointF(90, 90));  // a little beside it
  driver.settle();
  // The entry widget needs mouse events while it is open; they are switched off again when it
  // closes.
  EXPECT_TRUE(TouchManager::enableMouseEvent());
  EXPECT_TRUE(driver.shows("0 / 5 字"));
  driver.type("ぽむる😀😀");
  // The count goes by UTF-16 units: three kana and two emoji of two units each make 7. Without the
  // alert this is still accepted on OK.
  EXPECT_TRUE(driver.shows("7 / 5 字"));
  EXPECT_FALSE(driver.shows("文字数オーバー"));
  driver.tap("btnOk");
  driver.settle();
  EXPECT_EQ(taken(), "ぽむる😀😀");
  EXPECT_TRUE(driver.shows("ぽむる😀😀"));
  EXPECT_FALSE(TouchManager::enableMouseEvent());

  driver.tap("field");
  driver.settle();
  driver.tap("btnOk");
  driver.settle();
  EXPECT_EQ(taken(), "");  // the same text
}

TEST_F(TextEntryTest, ATextOverTheLimitCanBeRefused) {
  auto field = box("ぽむ", 2, /*alert=*/true);
  field->displayAsPassword = true;
  driver.tap("field");
  driver.settle();
  // Two letters at a limit of 2 are not over it; the "x" makes them three.
  EXPECT_FALSE(driver.shows("文字数オーバー"));
  EXPECT_TRUE(QInputMethod::queryFocusObject(Qt::ImHints, {}).toInt() & Qt::ImhHiddenText)
      << "nothing converts a password";
  driver.type("x");
  EXPECT_TRUE(driver.shows("文字数オーバー"));
  driver.tap("btnOk");
  driver.settle();
  EXPECT_TRUE(Director::getScene<StageTextInputScene>());
  driver.key(Qt::Key_Return);  // the keyboard's own way out
  driver.settle();
  EXPECT_EQ(taken(), "ぽむx");
  EXPECT_TRUE(driver.shows("***"));
}

TEST_F(TextEntryTest, EndsWithAPhonesKeyboardButNotWithAConversion) {
  box("", 5);
  for (bool isPhone : {false, true}) {
    Device::set({.system = isPhone ? "Linux" : "Desktop"});
    driver.tap("field");
    driver.settle();
    // Sends by hand the signal that the keyboard has changed. On a phone this closes the entry; on
    // a desktop it must not, so that round needs OK before the field can be tapped again.
    QGuiApplication::inputMethod()->visibleChanged();
    driver.settle();
    EXPECT_EQ(!Director::getScene<StageTextInputScene>(), isPhone);
    if (!isPhone) driver.tap("btnOk");
    driver.settle();
  }
}

TEST_F(TextEntryTest, HearsKeysAfterAClickBesideItButNotBehindAWindow) {
  box("", 5);
  driver.tap("field");
  driver.settle();
  // Takes the focus away from the entry, as a click beside it does. The next letter must still
  // arrive.
  GameWindow::current()->setFocus();
  driver.run(0.1);
  driver.type("ぽ");
  EXPECT_TRUE(driver.shows("1 / 5 字"));
  QObject* converted = nullptr;  // whose keys the input method gets
  // Ends the connection when the test returns, so the lambda can't write to locals that are gone.
  QObject context;
  QObject::connect(qGuiApp, &QGuiApplication::focusObjectChanged, &context,
                   [&](QObject* object) { converted = object; });
  NativeViews::hideAll();
  driver.run(0.1);
  // While the native views are hidden, the input method must be with the game window and not with
  // the covered entry. Showing them gives the keys back, and the count goes on from 1 to 2.
  EXPECT_EQ(converted, GameWindow::current());
  NativeViews::showAll();
  driver.type("む");
  EXPECT_TRUE(driver.shows("2 / 5 字"));

  QWidget other;
  other.show();
  other.activateWindow();
  driver.run(0.1);
  GameWindow::current()->setFocus();  // the click comes before the window is in front
  GameWindow::current()->activateWindow();
  driver.run(0.1);
  driver.type("る");
  EXPECT_TRUE(driver.shows("3 / 5 字"));
}

TEST_F(TextEntryTest, AnIdMayBeTypedInWideLetters) {
  // With the number keyboard, wide digits are turned into plain ones and the space at the end is
  // dropped.
  box("", 5)->keyborardType = TextInput::Keyboard::Number;
  driver.tap("field");
  driver.settle();
  driver.type("１００１ ");
  driver.tap("btnOk");
  driver.settle();
  EXPECT_EQ(taken(), "1001");
}

TEST_F(TextEntryTest, SeveralLinesGoOnBehindWhatStandsThere) {
  // Made without box(), which has no way to ask for several lines.
  auto field = Director::runningScene()->addChild(make<StageTextField>(
      "ぽむ", 20, StageTextField::Look{.width = 300, .height = 200, .multiline = true}));
  field->setName("field");
  driver.tap("field");
  driver.settle();
  driver.type("る");
  driver.tap("btnOk");
  driver.settle();
  EXPECT_EQ(field->text(), "ぽむる");
}

TEST_F(TextEntryTest, TypesOverTheRunningScreen) {
  auto field = box("", 2);
  // With this set, the entry lies over the running scene and no scene is pushed. The tab bar is
  // switched off meanwhile, as it would otherwise stay within reach.
  field->notSceneTransit = true;
  int taps = 0;
  TouchManager::sigDown.add(ear.get(), [&] { ++taps; });
  auto scene = Director::runningScene();
  driver.tap("field");
  driver.settle();
  EXPECT_EQ(Director::runningScene(), scene);
  EXPECT_FALSE(GlobalTab::instance().enable());
  driver.type("ぽむる");
  EXPECT_TRUE(driver.shows("文字数オーバー"));
  driver.tap("btnOk");
  driver.run(0.2);
  EXPECT_EQ(field->text(), "ぽむる");
  // Shortly after OK a tap is still swallowed, so it can't hit what lies under the closing panel.
  // Half a second later taps count again.
  driver.tap(QPointF(500, 500));
  EXPECT_EQ(taps, 0);
  driver.run(0.5);
  driver.tap(QPointF(500, 500));
  EXPECT_EQ(taps, 1);
  EXPECT_TRUE(GlobalTab::instance().enable());
  EXPECT_EQ(taken(), "");
}

TEST(TextInputPanel, StaysAboveTheKeys) {
  using Panel = StageTextInputPanel;
  // The arguments are the present place, the normal place and the keyboard. Normal ends at 12 +
  // 300 = 312, above keys at 400 but not above keys at 200, where the height shrinks to 187 and
  // the end to 199. A panel that is already low stays so while the keys would cover the normal
  // place, even if they sink to 250, and an empty keyboard rectangle restores it.
  QRectF normal(12, 12, 708, 300), low(12, 12, 708, 187);
  EXPECT_EQ(Panel::besideKeyboard(normal, normal, {0, 400, 960, 240}), normal);
  EXPECT_EQ(Panel::besideKeyboard(normal, normal, {0, 200, 960, 440}), low);
  EXPECT_EQ(Panel::besideKeyboard(low, normal, {0, 250, 960, 390}), low);
  EXPECT_EQ(Panel::besideKeyboard(low, normal, {}), normal);
}

}  // namespace
