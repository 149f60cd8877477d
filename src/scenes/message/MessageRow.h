#pragma once

#include "model/social/Message.h"

class UIList;

/// How a message stands in a list. Its texts come with the record; its pictures are put in
/// afterwards, so that a long list needs only those of the rows that are looked at.
class MessageRow {
 public:
  MessageRow() = delete;

  enum class Kind : std::uint8_t {
    Letter,  // of the unread, read and sent tabs
    Stamps,  // of the stamp tab
  };

  /// Holds the message itself as "message".
  static Value record(const Ref<Message>& message, Kind kind);
  static void decorate(UIList& list, int row, const Ref<Message>& message, Kind kind);
};
