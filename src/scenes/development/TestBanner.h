#pragma once

/// A strip along the top edge in place of an advertiser's, to see how the game makes room for one.
/// It stays through changes of scene, until it is taken off or the game starts anew.
class TestBanner {
 public:
  TestBanner() = delete;

  static void toggle();
};
