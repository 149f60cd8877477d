#pragma once

struct Matrix;
class Pixels;

/// A picture of the game at this moment: scenes and windows, without banners, toasts and message
/// boxes.
class GamePhoto {
 public:
  GamePhoto() = delete;

  static void draw(Pixels& picture, const Matrix& view);
};
