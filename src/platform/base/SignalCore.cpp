#include "platform/base/SignalCore.h"

#include <QDebug>
#include <algorithm>

#include "platform/base/CallScope.h"
#include "platform/base/ClassInfo.h"
#include "platform/base/Guard.h"

class SignalCore::Slot final : TieWatcher {
 public:
  Slot(Tie owner, const ListenerKey& key, Handle handle, bool once,
       std::unique_ptr<Listener> listener)
      : TieWatcher(owner),
        tie(std::move(owner)),
        key(key),
        handle(handle),
        once(once),
        ownerClass_(tie.owner()->classInfo()),
        listener_(std::move(listener)) {}
  ~Slot() { stopWatching(); }

  void call(void (*tell)(void*, Listener&), void* context) {
    Ref<Object> owner(tie.owner());
    if (!owner) return;
    ++calls_;
    CallScope scope(owner.get());
    Guard::run("signal", [&] { tell(context, *listener_); });
    --calls_;
    if (!tie.owner()) onOwnerGone();
  }

  /// Logs an owner that died without being disposed of: most often a helper that nothing kept.
  void reportIfLost() const {
    if (!tie.ownerDied()) return;
    qDebug().noquote() << "a listening" << ownerClass_.name()
                       << "died without being disposed of; was it kept?";
  }

  const Tie tie;
  const ListenerKey key;
  const Handle handle;
  const bool once;

 private:
  void onOwnerGone() override {
    // A listener that disposes of its own owner still needs what it has captured.
    if (calls_ == 0) auto gone = std::move(listener_);
  }

  const ClassInfo& ownerClass_;
  std::unique_ptr<Listener> listener_;
  int calls_ = 0;  // under way
};

SignalCore::SignalCore() = default;
SignalCore::~SignalCore() = default;

/// The list to change: a copy of its own while a dispatch walks over the present one.
SignalCore::Slots& SignalCore::own() {
  if (!slots_) {
    slots_ = std::make_shared<Slots>();
  } else if (slots_.use_count() > 1) {
    slots_ = std::make_shared<Slots>(*slots_);
  }
  return *slots_;
}

/// Those whose owner has gone go with them.
template <class Test>
void SignalCore::removeIf(Test test) {
  auto leaves = [&](const std::shared_ptr<Slot>& slot) {
    return !slot->tie.owner() || test(*slot);
  };
  if (!slots_ || std::none_of(slots_->begin(), slots_->end(), leaves)) return;
  Slots gone;  // let go of last, since the end of a closure may come back to this signal
  std::erase_if(own(), [&](const std::shared_ptr<Slot>& slot) {
    if (!leaves(slot)) return false;
    slot->reportIfLost();
    gone.push_back(slot);
    return true;
  });
}

SignalCore::Handle SignalCore::insert(Object* owner, const ListenerKey& key, bool once,
                                      Listener* listener) {
  std::unique_ptr<Listener> taken(listener);
  if (Handle known = find(key)) return known;
  removeIf([](const Slot&) { return false; });  // the signal may never be dispatched
  auto slot =
      std::make_shared<Slot>(Tie(owner, Tie::Weak), key, ++lastHandle_, once, std::move(taken));
  own().push_back(std::move(slot));
  return lastHandle_;
}

void SignalCore::remove(Handle handle) {
  removeIf([&](const Slot& slot) { return slot.handle == handle; });
}

void SignalCore::removeOwner(const Object* owner) {
  removeIf([&](const Slot& slot) { return slot.tie.owner() == owner; });
}

void SignalCore::removeAll() {
  auto gone = std::move(slots_);
}

SignalCore::Handle SignalCore::find(const ListenerKey& key) const {
  if (!slots_ || !key) return 0;
  for (const auto& slot : *slots_) {
    if (slot->key == key && slot->tie.owner()) return slot->handle;
  }
  return 0;
}

int SignalCore::numListeners() const {
  if (!slots_) return 0;
  return static_cast<int>(std::count_if(slots_->begin(), slots_->end(),
                                        [](const auto& slot) { return slot->tie.owner(); }));
}

void SignalCore::walk(void (*tell)(void*, Listener&), void* context) {
  auto listeners = slots_;  // changes made meanwhile go to a copy
  removeIf([](const Slot& slot) { return slot.once; });
  for (const auto& slot : *listeners) slot->call(tell, context);
}
