#pragma once

#include <QByteArray>
#include <functional>

#include "platform/art/ArtNode.h"
#include "platform/base/Error.h"
#include "platform/display/Container.h"

class QImage;

/// A place on the screen for a picture or clip that is still to come: put it where the content
/// belongs and go on; the content appears in it, at its origin. What arrives decides by itself
/// whether it's a picture or a clip, whatever its name says, and nothing in it ever runs.
///
/// Each load is reported once, later than the call: `sigComplete` or `sigError`. A load that was
/// replaced by another, or emptied, isn't reported any more.
class Loader : public Container {
 public:
  Signal<> sigComplete;
  Signal<const Error&> sigError;

  /// From the package when it begins with "app:/" (the ending may be left out), else through the
  /// fetcher.
  void load(const QString& address);
  /// `onRead` hears whether the bytes were any good, before others do. When it begins another load
  /// in place of a broken one, nobody hears of that.
  void loadBytes(const QByteArray& bytes, std::function<void(bool isGood)> onRead = nullptr);

  // For someone who fetches the bytes himself.

  /// From now on the loader is loading. The number tells later whether that is still wanted.
  int expect();
  bool isExpected(int load) const { return load == load_; }
  /// There are no bytes.
  void fail(const Error& error);

  /// Empties the place, so that it can be used anew.
  void unload();
  /// A new loader that shows the same, once this one is complete.
  Ref<Loader> copy() const;
  /// The same, and complete at once; of one that shows nothing, an empty one.
  Ref<Loader> clone() const;
  /// A complete one, for art that is at hand.
  static Ref<Loader> showing(std::shared_ptr<const ArtNode> art);

  bool isLoading() const { return state_ == State::Loading; }
  bool isComplete() const { return state_ == State::Complete; }
  bool hasFailed() const { return state_ == State::Failed; }
  /// A `Bitmap`, a `Clip` or a plain container; null until it's complete.
  const Ref<Node>& content() const { return content_; }
  /// What the content was made of.
  const QByteArray& bytes() const { return bytes_; }

  /// Sets who fetches addresses: something that takes one and gives back a future of its bytes.
  template <class Fetch>
  static void setFetcher(Fetch fetch) {
    fetcher() = [fetch = std::move(fetch)](Loader* loader, const QString& address) {
      int load = loader->load_;
      fetch(address).then(
          loader,
          [loader, load](const QByteArray& bytes) {
            if (load == loader->load_) loader->loadBytes(bytes);
          },
          [loader, load](const Error& error) {
            if (load == loader->load_) loader->fail(error);
          });
    };
  }

 private:
  enum class State : std::uint8_t { Empty, Loading, Complete, Failed };
  using Fetcher = std::function<void(Loader*, const QString&)>;
  static Fetcher& fetcher();

  void begin();
  void later(std::function<void()> call);
  void loadOwnArt(const QString& file);
  void readClip();
  void decode();
  void showPicture(const QImage& image);
  void showClip();
  void finish(Ref<Node> content);
  void report(const Error& error);

  State state_ = State::Empty;
  int load_ = 0;
  std::function<void(bool isGood)> onRead_;
  QByteArray bytes_;
  std::shared_ptr<const ArtNode> art_;
  Ref<Node> content_;
};
