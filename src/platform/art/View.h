#pragma once

#include "platform/art/Art.h"

/// A screen's or window's picture from an art file, with its named parts:
///
///     class TermsView : public ViewOf<TermsView> {
///      public:
///       static constexpr auto File = "title/terms.svg";
///       Part<TmButton> btnAgree{this, "btnAgree"};
///       Part<Text> tfTitle{this, "tfTitle"};
///       Part<TmButton> btnChange{this, "info.btnChange"};
///     };
///
/// Of several parts with one name the nearest is taken; a path names one that lies deeper.
/// Making one fails, and says which, when the file lacks any of them. One test makes every view.
class View : public Container {
 public:
  /// The classes of all views.
  static const std::vector<const ClassInfo*>& all() { return table(); }

 protected:
  explicit View(const char* file) : file_(file) {}
  void setUp() override;
  static std::vector<const ClassInfo*>& table();

 private:
  template <class T>
  friend class Part;
  struct Slot {
    const char* name;
    std::function<bool(const Ref<Node>&)> take;  // false when the node is of another class
  };

  const char* file_;
  std::vector<Slot> slots_;
};

/// A named child of a view, there from the moment the view is made.
template <class T>
class Part {
 public:
  Part(View* view, const char* name) {
    view->slots_.push_back({name, [this](const Ref<Node>& node) {
                              node_ = node.as<T>();
                              return static_cast<bool>(node_);
                            }});
  }
  Part(const Part&) = delete;
  Part& operator=(const Part&) = delete;

  T* operator->() const { return node_.operator->(); }
  T& operator*() const { return *node_; }
  const Ref<T>& ref() const { return node_; }
  operator const Ref<T>&() const { return node_; }
  T* get() const { return node_.get(); }

 private:
  Ref<T> node_;
};

template <class T>
class ViewOf : public View {
 protected:
  ViewOf() : View(T::File) { (void)Known; }

 private:
  static inline const bool Known = [] {
    table().push_back(&classOf<T>());
    return true;
  }();
};
