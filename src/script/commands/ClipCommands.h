#pragma once

#include "platform/clip/Loader.h"
#include "script/Script.h"

// Clips that are loaded with the script and vanish at its end. Each line has a copy of its own, and
// y is taken as it stands.

/// Shows the clip whose path is its first argument.
template <class... Args>
class ShowClipCommand : public CommandWith<QString, Args...> {
 public:
  using CommandWith<QString, Args...>::CommandWith;
  void onConverted(Script& script) override {
    script.attachClip(this->template argument<0>(), this->line);
  }

 protected:
  void run(QString path, Args... values) final {
    if (Ref<Loader> clip = this->script()->getAvailableAttachLoader(path)) show(clip, values...);
  }
  virtual void show(const Ref<Loader>& clip, Args... values) = 0;
};

// Above all of the scene, in the stage's units. Left and right are the edges of what shows.

class ShowLoaderCommand : public ShowClipCommand<int, int> {
  using ShowClipCommand::ShowClipCommand;
  void show(const Ref<Loader>& clip, int x, int y) override;
};

class ShowLoaderAlignLeft : public ShowClipCommand<int, int> {
  using ShowClipCommand::ShowClipCommand;
  void show(const Ref<Loader>& clip, int offsetX, int y) override;
};

class ShowLoaderAlignRight : public ShowClipCommand<int, int> {
  using ShowClipCommand::ShowClipCommand;
  void show(const Ref<Loader>& clip, int offsetX, int y) override;
};

// In the room and its units, at a place from the back, but as large as on the stage.

class ShowLoaderInRoomContainerCommand : public ShowClipCommand<int, int, int> {
  using ShowClipCommand::ShowClipCommand;
  void show(const Ref<Loader>& clip, int x, int y, int index) override;
};

class ShowLoaderInRoomContainerAlignLeftCommand : public ShowClipCommand<int, int, int> {
  using ShowClipCommand::ShowClipCommand;
  void show(const Ref<Loader>& clip, int offsetX, int y, int index) override;
};

class ShowLoaderInRoomContainerAlignRightCommand : public ShowClipCommand<int, int, int> {
  using ShowClipCommand::ShowClipCommand;
  void show(const Ref<Loader>& clip, int offsetX, int y, int index) override;
};

/// The first one of that path that shows.
class HideLoaderCommand : public CommandWith<QString> {
  using CommandWith::CommandWith;
  void run(QString path) override;
};
