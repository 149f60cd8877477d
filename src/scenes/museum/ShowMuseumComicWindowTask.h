#pragma once

#include "scenes/museum/MuseumPagedWindow.h"
#include "task/FutureTask.h"

/// Shows the comic that tells what the museum is good for.
class ShowMuseumComicWindowTask : public FutureTask {
 public:
  explicit ShowMuseumComicWindowTask(Ref<Container> container) : container_(std::move(container)) {}

 protected:
  void run(const Value&) override { follow(make<MuseumComicWindow>()->show(container_)); }

 private:
  Ref<Container> container_;
};
