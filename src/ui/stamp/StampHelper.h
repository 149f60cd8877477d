#pragma once

#include "async/Future.h"
#include "platform/display/Container.h"

class LoaderWrapper;
class Message;

/// The pictures that players put on their messages, and the windows that show one.
class StampHelper {
 public:
  StampHelper() = delete;

  static constexpr int NO_STAMP = -1;

  /// It loads by itself, and is disposed of when it leaves the stage.
  static Ref<LoaderWrapper> createStampLoaderWrapper(int stampId, double width, double height);

  /// Lets the player pick one, over the running screen; `NO_STAMP` when he doesn't.
  static Future<int> choiceStamp(const QString& customTitle = {});
  /// The same, and by then the stamp has been sent as an answer to the message.
  static Future<int> replyWithStamp(const Ref<Message>& message);

  /// Without a button: it stays until the container goes.
  static void showExplainStampWindow(int stampId, const QString& title,
                                     const Ref<Container>& container);
  /// Completes when the player has closed it.
  static Future<> showGetStampWindow(int stampId, const QString& title,
                                     const Ref<Container>& container);
};
