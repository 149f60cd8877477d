#pragma once

#include "task/FutureTask.h"
#include "ui/item/GetGiftWindow.h"

/// Drops the souvenirs of an outing into the screen, until a tap on the stage. The window waits
/// above the screen from the task's making on, and taps on the stage stay switched on afterwards.
class ShowGetGiftWindowTask : public FutureTask {
 public:
  ShowGetGiftWindowTask(Ref<Container> container, GetGiftWindow::Infos viewerItems,
                        GetGiftWindow::Infos memberItems, QStringList memberNames)
      : win(make<GetGiftWindow>(std::move(viewerItems), std::move(memberItems),
                                std::move(memberNames))),
        container_(std::move(container)) {}

  Ref<GetGiftWindow> win;

 protected:
  void setUp() override;
  void run(const Value& input) override;

 private:
  Ref<Container> container_;
};
