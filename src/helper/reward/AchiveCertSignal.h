#pragma once

#include "model/player/UserData.h"
#include "model/reward/CertInfo.h"

/// Tells the screen in front that the player has achieved certificates. Those that nobody has shown
/// yet wait on the device, also across a restart, and are told to whoever listens next.
///
/// Listen while the screen is in front, and start a `ShowCertsTask` when it suits the screen: that
/// takes what still waits by then. One may be told twice, and an empty list means that king points
/// alone wait, so nobody keeps a list of his own.
class AchiveCertSignal : public Object, public Signal<const std::vector<Ref<CertInfo>>&> {
 public:
  /// Follows this record from now on. Those who listened before hear no more.
  static void initialize(const Ref<UserData>& userData);
  /// Throws before `initialize`.
  static AchiveCertSignal& instance();

  /// Waiting certificates are told on the next turn; king points alone at once.
  template <class Owner, class F>
  Handle add(Owner* owner, F listener) {
    Handle handle = Signal::add(owner, std::move(listener));
    replay();
    return handle;
  }

  /// What the player has yet to be shown.
  static std::vector<Ref<CertInfo>> waiting();

  /// Two gains of king points as one.
  static ChangeValue merge(const ChangeValue& added, const ChangeValue& stored);

 private:
  void record(const Ref<ChangeValues>& changes);
  void replay();
};
