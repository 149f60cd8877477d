#pragma once

#include "async/Future.h"
#include "platform/clip/Clip.h"

class MuseumPagesView;

/// Pages that the player turns by hand: the frames of the clip "pages" in an art file.
class MuseumPagedWindow : public Container {
 public:
  /// With `needWatchAllPage` it can't be closed before the last page has been shown.
  explicit MuseumPagedWindow(const char* file, bool needWatchAllPage = false);
  ~MuseumPagedWindow() override;

  /// Drops in from above, over a dark pane if wanted, and completes when the player has closed it.
  Future<> show(const Ref<Container>& container, bool dark = true);

 protected:
  void setUp() override;

 private:
  const char* file_;
  bool needWatchAllPage_;
  Ref<MuseumPagesView> view_;
};

class HelpMuseumWindow : public MuseumPagedWindow {
 public:
  explicit HelpMuseumWindow(bool needWatchAllPage)
      : MuseumPagedWindow("museum/help.svg", needWatchAllPage) {}
};

class MuseumComicWindow : public MuseumPagedWindow {
 public:
  MuseumComicWindow() : MuseumPagedWindow("museum/comic.svg") {}
};
