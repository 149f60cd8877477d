#pragma once

/// The colours of texts that have a meaning.
struct UiColor {
  static constexpr unsigned DARK_BLUE = 0x003399;   // titles
  static constexpr unsigned TEXT_BROWN = 0x524027;  // ordinary text
  static constexpr unsigned RED = 0xFF0000;         // ends of offers, values changed by a bonus
  static constexpr unsigned YELLOW = 0xFEFE04;      // a limited time that is running
  static constexpr unsigned LIGHT_PINK = 0xFFC5E2;  // a limited time that is yet to come
  static constexpr unsigned LIGHT_GREEN = 0x90FFD8;
};
