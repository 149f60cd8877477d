/*
 * Loads the guest's clip, then slides a window in, waits for its button and slides it out again.
 * show() chains these steps into one future that completes after the window is removed, so a
 * caller can line up what follows.
 */
#include "scenes/party/room/UnlockGuestCharaRoomWin.h"

#include "async/Futures.h"
#include "helper/party/GuestHelper.h"
#include "scenes/room/Chara.h"
#include "ui/window/WindowSlide.h"
#include "util/waiting/LoadingIcon.h"
#include "zel/display/Layouter.h"
#include "zel/util/MovieClipUtil.h"

Future<> UnlockGuestCharaRoomWin::show(int guestId, const Ref<Container>& container,
                                       double offsetX) {
  constexpr double Patience = 15;
  Ref<GuestInfo> info = GuestInfo::getGuestById(guestId);
  // An unknown id counts as done, so the caller's sequence goes on.
  if (!info) return Futures::success();
  UnlockGuestCharaRoomWin* window =
      $(make<UnlockGuestCharaRoomWin>()).pos(130 + offsetX, -382).addTo(container).get();
  window->tfMessage->setText(info->name + "の部屋に遊びにいけるようになりました");
  window->btnOk->removeTouchArea();

  // A clip that fails or takes longer than Patience ends as an error, which recover() swallows
  // below.
  auto clip = GuestHelper::createGuestLoaderAsFuture(*info).within(Patience);
  LoadingIcon::showDuring(clip);
  return clip.chain(window, &UnlockGuestCharaRoomWin::showGuest)
      .recover(window, [] {})  // without his picture
      .chain(window, &UnlockGuestCharaRoomWin::slideIn)
      .chain(window, &UnlockGuestCharaRoomWin::slideOut)
      .chain(container.get(), [window = Ref(window)] {
        window->removeFromParent();
        window->dispose();
      });
}

void UnlockGuestCharaRoomWin::showGuest(const Ref<Loader>& clip) {
  auto chara = make<Chara>(clip, /*notPomul=*/true);
  chara->autoScale = false;
  $(chara).scale(1.3).addTo(charaPlace.get());
  MovieClipUtil::stopAllMovieClips(*chara->mc);
}

/// Completes when the player has pressed its button.
Future<> UnlockGuestCharaRoomWin::slideIn() {
  // Copied into both callbacks; the button is listened to only after the slide, so an earlier
  // press does not count.
  Completer<> pressed;
  WindowSlide::in(*this, 0.6, 128).then(this, [this, pressed] {
    btnOk->sigTouch.addOnce(this, [pressed] { pressed.complete(); });
  });
  return pressed.future();
}

Future<> UnlockGuestCharaRoomWin::slideOut() {
  return WindowSlide::out(*this, 0.5, 650, Ease::QuadIn);
}
