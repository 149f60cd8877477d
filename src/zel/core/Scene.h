#pragma once

#include "platform/base/Value.h"
#include "zel/core/ActorManager.h"
#include "zel/core/ActorSprite.h"
#include "zel/core/DelayedFunctionCaller.h"
#include "zel/core/PopCallback.h"

/// A screen of the game. The director shows one at a time; those that others cover wait and stand
/// still. A screen builds its view in `initialize`, where `data` holds what it was given:
///
///     class ShopScene : public Scene {
///       void initialize() override {
///         auto view = addChild(make<ShopView>());
///         view->btnBack->sigTouch.add(this, [] { Director::popScene(); });
///         delay(this, 0.5, &ShopScene::greet);
///       }
///     };
///     Director::pushScene(classOf<ShopScene>(), ValueMap{{"shop", 3}});
///
/// Touches reach a scene through touch areas. What needs the system's own pointer events, such as a
/// scrolling list, is added by `addChildWithMouseEnabled`.
class Scene : public ActorSprite {
 public:
  /// What was handed over with the request for this scene.
  Value data;
  /// Off: the scene is used again and again, and its owner ends it.
  bool autoFinalize = true;
  /// For an owner who fills the scene before he pushes it. The director does it otherwise.
  void initializeOnce();
  /// The owner needs the scene no more. It ends now, or if it is still in use, when it leaves.
  void finalizeWhenUnused();

  /// The class of the scene before, or null for the first one; the class of the one that follows.
  Signal<const ClassInfo*> sigSceneActive;
  Signal<const ClassInfo*> sigSceneDeactive;
  /// What isn't in the scene and yet belongs to it, such as a window above all scenes, is disposed
  /// of when the scene goes for good. A node is taken away, too.
  void takeAlong(Object* belonging);
  /// In front: between the two signals.
  bool isActive() const { return active_; }
  /// When it last came to the front, by `Clock::now`.
  double since() const { return since_; }

  // What a scene says about itself.
  virtual bool isStackable() const { return true; }
  virtual bool globalTabVisibleOnNarrowScreen() const { return true; }
  virtual bool globalTabEnabled() const { return true; }
  virtual bool globalTabInvisible() const { return false; }
  /// It draws into the margins of wide screens itself.
  virtual bool isSupportedWideScreen() const { return false; }
  /// The scene's state in words, for error reports.
  virtual QString sceneInfo() const { return ""; }

  /// Calls once after so many seconds in front. The owner is the scene itself or something in it.
  template <class Owner, class F>
  Ref<DelayedFunction> delay(Owner* owner, double seconds, F call) {
    bool own = static_cast<Object*>(owner) == this;  // it can't hold itself
    return delays_->call(owner, own ? Tie::Weak : Tie::Holding, seconds, std::move(call));
  }
  void removeDelay(const Ref<DelayedFunction>& call) { delays_->removeFunction(call.get()); }

  /// Actors that step only while this scene is in front.
  void addActor(const Ref<Actor>& actor) { actors_.add(actor); }
  void removeActor(Actor* actor) { actors_.remove(actor); }
  void removeActor(const Ref<Actor>& actor) { actors_.remove(actor.get()); }
  void updateActor() { actors_.update(); }

  /// Adds something that hears pointer events while the scene is in front.
  template <class T>
  Ref<T> addChildWithMouseEnabled(Ref<T> child) {
    return addChildAtWithMouseEnabled(child, numChildren());
  }
  template <class T>
  Ref<T> addChildAtWithMouseEnabled(Ref<T> child, int index) {
    Container::insert(child, index);
    return child;
  }

  /// Eight letters that name this very scene in histories and reports.
  const QString& instanceId() const { return instanceId_; }

  /// Ends the scene if it leaves for good and hasn't ended yet; one that is only covered lives on.
  void dispose() override;
  void dropCallbacks() override;

 protected:
  void setUp() override;
  /// Builds the scene, once, before it is first shown. It isn't on the stage yet.
  virtual void initialize() {}
  /// Gives back what the scene holds beside memory. Runs once, when it leaves for good, and
  /// also after an `initialize` that threw half-way.
  virtual void finalize() {}

  void insert(Ref<Node> child, int index) override;

 private:
  friend class DirectorSprite;
  friend class SceneManager;

  /// It is the scene, in it, or taken along.
  bool owns(const Object* object) const;
  void giveUp();  // its `initialize` has thrown
  void activate(const ClassInfo* previous);
  void deactivate(const ClassInfo* next);
  void hearPointers(bool enabled);
  void placeNavigationBar();
  void placeWings();
  void fitScreen();
  /// Nothing is called in its name any more. That alone is no `finalize`.
  void silence();

  QString instanceId_;
  ActorManager actors_;
  Ref<DelayedFunctionCaller> delays_;
  std::vector<WeakRef<Object>> belongings_;
  PopCallback callback_;  // waits for what the scene above hands back
  bool active_ = false;
  double since_ = 0;
  bool initialized_ = false;
  bool finalized_ = false;
  bool leaving_ = false;  // for good
  bool stashed_ = false;  // set aside to come back whole
};
