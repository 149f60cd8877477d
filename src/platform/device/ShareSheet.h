#pragma once

#include <functional>
#include <memory>

#include "platform/base/Object.h"

class Pixels;

/// The phone's way to hand something to other apps. A desktop has none.
class ShareSheet {
 public:
  struct Post {
    QString text;
    Ref<Pixels> image;  // may be null
    QString url;
  };

  virtual ~ShareSheet() = default;

  /// `closed` hears once whether anything was sent.
  virtual void open(const Post& post, std::function<void(bool wasSent)> closed) = 0;
  // Past the sheet, to a network by its name.
  virtual bool reaches(const QString& network) const = 0;
  virtual bool send(const Post& post, const QString& network) = 0;

  /// Null where there is none.
  static inline std::shared_ptr<ShareSheet> system;
};
