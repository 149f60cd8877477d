#pragma once

#include "lumcomponents/picture/UIImage.h"
#include "platform/base/Error.h"

/// The tag "imageLoader": an image whose text may be an address. It is fetched as any picture from
/// outside is (`OutsidePicture`), and the box keeps what it shows until that has come.
///
/// `base` stands before every address. With `cache="true"` pictures are kept for as long as the
/// program runs, and with `queue="true"` they are fetched one after the other.
class UIImageLoader : public UIImage {
 public:
  static constexpr auto LOADED = "imageLoaded";  // bubbles, so that containers make room
  static constexpr auto FAILED = "error";

  using UIImage::UIImage;

  /// The answer to an earlier address is dropped, and so is this one when a picture is set by hand.
  void setValue(const QString& url) override;
  void doLoad();
  const std::optional<Error>& error() const { return error_; }

  /// Of that address, or of all.
  static void clearCache(const QString& url = {});
  static void addToQueue(UIImageLoader* loader);
  static void removeFromQueue(const UIImageLoader* loader);
  static void loadNext();

  void destructor() override;
  void dropCallbacks() override;

 protected:
  void onReplaced() override;

 private:
  bool caches() const { return xml_.says("cache", "true"); }
  bool queues() const { return xml_.says("queue", "true"); }
  QString address() const { return xml_["base"] + url_; }
  void show(const Ref<Pixels>& pixels);

  QString url_;
  int request_ = 0;  // an answer to any other is no longer wanted
  std::optional<Error> error_;
};
