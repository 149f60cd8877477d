#pragma once

/// Counts how often another player has taken the place of the one before in this run.
int playerChanges();

/// What a service or cache remembers of the player. It is an empty `T` again as soon as the record
/// of another player has come, with nothing to register and nothing to call.
///
///     PerPlayer<std::vector<Ref<Message>>> firstPage_;
///     *firstPage_ = messages;
///     if (firstPage_->empty()) …
template <class T>
class PerPlayer {
 public:
  T& operator*() { return present(); }
  const T& operator*() const { return present(); }
  T* operator->() { return &present(); }
  const T* operator->() const { return &present(); }

 private:
  T& present() const {
    if (changes_ != playerChanges()) value_ = T();
    changes_ = playerChanges();
    return value_;
  }

  mutable T value_{};
  mutable int changes_ = 0;
};
