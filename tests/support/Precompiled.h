#pragma once

// What nearly every test needs, read once for all of them.
#include <gtest/gtest.h>

#include <ostream>

#include "zel/core/Precompiled.h"

/// Lets a failed comparison show texts as one reads them. (GoogleTest finds it by its name.)
inline void PrintTo(const QString& text, std::ostream* out) {
  *out << '"' << text.toStdString() << '"';
}
