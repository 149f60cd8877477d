#pragma once

#include "async/Future.h"
#include "model/social/Message.h"

/// The page on which one message is read, with the stamps that answer it. It is the last page of
/// the mailbox's layout, whichever tab has built that.
class DetailPageHelper {
 public:
  DetailPageHelper() = delete;

  /// Fills the page and slides it in. Call it before the stamps are marked read: it tells and
  /// scrolls to the new ones. Both futures stay open for good when the layout goes meanwhile.
  static Future<> showDetailPage(const Ref<Message>& message);
  /// Slides back to that page of the layout.
  static Future<> returnTo(int page);
  /// False too while there is no layout.
  static bool isShowing();
  /// The one that was shown last.
  static const Ref<Message>& currentMessage();

  // After a stamp was added. Only while the page is showing.
  static void refreshStampList();
  static void refreshLayout();
  static void scroll(double y);
  static void scrollBottom();
  static double getStampScrollPosition(int index);
};
