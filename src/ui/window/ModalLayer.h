#pragma once

#include "async/Future.h"
#include "zel/display/MSprite.h"

class TmButton;

struct ModalOptions {
  double darkness = 0.7;
  double offsetX = 0;  // of the window, from the middle
};

/// A window in the middle of the screen, over a pane that keeps touches from all below.
///
///     auto view = make<BonusWinView>();
///     return ModalLayer::open(scene, view)->closeOn(*view->btnOk);
class ModalLayer : public MSprite {
 public:
  static Ref<ModalLayer> open(const Ref<Container>& container, const Ref<Container>& window,
                              const ModalOptions& options = {});

  // These complete once the window has gone.
  Future<> closeOn(TmButton& button);
  /// True for yes.
  Future<bool> ask(TmButton& yes, TmButton& no);

  /// A touch beside the window's buttons closes it too.
  void closeOnPane();
  /// Takes both away and disposes of the window.
  void close();

 private:
  Ref<Container> window_;
  Completer<> closed_;
};
