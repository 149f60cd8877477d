#pragma once

#include <QString>

#include "util/LumComponentUtil.h"

/// The mailbox's layouts. All tabs build `PAGES`, which holds the other three.
struct UIXml {
  static constexpr int imgSize = LumComponentUtil::picToSize(44);
  static constexpr int itemIconWidth = imgSize, itemIconHeight = imgSize;
  static constexpr int miniIconSize = LumComponentUtil::picToSize(35);
  static constexpr int stampWidth = LumComponentUtil::picToSize(100);
  static constexpr int stampHeight = LumComponentUtil::picToSize(86);
  static constexpr int stampPreviewAreaWidth = LumComponentUtil::picToSize(140);
  static constexpr int stampPreviewAreaHeight = LumComponentUtil::picToSize(50);
  static constexpr int gap = 12;
  static constexpr int lsize = 28, msize = 24, msize2 = 22, ssize = 20, xssize = 14;

  /// The room between the tabs and the footer.
  static constexpr int TOP = 79, HEIGHT = 640 - TOP - 70;

  static constexpr int LIST_PAGE = 0, STAMP_LIST_PAGE = 1, DETAIL_PAGE = 2;
  static const QString LIST, STAMP_LIST, DETAIL, PAGES;
};
