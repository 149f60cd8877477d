#pragma once

#include <array>

#include "platform/base/Record.h"

/// One day's comic strip of four panels. It comes from a web service of its own.
class Fourkoma : public Object {
 public:
  int view_date = 0;  // as the number YYYYMMDD
  QString title;
  QString s3ItemName;  // the folder of its panels
  FIELDS(view_date, title, s3ItemName)

  /// The panels' pictures, for `OutsidePicture`.
  std::array<QString, 4> urls() const;
  /// Its page for the browser.
  QString webUrl() const;
};
