/*
 * Works out at once what a request means for the stack, and leaves the change on screen to the
 * director sprite in holder_. Pushes, pops, returns and replacements that arrive while that sprite
 * is between scenes are postponed and then run again whole. Otherwise they adjust stack_, mark
 * what goes for good with leaving_, and end in request, which clears the mark on a scene that
 * comes back. leave disposes of a marked scene at once, unless it is still up.
 * createAndPlaceDirectorSprite has to come before any request, since they go through holder_.
 */
#include "zel/core/SceneManager.h"

#include <algorithm>
#include <stdexcept>

#include "platform/base/CallScope.h"
#include "platform/base/Guard.h"
#include "zel/core/DirectorSprite.h"
#include "zel/screen/ScreenResolutionUtil.h"
#include "zel/transitions/Transition.h"
#include "zel/ui/touch/TouchManager.h"

namespace {

bool contains(const std::vector<Ref<Scene>>& scenes, const Ref<Scene>& scene) {
  return std::find(scenes.begin(), scenes.end(), scene) != scenes.end();
}

bool isBetweenScenes(const Ref<DirectorSprite>& holder) {
  return holder && holder->isBetweenScenes();
}

void requireStack(const std::vector<Ref<Scene>>& stack, const char* operation) {
  if (!stack.empty()) return;
  throw std::range_error(std::string(operation) +
                         "はスタックしているシーンが1つ以上ないと呼び出すことはできません");
}

}  // namespace

SceneManager::SceneManager() = default;
SceneManager::~SceneManager() = default;

const Ref<DirectorSprite>& SceneManager::createAndPlaceDirectorSprite(Container& root) {
  holder_ = root.addChild(make<DirectorSprite>());
  return holder_;
}

Ref<Scene> SceneManager::runningScene() const {
  return holder_ ? holder_->currentScene() : nullptr;
}

Ref<Scene> SceneManager::placedScene() const {
  return holder_ ? holder_->frontScene() : nullptr;
}

// Finds the scene in whose name code is running by walking the call scopes from the innermost
// outwards. A covered scene is the answer if it owns a call before the placed one does. Otherwise
// it is the placed scene, or the pending one if the placed scene is already leaving.
Ref<Scene> SceneManager::actingScene() const {
  Ref<Scene> placed = placedScene();
  for (const CallScope* call = CallScope::innermost(); call; call = call->outer) {
    if (placed && placed->owns(call->owner)) break;
    for (const Ref<Scene>& covered : stack_) {
      if (covered->owns(call->owner)) return covered;
    }
  }
  Ref<Scene> next = placed && placed->leaving_ ? holder_->pendingScene() : nullptr;
  return next ? next : placed;
}

void SceneManager::run(const Ref<Scene>& scene, Value data) {
  if (!holder_) {
    throw std::logic_error(
        "SceneManagerはまだ初期化されていません。initメソッドで初期化してください");
  }
  if (runningScene()) {
    throw std::logic_error("runメソッドはシーンがまだセットされていない場合にしか呼び出せません");
  }
  SceneEgg egg(scene);
  egg.setData(std::move(data));
  // This first scene skips request: it is built, set and activated within the call, with null as
  // the class before it.
  holder_->initializeScene(scene);
  holder_->setScene(scene);
  scene->activate(nullptr);
}

void SceneManager::pushScene(SceneEgg scene, Value data, PopCallback callback,
                             Ref<Transition> transition) {
  // The lambda copies the arguments, because it runs after this call has returned.
  if (isBetweenScenes(holder_)) {
    return holder_->postpone([=, this] { pushScene(scene, data, callback, transition); });
  }
  scene.setData(std::move(data));
  Ref<Scene> covered = placedScene();
  // Right after a step back, it is the scene on its way that gets covered.
  if (covered && covered->leaving_) covered = holder_->pendingScene();
  if (covered) {
    callback.waitIn(covered.get());
    // The callback stays with the covered scene, not with the pushed one, and comeBack takes it
    // out there. A push without a callback leaves an earlier one in place.
    if (callback) covered->callback_ = std::move(callback);
    // A second push before the first one shows covers the same scene.
    if (covered->isStackable() && !contains(stack_, covered)) stack_.push_back(covered);
  }
  request(std::move(scene), std::move(transition));
}

void SceneManager::popScene(int count, ValueList values, Ref<Transition> transition) {
  if (isBetweenScenes(holder_)) {
    return holder_->postpone([=, this] { popScene(count, values, transition); });
  }
  requireStack(stack_, "popScene");
  int depth = static_cast<int>(stack_.size());
  // The index of the scene to come back. With three scenes on the stack, a count of 1 gives 2, the
  // topmost; a count of 5 is clamped to 3 and gives 0, the bottom one. A count of 0 or less steps
  // back by one.
  int target = depth - std::clamp(count, 1, depth);
  // Copied before comeBack cuts the stack. With three scenes and a count of 2 the target is 1, and
  // only the scene at 2 is skipped.
  std::vector<Ref<Scene>> skipped(stack_.begin() + target + 1, stack_.end());
  comeBack(target, std::move(values), std::move(transition));
  // Last, since a scene that ends may ask for another.
  for (auto scene = skipped.rbegin(); scene != skipped.rend(); ++scene) leave(**scene);
}

void SceneManager::returnScene(Scene* scene, ValueList values, Ref<Transition> transition) {
  if (isBetweenScenes(holder_)) {
    return holder_->postpone(
        [=, this, to = Ref<Scene>(scene)] { returnScene(to.get(), values, transition); });
  }
  requireStack(stack_, "returnScene");
  // Looks for this very scene, so null or one that isn't covered ends in the exception below.
  auto at = std::find(stack_.begin(), stack_.end(), Ref<Scene>(scene));
  if (at == stack_.end()) {
    QString name = scene ? scene->toString() : "null";
    throw std::invalid_argument("指定されたシーン" + name.toStdString() + "が見つかりません");
  }
  std::vector<Ref<Scene>> above(at + 1, stack_.end());
  comeBack(static_cast<int>(at - stack_.begin()), std::move(values), std::move(transition));
  letGo(above);
}

void SceneManager::returnSceneByClass(const ClassInfo& sceneClass, ValueList values,
                                      Ref<Transition> transition) {
  requireStack(stack_, "returnSceneByClass");
  // Searches from the top, so of several scenes of that class the nearest one comes back. The
  // search runs at once, even if returnScene then postpones the rest.
  auto at = std::find_if(stack_.rbegin(), stack_.rend(),
                         [&](const Ref<Scene>& scene) { return sceneClass.isInstance(scene); });
  if (at == stack_.rend()) {
    throw std::invalid_argument("指定されたシーンのクラス" + sceneClass.name().toStdString() +
                                "が見つかりません");
  }
  returnScene(at->get(), std::move(values), std::move(transition));
}

// Shared by popScene and returnScene, which check the stack and the index beforehand.
void SceneManager::comeBack(int index, ValueList values, Ref<Transition> transition) {
  Ref<Scene> target = stack_[index];
  // The target comes off the stack with all above it. This has to precede leaveRunningScene, which
  // spares a scene that is still on the stack. If the target itself is in front, it gets marked
  // too, and request clears the mark again.
  stack_.resize(index);
  leaveRunningScene();
  // Taking the callback out makes sure that it answers one return only. It waits with the values
  // until the target is active, so too many values throw then and not at the pop.
  if (PopCallback callback = std::exchange(target->callback_, {})) {
    target->sigSceneActive.addOnce(target.get(),
                                   [callback = std::move(callback), values = std::move(values)] {
                                     if (values.size() > PopCallback::MaxValues) {
                                       throw std::length_error("パラメーター数が多すぎます");
                                     }
                                     callback(values);
                                   });
  }
  request(target, std::move(transition));
}

void SceneManager::replaceScene(SceneEgg scene, Value data, Ref<Transition> transition) {
  if (isBetweenScenes(holder_)) {
    return holder_->postpone([=, this] { replaceScene(scene, data, transition); });
  }
  while (!stack_.empty()) {  // a scene that ends may have asked for another
    // Emptied before the loop, since scenes that end may change stack_ while the old ones are
    // being walked through.
    auto ended = std::exchange(stack_, {});
    for (const Ref<Scene>& covered : ended) leave(*covered);
  }
  TouchManager::removeAreasIn(*holder_);
  replaceSceneWithoutClearStack(std::move(scene), std::move(data), std::move(transition));
}

void SceneManager::replaceSceneWithoutClearStack(SceneEgg scene, Value data,
                                                 Ref<Transition> transition) {
  if (isBetweenScenes(holder_)) {
    return holder_->postpone([=, this] { replaceSceneWithoutClearStack(scene, data, transition); });
  }
  scene.setData(std::move(data));
  leaveRunningScene();
  request(std::move(scene), std::move(transition));
}

void SceneManager::leave(Scene& scene) {
  scene.leaving_ = true;
  // The running one ends when it is taken down, even if a push has already put it on the stack.
  bool isUp = placedScene() == &scene || scene.parent() == holder_.get();
  if (!isUp) Guard::run("scene", [&] { scene.dispose(); });
}

void SceneManager::letGo(const std::vector<Ref<Scene>>& scenes) {
  for (const Ref<Scene>& scene : scenes) {
    // Scenes that are needed elsewhere, or whose owner ends them, keep their callbacks.
    if (isInUse(scene) || scene->stashed_ || !scene->autoFinalize) continue;
    Guard::run("scene", [&] { scene->silence(); });
  }
}

void SceneManager::leaveRunningScene() {
  Ref<Scene> running = placedScene();
  // A push of this very frame may have covered it; then it is the pushed one that doesn't come.
  if (running && !contains(stack_, running)) running->leaving_ = true;
}

void SceneManager::request(SceneEgg scene, Ref<Transition> transition) {
  Ref<Scene> wanted = scene.instance();
  if (wanted) wanted->leaving_ = false;
  // Read before the director sprite gets the new request, which takes the place of the pending
  // one.
  Ref<Scene> unseen = holder_->pendingScene();
  holder_->replaceScene(std::move(scene), std::move(transition));
  // Two steps back within a frame: the scene in between doesn't show any more, and ends here.
  if (unseen && unseen->initialized_ && unseen != wanted && !isInUse(unseen)) leave(*unseen);
}

bool SceneManager::keeps(const Ref<Scene>& scene) const {
  return isInUse(scene) || contains(stash_, scene);
}

// Scenes set aside don't count here; keeps adds them.
bool SceneManager::isInUse(const Ref<Scene>& scene) const {
  return scene == placedScene() || scene == holder_->pendingScene() || contains(stack_, scene);
}

void SceneManager::leaveIfUnused(const Ref<Scene>& scene) {
  if (scene->initialized_ && !isInUse(scene)) leave(*scene);
}

void SceneManager::stashScenes() {
  if (isBetweenScenes(holder_)) {
    return holder_->postpone([this] { stashScenes(); });
  }
  auto before = std::exchange(stash_, stack_);
  Ref<Scene> running = placedScene();
  // The running scene goes on top, where applyStashedScenes expects it: A and B covered with C
  // running become A, B, C. It isn't added twice if a push of this frame has already covered it.
  if (running && !contains(stash_, running)) stash_.push_back(running);
  for (const Ref<Scene>& scene : stash_) scene->stashed_ = true;
  // A new stash replaces the old one. Scenes that were only in the old one lose their protection
  // and end unless they are in use.
  for (const Ref<Scene>& scene : before) {
    if (contains(stash_, scene)) continue;
    scene->stashed_ = false;
    if (!isInUse(scene)) leave(*scene);
  }
}

void SceneManager::applyStashedScenes() {
  if (isBetweenScenes(holder_)) {
    return holder_->postpone([this] { applyStashedScenes(); });
  }
  if (stash_.empty()) return;
  // The stash becomes the stack, the stash is left empty, and the former stack is kept for letGo.
  auto dropped = std::exchange(stack_, std::exchange(stash_, {}));
  for (const Ref<Scene>& scene : stack_) {
    scene->stashed_ = false;
    // They may have been marked as leaving while they were set aside.
    scene->leaving_ = false;
  }
  Ref<Scene> last = stack_.back();
  stack_.pop_back();
  // Its own data is passed back in, because the request overwrites the data of an existing scene
  // and would otherwise empty it.
  replaceSceneWithoutClearStack(last, last->data);
  // Comes last, so that scenes which are back on the new stack count as in use and aren't
  // silenced.
  letGo(dropped);
}

void SceneManager::dropStashedScenes() {
  auto dropped = std::exchange(stash_, {});
  for (const Ref<Scene>& scene : dropped) {
    scene->stashed_ = false;
    if (!isInUse(scene)) leave(*scene);
  }
}

void SceneManager::removeAllScene() {
  if (holder_) holder_->clearScene();
  stack_.clear();
}

bool SceneManager::has(const ClassInfo& sceneClass) const {
  return std::any_of(stack_.begin(), stack_.end(),
                     [&](const Ref<Scene>& scene) { return sceneClass.isInstance(scene); });
}

void SceneManager::fitScreen() {
  Ref<Scene> scene = runningScene();
  // The others find their place when they come to the front.
  if (!scene || !scene->isActive()) return;
  double x = ScreenResolutionUtil::getSceneX(*scene);
  TouchManager::move(*scene, {x, scene->y()});
  scene->fitScreen();
}

void SceneManager::setOffset(double x, double y) {
  if (holder_) holder_->setX(x);
  // Areas move by the difference from the last offset: going from 40 to 60 down moves them by 20.
  // It has to be taken before offset_ is overwritten.
  QPointF by = QPointF(x, y) - offset_;
  offset_ = {x, y};
  // The running scene's areas are registered, and the touch manager moves them.
  auto covered = stack_;
  // A scene can be both covered and set aside. Merging the lists without duplicates keeps its
  // areas from moving twice.
  for (const Ref<Scene>& scene : stash_) {
    if (!contains(covered, scene)) covered.push_back(scene);
  }
  for (const Ref<Scene>& scene : covered) {
    if (scene != runningScene()) TouchManager::moveAreas(*scene, by);
  }
}
