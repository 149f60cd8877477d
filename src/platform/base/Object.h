#pragma once

#include <QString>
#include <cstdint>
#include <stdexcept>
#include <type_traits>
#include <utility>
#include <vector>

class Object;
class TieWatcher;

/// Thrown where code uses a `Ref` that holds nothing. The door through which the frame, timer,
/// touch or reply came in reports it, and the game goes on.
class NullReference : public std::logic_error {
 public:
  using std::logic_error::logic_error;
};

[[noreturn]] void throwNullReference(const std::type_info& type);

/// A counted pointer to an `Object`, or to an interface that an object has. It throws where a plain
/// pointer would crash. The main thread alone may copy it.
template <class T>
class Ref {
 public:
  Ref() = default;
  Ref(std::nullptr_t) {}
  Ref(T* pointer) : pointer_(pointer), object_(asObject(pointer)) { retain(); }
  Ref(const Ref& other) : pointer_(other.pointer_), object_(other.object_) { retain(); }
  Ref(Ref&& other) noexcept
      : pointer_(std::exchange(other.pointer_, nullptr)),
        object_(std::exchange(other.object_, nullptr)) {}
  template <class U>
    requires std::is_convertible_v<U*, T*>
  Ref(const Ref<U>& other) : pointer_(other.get()), object_(other.object_) {
    retain();
  }
  ~Ref() { release(); }

  Ref& operator=(Ref other) noexcept {
    std::swap(pointer_, other.pointer_);
    std::swap(object_, other.object_);
    return *this;
  }

  T* get() const { return pointer_; }
  T* operator->() const {
    if (!pointer_) throwNullReference(typeid(T));
    return pointer_;
  }
  T& operator*() const { return *operator->(); }
  explicit operator bool() const { return pointer_ != nullptr; }

  /// The same object as another type, or null when it isn't one.
  template <class U>
  Ref<U> as() const {
    return Ref<U>(dynamic_cast<U*>(pointer_));
  }

  friend bool operator==(const Ref& a, const Ref& b) { return a.pointer_ == b.pointer_; }
  friend bool operator==(const Ref& a, const T* b) { return a.pointer_ == b; }
  friend bool operator==(const Ref& a, std::nullptr_t) { return !a.pointer_; }

 private:
  template <class U>
  friend class Ref;

  static Object* asObject(T* pointer) {
    if constexpr (std::is_convertible_v<T*, const Object*>) {
      return const_cast<Object*>(static_cast<const Object*>(pointer));
    } else {
      return dynamic_cast<Object*>(pointer);
    }
  }
  inline void retain();
  inline void release();

  T* pointer_ = nullptr;
  // Kept beside the pointer so that headers may hold a Ref to a class that is only declared.
  Object* object_ = nullptr;
};

/// The line between an object and the callbacks that were registered on its behalf. It is cut when
/// the object is disposed of; callbacks that hang on a cut line are never called.
struct Lifeline {
  Object* owner = nullptr;  // null once it's cut
  int ties = 0;
  int holds = 0;           // ties that keep the owner alive until they are gone
  bool ownerDied = false;  // the owner went without being disposed of
  TieWatcher* watchers = nullptr;
};

/// One callback's end of a lifeline. A holding tie keeps the owner alive, a weak one doesn't.
class Tie {
 public:
  enum Kind : std::uint8_t { Weak, Holding };

  Tie() = default;
  /// Throws while the owner is still in its constructor: what runs there would see half an object.
  Tie(Object* owner, Kind kind);
  Tie(const Tie& other) : line_(other.line_), kind_(other.kind_) { attach(); }
  Tie(Tie&& other) noexcept : line_(std::exchange(other.line_, nullptr)), kind_(other.kind_) {}
  ~Tie() { detach(); }
  Tie& operator=(Tie other) noexcept {
    std::swap(line_, other.line_);
    std::swap(kind_, other.kind_);
    return *this;
  }

  /// The owner, or null when it was disposed of or died. Hold it in a `Ref` while calling back.
  Object* owner() const { return line_ ? line_->owner : nullptr; }
  bool ownerDied() const { return line_ && line_->ownerDied; }

 private:
  friend class TieWatcher;

  void attach();
  void detach();

  Lifeline* line_ = nullptr;
  Kind kind_ = Weak;
};

/// Hears at once when the owner of a tie is disposed of or dies. Lists of callbacks let go of their
/// closures then: one that holds its own owner would otherwise keep it for good.
class TieWatcher {
 public:
  TieWatcher(const TieWatcher&) = delete;
  TieWatcher& operator=(const TieWatcher&) = delete;

 protected:
  explicit TieWatcher(const Tie& tie);
  ~TieWatcher() { stopWatching(); }
  /// A watcher's own destructor calls it first: the end of its members may be the owner's end too.
  void stopWatching();
  /// What it lets go of may be the last thing that holds the watcher itself.
  virtual void onOwnerGone() = 0;

 private:
  friend class Object;

  TieWatcher* next_ = nullptr;
  TieWatcher** link_ = nullptr;  // what points at this one
};

class ClassInfo;

/// What every long-lived thing of the game derives from: it is counted, knows its class, and is the
/// owner of the callbacks that are registered in its name.
///
/// Objects are made by `make<T>(…)` and never on the stack. A constructor only stores what it is
/// given; whatever calls virtual functions or registers callbacks belongs in `setUp`.
class Object {
 public:
  Object() = default;
  Object(const Object&) = delete;
  Object& operator=(const Object&) = delete;
  virtual ~Object();

  /// Ends the object's part in the game: nothing that was registered in its name is called any
  /// more. Classes that own more than memory release it here, and call their base's `dispose` last.
  virtual void dispose() { dropCallbacks(); }

  /// Drops every callback registered so far in the name of this object and of what it keeps.
  virtual void dropCallbacks();

  /// Keeps a helper that nothing else holds for as long as this object lives.
  template <class T>
  Ref<T> keep(Ref<T> helper) {
    kept_.push_back(helper);
    return helper;
  }
  /// The first kept helper of that class, or null.
  template <class T>
  Ref<T> kept() const {
    for (const Ref<Object>& helper : kept_) {
      if (auto found = helper.template as<T>()) return found;
    }
    return nullptr;
  }

  const ClassInfo& classInfo() const;
  /// The plain class name, as logs and scene histories show it.
  QString className() const;
  /// The text form for logs: "[object TmButton]" unless a class says more.
  virtual QString toString() const;

 protected:
  /// The second step of making: runs once, on the finished object. Call the base's first.
  virtual void setUp() {}

 private:
  template <class T>
  friend class Ref;
  friend class Tie;
  template <class T, class... Args>
  friend Ref<T> make(Args&&... args);

  void retain() { ++count_; }
  void release() {
    if (--count_ == 0) die();
  }
  void finishMaking(const ClassInfo& classInfo);
  void die();
  /// Nobody finds the object by its ties and weak references any more.
  void vanish();
  void cutLifeline(bool died);

  int count_ = 1;  // `make` takes over the first count
  bool made_ = false;
  const ClassInfo* class_ = nullptr;
  Lifeline* lifeline_ = nullptr;
  struct Anchor* anchor_ = nullptr;
  std::vector<Ref<Object>> kept_;

  template <class T>
  friend class WeakRef;
};

template <class T>
void Ref<T>::retain() {
  if (object_) object_->retain();
}

template <class T>
void Ref<T>::release() {
  if (object_) object_->release();
}

/// What weak references share: whether the object is still there.
struct Anchor {
  Object* object = nullptr;
  int count = 0;
};

/// Points at an object without keeping it alive.
template <class T>
class WeakRef {
 public:
  WeakRef() = default;
  WeakRef(T* pointer) : pointer_(pointer) {
    if (!pointer) return;
    Object* object = pointer;
    if (!object->anchor_) object->anchor_ = new Anchor{object, 1};
    anchor_ = object->anchor_;
    ++anchor_->count;
  }
  WeakRef(const Ref<T>& ref) : WeakRef(ref.get()) {}
  WeakRef(const WeakRef& other) : pointer_(other.pointer_), anchor_(other.anchor_) {
    if (anchor_) ++anchor_->count;
  }
  ~WeakRef() {
    if (anchor_ && --anchor_->count == 0) delete anchor_;
  }
  WeakRef& operator=(WeakRef other) noexcept {
    std::swap(pointer_, other.pointer_);
    std::swap(anchor_, other.anchor_);
    return *this;
  }

  /// The object, or null once it has gone.
  Ref<T> lock() const { return anchor_ && anchor_->object ? Ref<T>(pointer_) : Ref<T>(); }
  T* get() const { return anchor_ && anchor_->object ? pointer_ : nullptr; }
  explicit operator bool() const { return get() != nullptr; }

 private:
  T* pointer_ = nullptr;
  Anchor* anchor_ = nullptr;
};

/// For a static that stays as it is when the game starts anew: registries, caches of files, what
/// developers have switched on.
template <class T>
using PerProgram = T;
