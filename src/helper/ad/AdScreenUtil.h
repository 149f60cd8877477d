#pragma once

#include <QRectF>

class Node;

/// Where banners lie on the stage, and how to keep clear of them.
class AdScreenUtil {
 public:
  AdScreenUtil() = delete;

  /// How high a banner is on this screen: 90, 50 or 32 dp, and no more than the server allows.
  static int stripHeightDp();
  /// Along the top edge of all that shows.
  static QRectF topStrip(double heightDp);

  /// Lifts what reaches into a banner at the bottom, and gives back by how much it has moved.
  static double adjustYNoOverlapBanner(Node& object, int offset = -8);
};
