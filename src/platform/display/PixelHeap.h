#pragma once

#include <QImage>

/// A picture of premultiplied pixels, which are anything at first; null when there is no memory.
///
/// Large ones lie in a heap of their own. In the common one, small things that live long would
/// settle in the holes that they leave, and each new screen would need new memory. For any thread.
QImage newPicture(QSize size);

/// Has another thread fetch that heap's first pages from the system, which would otherwise hold up
/// the frames in which the first screens open. Once, when the program starts.
void warmUpPixelHeap();
