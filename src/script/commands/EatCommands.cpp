/*
 * Plays a special meal by hiding the target and putting an eating clip in its place, filled with
 * pieces from the food's clip. The show command remembers whom it hid and what it added. Its
 * endMeal() undoes both, called by the hide command or at the script's end, whichever comes first.
 * Telling the server is a step of its own, and takes the food from the runtime's data and not from
 * the clip.
 */
#include "script/commands/EatCommands.h"

#include "model/AppVersion.h"
#include "model/itemInfo/ItemInfoFood.h"
#include "scenes/room/Chara.h"
#include "scenes/room/CharaSoundObserver.h"
#include "script/EatSpecial.h"
#include "script/ScriptRuntime.h"
#include "service/Services.h"
#include "service/UserDataService.h"
#include "zel/util/MovieClipUtil.h"

namespace {

const QString EatingClip = QStringLiteral("app:/etc/eat_special");

}  // namespace

void ShowPomulSpecialEatCommand::onConverted(Script& script) {
  // Both clips are attached under this line, the food and the one that eats it. run() asks for
  // them by the same two paths.
  script.attachClip(argument<0>(), line);
  script.attachClip(EatingClip, line);
}

void ShowPomulSpecialEatCommand::run(QString foodPath) {
  Ref<Chara> eater = target();
  if (!eater) return;
  Ref<Loader> food = script()->getAvailableAttachLoader(foodPath);
  Ref<Loader> eating = script()->getAvailableAttachLoader(EatingClip);
  Ref<EatSpecial> meal = eating ? eating->content().as<EatSpecial>() : nullptr;
  // All three are needed: the food must have loaded before its pieces can be found, and the eating
  // clip's content must be an EatSpecial.
  if (food && food->isComplete() && meal) {
    meal->setParts(piecesOf(*food));
    eating->setName("eat_special");
    eating->setPosition(eater->x() - 1, eater->y());
    eating->setScale(eater->scaleX());
    // At the eater's own index the clip takes over its depth, so whatever stood before or behind
    // the eater still does.
    eating_ = eater->parent()->addChildAt(eating, eater->parent()->indexOf(eater.get()));
    MovieClipUtil::setPlaying(*eating, true);
    meal->initClip();
    if (auto sounds = sceneAsScriptExecutable().charaSoundObserver()) {
      sounds->start(meal->body(), "special_eat", 0);
    }
  }
  hidden_ = eater;
  eater->setVisible(false);
}

/// In a release the creature eats the pieces that there are.
std::vector<Ref<Node>> ShowPomulSpecialEatCommand::piecesOf(const Loader& food) const {
  std::vector<Ref<Node>> pieces;
  for (int number = 1; number <= 10; ++number) {
    QString name = "food" + QString::number(number);
    // A missing piece is added as null, so the list keeps its order: "food3" is at index 2 even
    // when "food2" isn't there. Elsewhere than in a release, the first gap throws.
    if (const Ref<Node>& piece = pieces.emplace_back(food.find(name))) {
      piece->setPosition(0, 0);
      continue;
    }
    QString missing = name + "という名前のインスタンスはありません。";
    fault(missing);
    if (!AppVersion::isRelease()) throw std::runtime_error(missing.toStdString());
  }
  return pieces;
}

// The exchange empties both fields, so a second call, as at the script's end after a hide command,
// changes nothing.
void ShowPomulSpecialEatCommand::endMeal() {
  if (auto eater = std::exchange(hidden_, nullptr)) eater->setVisible(true);
  if (auto eating = std::exchange(eating_, nullptr)) eating->removeFromParent();
}

void HidePomulSpecialEatCommand::run() {
  if (Ref<Chara> eater = target()) eater->setVisible(true);
  // The target may have changed since the meal began. Each show command therefore brings back the
  // one that it hid itself.
  for (const Ref<Command>& command : script()->commands) {
    if (auto meal = command.as<ShowPomulSpecialEatCommand>()) meal->endMeal();
  }
}

void EatSpecialCommand::run() {
  const Value& data = runtime()->data;
  auto food = data.isObject() ? data.toObject<Object>().as<ItemInfoFood>() : nullptr;
  // Without a food in the data there is nothing to report, so no request goes out.
  if (!food) return fault("nothing was served");
  startStep($userData().eat(food).then(
      this, [this](const Ref<ChangeValues>& changes) { runtime()->changeValues = changes; }));
}
