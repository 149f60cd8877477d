/*
 * Plays the badge effect on a dark stage and waits for the call that uses the badge, whichever
 * takes longer. The effect and the call are each an open step that ends in `finishStep`; the one
 * that brings the count to zero clears the stage and settles the task. A petit badge brings its
 * call along, while the friend badge's is sent when the pane is dark and the clothes are there.
 */
#include "scenes/work/BadgeShowTask.h"

#include "async/Futures.h"
#include "async/Tween.h"
#include "model/Master.h"
#include "model/itemInfo/ItemInfoFushigi.h"
#include "model/itemInfo/equipment/ItemInfoClothes.h"
#include "platform/art/Art.h"
#include "platform/base/App.h"
#include "scenes/room/Chara.h"
#include "scenes/room/ErrorPicture.h"
#include "service/LoaderService.h"
#include "service/Services.h"
#include "service/UserDataService.h"
#include "util/DisplayErrorUtil.h"
#include "util/FutureCreator.h"
#include "util/waiting/LoadingIcon.h"
#include "zel/core/Director.h"
#include "zel/display/TransparentTouchButton.h"
#include "zel/ui/touch/TouchGuard.h"

Ref<BadgeShowTask> BadgeShowTask::ofFriendBadge(Container* scene) {
  return make<BadgeShowTask>(scene, false, AnyFuture());
}

Ref<BadgeShowTask> BadgeShowTask::ofPetitBadge(Container* scene, AnyFuture sentCall) {
  return make<BadgeShowTask>(scene, true, std::move(sentCall));
}

AnyFuture BadgeShowTask::useBadge(int itemId, bool noConsume) {
  return $userData().useFushigi(Master::getItemInfoById(itemId).as<ItemInfoFushigi>(), noConsume);
}

BadgeShowTask::BadgeShowTask(Container* scene, bool isPetit, AnyFuture sentCall)
    : scene_(scene), isPetit_(isPetit), call_(std::move(sentCall)) {}

BadgeShowTask::~BadgeShowTask() = default;

void BadgeShowTask::run(const Value&) {
  TouchGuard::of(this).disableGlobalTab(true);
  stage_ = scene_->addChild(make<Container>()).get();
  auto dark = stage_->addChild(TransparentTouchButton::createPane(0.5));
  // The pane's own alpha is read before it is set to 0, as it is the value to fade back to.
  double darkness = dark->alpha();
  dark->setAlpha(0);

  // This step stands for the effect and must be counted before `awaitCall` adds its own: with a
  // call at hand the count goes from 1 to 2, so an early answer can't end the task.
  openSteps_ = 1;
  if (call_) awaitCall();
  constexpr double Patience = 10;
  // If the clothes fail or take over 10 seconds, an error picture takes their place and the show
  // goes on.
  auto clothes =
      FutureCreator::loader($loader().createLoader(UserData::viewer()->equipments.clothes()))
          .within(Patience)
          .recover(this, [] { return ErrorPicture::creature(); });
  LoadingIcon::showDuring(clothes);
  Tween::to(dark.get(), 0.6, {.alpha = darkness})
      ->done()
      .chain(this, [clothes] { return clothes; })
      .chain(this,
             [this](const Ref<Loader>& worn) {
               // Still empty means a friend badge. Its step is added before the effect starts, so
               // the count is 2 while both run.
               if (!call_) {
                 call_ = useBadge(ItemInfoFushigi::ID_FRIEND_BADGE);
                 awaitCall();
               }
               return playEffect(worn);
             })
      .then(this, [this] { finishStep({}); }, [this](const Error& error) { finishStep(error); });
}

Future<> BadgeShowTask::playEffect(const Ref<Loader>& clothes) {
  constexpr double Scale = LayoutConst::ROOM_OBJECT_SCALE;
  auto pomul = stage_->addChild(make<Chara>(clothes, false, UserData::viewer()));
  pomul->autoScale = false;
  pomul->setScale(Scale);
  pomul->setAction("stop_front");
  pomul->setPosition(Director::stageWidth() / 2,
                     (Director::stageHeight() + Chara::defaultHeight * Scale) / 2);

  auto effect = stage_->addChild(Art::make<Node>(isPetit_ ? "work/effects.svg#FriendBadgePetit"
                                                          : "work/effects.svg#FriendBadge"));
  effect->setScale(Scale);
  effect->setPosition(pomul->x(), pomul->y());

  Completer<> shown;
  Director::delayCall(pomul.get(), 2, [pomul = pomul.get()] { pomul->setAction("kiran"); });
  // The step ends after 3 seconds, though a slow call can keep the stage up for longer.
  Director::delayCall(this, 3, [shown] { shown.complete(); });
  Director::delayCall(effect.get(), 3.5, &Node::removeFromParent);
  return shown.future();
}

void BadgeShowTask::awaitCall() {
  ++openSteps_;
  LoadingIcon::showDuring(call_);
  call_.then(
      this,
      [this] {
        // Listeners hear of the success before the step is closed, hence before the task can
        // complete.
        sigUsed.dispatch();
        finishStep({});
      },
      [this](const Error& error) {
        QString what =
            isPetit_ ? "プチ友情バッジの使用に失敗しました " : "友情バッジの使用に失敗しました ";
        finishStep(Error(what + DisplayErrorUtil::getErrorMessage(error)));
      });
}

void BadgeShowTask::finishStep(std::optional<Error> error) {
  // A step that went well passes nothing and leaves an earlier error standing, so one failure is
  // enough to fail the task.
  if (error) error_ = std::move(error);
  if (--openSteps_ > 0) return;
  // `stage_` owns nothing, so this reference keeps the container alive between its removal and
  // `dispose`. No member is read after the task has been settled.
  Ref<Container> stage(stage_);
  stage->removeFromParent();
  error_ ? fail(*error_) : complete();
  stage->dispose();
}
