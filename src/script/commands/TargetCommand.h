#pragma once

#include "script/Command.h"

/// A command for the character that the script addresses. Without one it does nothing.
template <class... Args>
class TargetCommand : public CommandWith<Args...> {
 public:
  using CommandWith<Args...>::CommandWith;

 protected:
  void run(Args... values) final {
    // By the plain pointer, for which `Chara` need only be declared.
    if (Ref<Chara> chara = this->target()) act(*chara.get(), values...);
  }
  virtual void act(Chara& chara, Args... values) = 0;
};
