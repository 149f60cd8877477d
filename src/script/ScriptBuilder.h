#pragma once

#include <functional>

#include "script/Script.h"

/// How a script treats something that it starts.
struct FutureOptions {
  bool showIcon = true;
  /// `waitFuture` then goes on as if it had succeeded.
  bool ignoreError = false;
  std::function<void(const Error&)> onError = nullptr;
};

/// Writes a script in code, a call for each line:
///
///     return ScriptBuilder::build()
///         .future([=] { return $userData().eat(food); })      // under way while he eats
///         .walkYoko(249).waitMove()
///         .action("eat01").waitAction(1)
///         .waitFuture()
///         .talk("おいしかった！/もうひとつ、いい？")
///         .select("いいよ,だめ", "yes,no")
///         .label("yes").viewEmotion(EmotionEffect::ID_HEART).waitTime(1).end()
///         .label("no").action("tameiki").waitAction(1)
///         .func([=] { scene->removeSkipButton(); })
///         .toScript();
///
/// Only what says so waits. A wait at the very end is none: the script ends as it begins. Places
/// are in room units, y counted from 35 above the room; the creature's home spot is (249, 370).
///
/// The functions that a script is given are called only while it plays, so they may use its scene.
class ScriptBuilder {
 public:
  static ScriptBuilder build() { return {}; }
  Ref<Script> toScript() const { return script_; }

  /// Lines that several scripts share, or that depend on something: `.passage(walkHome)`.
  template <std::invocable<ScriptBuilder&> Write>
  ScriptBuilder& passage(Write write) {
    write(*this);
    return *this;
  }
  /// A command that has no function here.
  ScriptBuilder& cmd(Ref<Command> command);
  /// Its talks may name the guest's lines, as "%key%".
  ScriptBuilder& setIsGuestScript(bool value = true);

  // The way through the script.

  ScriptBuilder& label(const Label& label);
  ScriptBuilder& go(const Label& label);
  ScriptBuilder& end();
  ScriptBuilder& waitTime(double time);
  /// When the function gives back a number, the script waits so many seconds.
  template <std::invocable Function>
  ScriptBuilder& func(Function function) {
    return call([function = std::move(function)]() mutable -> double {
      if constexpr (std::is_void_v<std::invoke_result_t<Function&>>) {
        function();
        return 0;
      } else {
        return function();
      }
    });
  }
  /// Starts something, mostly a call, and goes on.
  ScriptBuilder& future(std::function<AnyFuture()> start, FutureOptions options = {});
  /// Waits for that, or for `updateValues`. An error is shown; then the script goes on, or
  /// `transitErrorScene` follows.
  ScriptBuilder& waitFuture(bool terminateAtError = false);

  // Who is there. Adding somebody waits until his clip has come.

  ScriptBuilder& addChara(const QString& name, int id, int x, int y);
  ScriptBuilder& addCharaAt(const QString& name, int id, int x, int y, int index);
  /// Just beyond the edge of the screen.
  ScriptBuilder& addCharaRightSide(const QString& name, int id, int y);
  ScriptBuilder& addCharaLeftSide(const QString& name, int id, int y);
  ScriptBuilder& removeChara(int id);
  /// Whom the following lines mean. At first it is 0, the creature.
  ScriptBuilder& setTarget(int id);

  // What he does.

  ScriptBuilder& action(const QString& pose);
  /// For the end of the action, or for so many rounds of one that has none.
  ScriptBuilder& waitAction(int count);
  ScriptBuilder& animeStop();
  ScriptBuilder& viewEmotion(int id, int offsetY = 0);
  ScriptBuilder& delEmotion();

  // Where he goes.

  ScriptBuilder& setX(int x);
  ScriptBuilder& setY(int y);
  /// Just beyond the right edge of the screen.
  ScriptBuilder& setRideSide();
  ScriptBuilder& walkYoko(int x);
  ScriptBuilder& walkTate(int y);
  ScriptBuilder& runYoko(int x);
  ScriptBuilder& runTate(int y);
  /// Out of the screen.
  ScriptBuilder& walkRightSide();
  ScriptBuilder& walkLeftSide();
  ScriptBuilder& setActionAfterMove(const QString& action);
  /// For the end of a walk or run.
  ScriptBuilder& waitMove();
  /// Slides by three times these amounts. That is no walk: wait for it by `waitTime`.
  ScriptBuilder& moveTime(double vx, double vy, double time);
  /// Slides there; with 20 and 20 at some 280 units a second.
  ScriptBuilder& movePoint(int px, int py, double vx, double vy);

  // What he says. `TalkText` tells the markup, `TalkTextConverter` the names.

  /// Waits until the player has closed it; before a `select`, until it is written.
  ScriptBuilder& talk(const QString& text);
  /// Waits until it is written, and leaves the window open for more.
  ScriptBuilder& talkUnclose(const QString& text);
  /// A small balloon for so many seconds.
  ScriptBuilder& speak(double life, const QString& text);
  ScriptBuilder& speakUnclose(const QString& text);
  ScriptBuilder& adjustFukidashi(int x, int y);
  /// Waits for the answer, and goes to its label. Both lists are divided by commas.
  ScriptBuilder& select(const QString& texts, const QString& labels);

  // What the game tells the player. All but the toast wait.

  ScriptBuilder& alert(const QString& message, const QString& title = "");
  ScriptBuilder& toast(double life, const QString& message);
  ScriptBuilder& showItemWindow(int itemId, int num, const QString& title = {});
  /// What `updateValues` has changed, on the meters of the home room.
  ScriptBuilder& showChangeValue();
  /// A picture of that class slides in, and leaves on a tap.
  ScriptBuilder& showSpriteAndTouchWait(const ClassInfo& spriteClass);

  // Light, pictures and sound.

  ScriptBuilder& fadeOut(double time, int r, int g, int b, double alpha, bool behindChara = false);
  ScriptBuilder& fadeIn(double time);
  /// One of the `ScriptPictures`, in the stage's units.
  ScriptBuilder& showSpriteAtTopLayer(const QString& className, int x, int y, double life);
  ScriptBuilder& eatSpecial(const QString& foodPath);
  ScriptBuilder& playSe(const QString& name);
  /// A file of the package. Waits until it plays.
  ScriptBuilder& playBgm(const QString& url);
  ScriptBuilder& playRoomBgm();

  // What the player gets. Nothing changes until `updateValues` has told the server.

  ScriptBuilder& flagOn(int id);
  ScriptBuilder& getTolmi(int value);
  ScriptBuilder& addMile(int value);
  ScriptBuilder& addItem(int itemId, int num);
  ScriptBuilder& updateValues();
  /// A flag of this device, which is saved at once.
  ScriptBuilder& cflagOn(int id);

 private:
  ScriptBuilder() = default;

  ScriptBuilder& call(std::function<double()> function);
  template <class T, class... Args>
  ScriptBuilder& add(Args&&... args) {
    return cmd(make<T>(std::forward<Args>(args)...));
  }

  Ref<Script> script_ = make<Script>();
};
