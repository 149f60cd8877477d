#pragma once

#include "scenes/etc/account/AbstractLoginScene.h"

/// Signs in to an account that exists: by mail address and password, or by another service.
class QuorbiLoginScene2 : public AbstractLoginScene {
 protected:
  void initialize() override;

 private:
  void signIn(const QString& mail, const QString& password);
};
