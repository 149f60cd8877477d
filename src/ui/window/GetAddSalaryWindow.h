#pragma once

#include "async/Future.h"
#include "platform/art/View.h"
#include "ui/component/CachedTextField.h"

/// The extra pay for watching a video. It slides in, and leaves on a tap on the stage.
class GetAddSalaryWindow : public ViewOf<GetAddSalaryWindow> {
 public:
  static constexpr auto File = "ui/window/add_salary_win.svg";

  static Future<> show(const Ref<Container>& scene, int tolmi);

 private:
  Part<CachedTextField> ctfTolmi{this, "ctfTolmi"};
};
