#pragma once

#include "async/Future.h"
#include "model/reward/CertInfo.h"
#include "scenes/room/modes/RoomMode.h"
#include "ui/parts/LoadingIcon.h"
#include "util/WaitSwitch.h"

/// Awards the certificates that the player has just achieved. At home it then stacks the talks that
/// the server has granted with them. The script runtime stays paused for the next mode.
class ShowCertMode : public Object, public RoomMode {
 public:
  using Certs = std::vector<Ref<CertInfo>>;

  /// Those that wait. What comes while others show waits for the next entry.
  Certs certs;
  /// But for those that it has.
  void addCertInfo(const Certs& more);
  /// It waits, or is being shown.
  bool hasSameIdCert(const CertInfo& cert) const;

  void enterMode() override;
  void exitMode() override;
  int priority() const override { return 50; }

 private:
  void loadCertScripts();
  Future<> stackCertScript(const QString& name);

  Certs showing_;
  bool pausedAnimation_ = false;
  WaitSwitch<LoadingIcon> loadingIcon_;
};
