#pragma once

#include <QString>

/// The name of a place in a script. A number and its text name the same place.
struct Label {
  Label() = default;
  Label(int number) : name(QString::number(number)) {}
  Label(const char* text) : name(QString::fromUtf8(text)) {}
  Label(QString text) : name(std::move(text)) {}

  QString name;
};
