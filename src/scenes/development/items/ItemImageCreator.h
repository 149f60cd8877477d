#pragma once

#include "async/Future.h"

class Pixels;

/// Draws the things of a room into "item_image/KIND/NAME.png" among the documents.
class ItemImageCreator {
 public:
  ItemImageCreator() = delete;

  /// One after another; with `diff` only those that have no file. It goes on past an item that
  /// fails, and then fails at the end with their ids.
  static Future<> createAndSavePng(bool diff = true);
  static Future<QByteArray> createItemPng(int itemId, double scale = 1);
  /// Clothes, walls and floors on white. Other things on nothing, and enlarged by `scale` twice.
  static Future<Ref<Pixels>> createBitmapData(int itemId, double scale = 1);
};
