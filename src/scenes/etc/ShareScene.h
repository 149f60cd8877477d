#pragma once

#include "scenes/common/PlainPage.h"

/// Sends a message and a picture to others. Its data: `message`, `bitmap_data`, `imgShare`,
/// `twitterAdditionalText`.
class ShareScene : public PlainPage {
 public:
  // To come.
  ShareScene() : PlainPage("シェア") {}
};
