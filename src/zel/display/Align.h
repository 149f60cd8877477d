#pragma once

/// Where something stands in the space it has.
enum class HAlign : unsigned char { LEFT, CENTER, RIGHT };
enum class VAlign : unsigned char { TOP, MIDDLE, BOTTOM };
