/*
 * Puts a script together by appending one command after another to script_, in the order of the
 * calls. Nothing is played here: each method only makes a command object with its arguments,
 * mostly through add, and cmd stores it. Labels are no commands but positions in that list. Copies
 * of a builder and the result of toScript() share the same script, so a line added later also
 * shows up in a script already handed out.
 */
#include "script/ScriptBuilder.h"

#include "script/commands/ActionCommands.h"
#include "script/commands/CharaCommands.h"
#include "script/commands/EatCommands.h"
#include "script/commands/FlowCommands.h"
#include "script/commands/MoveCommands.h"
#include "script/commands/PictureCommands.h"
#include "script/commands/StageCommands.h"
#include "script/commands/StepCommands.h"
#include "script/commands/TalkCommands.h"
#include "script/commands/ValueCommands.h"
#include "script/commands/WindowCommands.h"

// Every command passes through here, whether from add or from outside, so the list's order is the
// order of the chain.
ScriptBuilder& ScriptBuilder::cmd(Ref<Command> command) {
  script_->commands.push_back(std::move(command));
  // The reference is to this builder. A chain begun on the temporary from build() must therefore
  // reach toScript() in the same expression, or be copied into a variable.
  return *this;
}

// The flag alone doesn't make currentGuestInfo() find anybody: that also needs a path, which a
// script built here doesn't get.
ScriptBuilder& ScriptBuilder::setIsGuestScript(bool value) {
  script_->isGuestScript = value;
  return *this;
}

ScriptBuilder& ScriptBuilder::label(const Label& label) {
  // The size is the index that the next command will get: after two commands the label points to
  // 2, the third one. A label with nothing behind it equals the size, so going there ends the
  // script. Setting the same name again moves the label.
  script_->label_positions[label.name] = static_cast<int>(script_->commands.size());
  return *this;
}

ScriptBuilder& ScriptBuilder::go(const Label& label) {
  // The label is passed on by name and not looked up here, so it may be set further down the
  // chain.
  return add<GotoCommand>(label);
}

ScriptBuilder& ScriptBuilder::end() {
  return add<EndCommand>();
}

ScriptBuilder& ScriptBuilder::waitTime(double time) {
  return add<WaitTimeCommand>(time);
}

ScriptBuilder& ScriptBuilder::future(std::function<AnyFuture()> start, FutureOptions options) {
  // start is only stored here. Both functions are moved into the command, so whatever they capture
  // must still be valid when the script plays.
  return add<FutureCommand>(std::move(start), options.showIcon, options.ignoreError,
                            std::move(options.onError));
}

ScriptBuilder& ScriptBuilder::waitFuture(bool terminateAtError) {
  // The keyword wait_loadscript makes the same command; without an argument it gets false, like
  // the default here.
  return add<WaitFutureCommand>(terminateAtError);
}

ScriptBuilder& ScriptBuilder::addChara(const QString& name, int id, int x, int y) {
  return add<AddCharaCommand>(name, id, x, y);
}

ScriptBuilder& ScriptBuilder::addCharaAt(const QString& name, int id, int x, int y, int index) {
  return add<AddCharaAtCommand>(name, id, x, y, index);
}

ScriptBuilder& ScriptBuilder::addCharaRightSide(const QString& name, int id, int y) {
  return add<AddCharaRightSideCommand>(name, id, y);
}

ScriptBuilder& ScriptBuilder::addCharaLeftSide(const QString& name, int id, int y) {
  return add<AddCharaLeftSideCommand>(name, id, y);
}

ScriptBuilder& ScriptBuilder::removeChara(int id) {
  return add<RemoveCharaCommand>(id);
}

ScriptBuilder& ScriptBuilder::setTarget(int id) {
  return add<SetTargetCommand>(id);
}

ScriptBuilder& ScriptBuilder::action(const QString& pose) {
  return add<ActionCommand>(pose);
}

ScriptBuilder& ScriptBuilder::waitAction(int count) {
  return add<WaitActionCommand>(count);
}

ScriptBuilder& ScriptBuilder::animeStop() {
  return add<AnimeStopCommand>();
}

ScriptBuilder& ScriptBuilder::viewEmotion(int id, int offsetY) {
  auto command = make<ViewEmotionCommand>(id);
  // The offset is no constructor argument, so it is set on the command before this is added. That
  // is why add can't be used here.
  command->offsetY = offsetY;
  return cmd(command);
}

ScriptBuilder& ScriptBuilder::delEmotion() {
  return add<DelEmotionCommand>();
}

ScriptBuilder& ScriptBuilder::setX(int x) {
  return add<SetXCommand>(x);
}

ScriptBuilder& ScriptBuilder::setY(int y) {
  return add<SetYCommand>(y);
}

ScriptBuilder& ScriptBuilder::setRideSide() {
  // Despite the method's name, this is the command of the keyword set_right_side.
  return add<SetRightSideCommand>();
}

ScriptBuilder& ScriptBuilder::walkYoko(int x) {
  return add<WalkYokoCommand>(x);
}

ScriptBuilder& ScriptBuilder::walkTate(int y) {
  return add<WalkTateCommand>(y);
}

ScriptBuilder& ScriptBuilder::runYoko(int x) {
  return add<RunYokoCommand>(x);
}

ScriptBuilder& ScriptBuilder::runTate(int y) {
  return add<RunTateCommand>(y);
}

ScriptBuilder& ScriptBuilder::walkRightSide() {
  return add<WalkRightSideCommand>();
}

ScriptBuilder& ScriptBuilder::walkLeftSide() {
  return add<WalkLeftSideCommand>();
}

ScriptBuilder& ScriptBuilder::setActionAfterMove(const QString& action) {
  // The keyword table has no word for this command, so only scripts built in code can use it.
  return add<SetActionAfterCompleteMove>(action);
}

ScriptBuilder& ScriptBuilder::waitMove() {
  return add<WaitMoveCommand>();
}

ScriptBuilder& ScriptBuilder::moveTime(double vx, double vy, double time) {
  return add<MoveTimeCommand>(vx, vy, time);
}

ScriptBuilder& ScriptBuilder::movePoint(int px, int py, double vx, double vy) {
  return add<MovePointCommand>(px, py, vx, vy);
}

ScriptBuilder& ScriptBuilder::talk(const QString& text) {
  return add<TalkCommand>(text);
}

ScriptBuilder& ScriptBuilder::talkUnclose(const QString& text) {
  return add<TalkUncloseCommand>(text);
}

ScriptBuilder& ScriptBuilder::speak(double life, const QString& text) {
  return add<SpeakCommand>(life, text);
}

ScriptBuilder& ScriptBuilder::speakUnclose(const QString& text) {
  return add<SpeakUncloseCommand>(text);
}

ScriptBuilder& ScriptBuilder::adjustFukidashi(int x, int y) {
  return add<AdjustFukidashiCommand>(x, y);
}

ScriptBuilder& ScriptBuilder::select(const QString& texts, const QString& labels) {
  // The first two arguments are fixed at 0; a script that needs others can pass its own
  // SelectCommand to cmd.
  return add<SelectCommand>(0, 0, texts, labels);
}

ScriptBuilder& ScriptBuilder::alert(const QString& message, const QString& title) {
  return add<AlertCommand>(message, title);
}

ScriptBuilder& ScriptBuilder::toast(double life, const QString& message) {
  // In script text the same command is called mini_message.
  return add<MiniMessageCommand>(life, message);
}

ScriptBuilder& ScriptBuilder::showItemWindow(int itemId, int num, const QString& title) {
  return add<ShowItemWindowCommand>(itemId, num, title);
}

ScriptBuilder& ScriptBuilder::showChangeValue() {
  return add<ShowChangeValuesCommand>();
}

ScriptBuilder& ScriptBuilder::showSpriteAndTouchWait(const ClassInfo& spriteClass) {
  // The class is given as a ClassInfo, and no keyword leads to this command.
  return add<ShowSpriteAndTouchWaitCommand>(spriteClass);
}

ScriptBuilder& ScriptBuilder::fadeOut(double time, int r, int g, int b, double alpha,
                                      bool behindChara) {
  // The text keyword fade_out asks for only five arguments; behindChara is the sixth and false by
  // default here.
  return add<FadeOutCommand>(time, r, g, b, alpha, behindChara);
}

ScriptBuilder& ScriptBuilder::fadeIn(double time) {
  return add<FadeInCommand>(time);
}

ScriptBuilder& ScriptBuilder::showSpriteAtTopLayer(const QString& className, int x, int y,
                                                   double life) {
  return add<ShowSpriteTopCommand>(className, x, y, life);
}

ScriptBuilder& ScriptBuilder::eatSpecial(const QString& foodPath) {
  // This makes the command of the keyword show_pomul_special_eat. The keyword eat_special belongs
  // to another class, EatSpecialCommand.
  return add<ShowPomulSpecialEatCommand>(foodPath);
}

ScriptBuilder& ScriptBuilder::playSe(const QString& name) {
  return add<SePlayCommand>(name);
}

ScriptBuilder& ScriptBuilder::playBgm(const QString& url) {
  return add<BgmPlayCommand>(url);
}

ScriptBuilder& ScriptBuilder::playRoomBgm() {
  return add<RoomBgmPlayCommand>();
}

ScriptBuilder& ScriptBuilder::flagOn(int id) {
  // The leading 0 is fixed here, as in getTolmi, addMile and addItem; the caller's values follow
  // it. Another first value needs a command passed to cmd.
  return add<FlagOnCommand>(0, id);
}

ScriptBuilder& ScriptBuilder::getTolmi(int value) {
  return add<GetTolmiCommand>(0, value);
}

ScriptBuilder& ScriptBuilder::addMile(int value) {
  return add<AddMileCommand>(0, value);
}

ScriptBuilder& ScriptBuilder::addItem(int itemId, int num) {
  return add<AddItemCommand>(0, itemId, num);
}

ScriptBuilder& ScriptBuilder::updateValues() {
  // The same command as the keyword load, with fixed arguments. It belongs after the lines whose
  // changes it is to tell the server.
  return add<UpdateValuesCommand>("", 0);
}

ScriptBuilder& ScriptBuilder::cflagOn(int id) {
  return add<ClientFlagOnCommand>(id);
}

ScriptBuilder& ScriptBuilder::call(std::function<double()> function) {
  // func comes here with its function wrapped to return a double: one that returns nothing gives
  // 0, so the script doesn't wait.
  return add<CallFunctionCommand>(std::move(function));
}
