#pragma once

#include "platform/base/Error.h"
#include "zel/core/Scene.h"

/// The screen of last resort: the game can't go on. It says why, and starts the game anew. Reach it
/// by `TransitSceneUtil::transitErrorScene`.
class ErrorScene : public Scene {
 public:
  explicit ErrorScene(Error error) : error_(std::move(error)) {}
  bool globalTabEnabled() const override { return false; }

 protected:
  void initialize() override;

 private:
  void explain();

  Error error_;
};
